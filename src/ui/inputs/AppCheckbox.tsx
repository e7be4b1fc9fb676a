/*
 * Draws a checkbox whose value is kept either by the caller or by the component itself. While
 * `isChecked` is a boolean it decides what is drawn, and the state merely follows it; without one
 * the state decides and each press turns it over. Both ways end in `onPress` with the value that
 * the press asks for.
 */
import { type ComponentProps, useState } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { useTheme } from '@/store/useTheme';

import { AppTouchableOpacity } from '../buttons/AppTouchableOpacity';
import { CheckBox } from './Check';

/**
 * `isChecked` and `style` are set here, the latter from `boxStyle`; the other props of the box
 * pass through in `look`.
 */
type BoxProps = Omit<ComponentProps<typeof CheckBox>, 'isChecked' | 'style'>;

interface Props extends BoxProps {
  isChecked?: boolean; // a caller that gives it keeps the value; else the box does
  onPress(isChecked: boolean): void;
  label?: string;
  labelStyle?: StyleProp<TextStyle> | ((isChecked: boolean) => StyleProp<TextStyle>);
  uncheckedTextStyle?: StyleProp<TextStyle>;
  align?: string; // "right": the box stands behind the label
  description?: string;
  descriptionPosition?: 'top' | 'bottom';
  descriptionStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
  innerStyle?: StyleProp<ViewStyle>;
  boxStyle?: StyleProp<ViewStyle>;
}

/** A box with its label: both take the press. */
export function AppCheckbox(props: Props) {
  const { isChecked: given, onPress, label, labelStyle, align, description, ...rest } = props;
  const {
    uncheckedTextStyle,
    descriptionPosition = 'top',
    descriptionStyle,
    style,
    innerStyle,
    boxStyle,
    ...look
  } = rest;
  const { global } = useTheme();
  const [own, setOwn] = useState(Boolean(given));
  // Null and undefined both count as not given. If a caller gives true and later nothing, the
  // state was already set to true, so the box stays ticked.
  const isChecked = typeof given === 'boolean' ? given : own;
  // Keeps the last value of a caller that stops giving one.
  if (own !== isChecked) setOwn(isChecked);

  // A caller that keeps the value must hand the new one back: nothing is set here for it, so the
  // box stays as it was until `isChecked` changes.
  const press = () => {
    if (typeof given !== 'boolean') setOwn(!isChecked);
    onPress(!isChecked);
  };
  // Other values of `align`, or none, leave the box before the label.
  const isAfter = align === 'right';
  const box = <CheckBox {...look} isChecked={isChecked} style={boxStyle} />;
  const text = description ? <Text style={[global.inputDesc, descriptionStyle]}>{description}</Text> : null;
  return (
    <>
      {descriptionPosition === 'top' ? text : null}
      <AppTouchableOpacity
        role="checkbox"
        aria-checked={isChecked}
        activeOpacity={0.9}
        onPress={press}
        style={[styles.touchable, style]}
      >
        <View style={[styles.row, isAfter && styles.apart, innerStyle]}>
          {isAfter ? null : box}
          {label ? (
            <Text
              style={[
                global.text,
                styles.label,
                typeof labelStyle === 'function' ? labelStyle(isChecked) : labelStyle,
                !isChecked && uncheckedTextStyle,
              ]}
            >
              {label}
            </Text>
          ) : null}
          {isAfter ? box : null}
        </View>
      </AppTouchableOpacity>
      {descriptionPosition === 'bottom' ? text : null}
    </>
  );
}

/**
 * Shrinking lets a long label wrap within the row in place of pushing the box out of it.
 */
const styles = StyleSheet.create({
  touchable: { minHeight: 44, justifyContent: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  apart: { justifyContent: 'space-between' },
  label: { flexShrink: 1 },
});
