/*
 * Wraps `AppPicker` in a field with a label, a description and an arrow. The picker keeps the
 * chosen key and hands it to `renderTrigger`, which looks up its text or falls back to the
 * placeholder. No choice is stored here, so a press, the list and `onChange` all run through the
 * picker.
 */
import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { useTheme } from '@/store/useTheme';

import { Icon } from '../icons/Icon';
import { AppPicker, type AppPickerProps } from './AppPicker';
import { useHintSize } from './useHintScale';

/**
 * The four omitted props are set by the field itself. `style` here is that of the outermost view;
 * the picker's own goes by the name `pickerStyle`.
 */
interface Props extends Omit<AppPickerProps, 'renderTrigger' | 'style' | 'disableSwipe' | 'isDisabled'> {
  label?: string;
  labelStyle?: StyleProp<TextStyle>;
  description?: string;
  descriptionStyle?: StyleProp<TextStyle>;
  placeholder?: string;
  placeholderStyle?: StyleProp<TextStyle>;
  itemStyle?: StyleProp<TextStyle>;
  dropDownStyle?: StyleProp<ViewStyle>;
  pickerStyle?: AppPickerProps['style'];
  hideArrow?: boolean;
  tintColor?: string;
  isDisabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A labelled field in which one option is chosen. */
export function AppDropDown(props: Props) {
  const {
    label,
    labelStyle,
    description,
    descriptionStyle,
    placeholder,
    placeholderStyle,
    itemStyle,
    ...rest
  } = props;
  // What remains in `picker` is spread first on `AppPicker`, so the props written after it win.
  // `pickerWrap` is joined with the field's own style there, not replaced by it.
  const { dropDownStyle, pickerStyle, hideArrow, tintColor, isDisabled, style, ...picker } = rest;
  const { global, colors } = useTheme();
  const sizeOf = useHintSize();
  return (
    <View style={[isDisabled && styles.disabled, style]}>
      {label ? <Text style={[global.text, labelStyle]}>{label}</Text> : null}
      {description ? <Text style={[global.inputDesc, descriptionStyle]}>{description}</Text> : null}
      <View style={[styles.row, { borderColor: colors.borderColor }, dropDownStyle]}>
        <View style={styles.field}>
          <AppPicker
            {...picker}
            disableSwipe
            isDisabled={isDisabled}
            style={pickerStyle}
            pickerWrap={[styles.picker, picker.pickerWrap]}
            pickerWrapStyle={styles.pressed}
            renderTrigger={key => {
              // Undefined for a key without an entry, and possibly empty: both show the
              // placeholder. With options { a: 'Red' } the key "a" draws "Red", while "b" or the
              // empty key draws the placeholder, whose enlargement by the phone's text size is
              // limited through `sizeOf`.
              const text = picker.options?.[key];
              return (
                <Text
                  numberOfLines={1}
                  maxFontSizeMultiplier={text ? undefined : sizeOf(placeholder ?? '', 16, 32)}
                  style={[
                    global.text,
                    !hideArrow && styles.besideArrow,
                    itemStyle,
                    !text && placeholderStyle,
                  ]}
                >
                  {text || placeholder}
                </Text>
              );
            }}
          />
          {hideArrow ? null : (
            <View style={styles.arrow}>
              <Icon fontIconName="angle-down" weight={300} tintColor={tintColor ?? colors.textColor} />
            </View>
          )}
        </View>
      </View>
    </View>
  );
}

/**
 * `disabled` fades the whole field and keeps touches from it. The arrow lies over the field and
 * takes no room of its own, so `besideArrow` keeps the end of a long text out from under it.
 */
const styles = StyleSheet.create({
  disabled: { opacity: 0.5, pointerEvents: 'none' },
  row: { flexDirection: 'row', alignItems: 'center', borderBottomWidth: StyleSheet.hairlineWidth },
  field: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  picker: { flex: 1 },
  pressed: { minHeight: 48, justifyContent: 'center' }, // within a box and its border as high as a text field
  besideArrow: { paddingEnd: 32 },
  arrow: { position: 'absolute', end: 0, pointerEvents: 'none' }, // a press on it is one on the field
});
