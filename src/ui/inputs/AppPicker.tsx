/*
 * Keeps the key of one chosen option and opens a sheet of radio rows to change it. A press on a
 * row and the Done button both end in `select`, which stores the key, reports it and closes the
 * sheet; Cancel and hiding the sheet leave the key alone. What is pressed to open the sheet comes
 * from `renderTrigger`, called with the current key.
 */
import { type ReactNode, useRef, useState } from 'react';
import {
  Pressable,
  type ScrollView,
  type StyleProp,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import type { Translate } from '@/common/text';
import { t as translate } from '@/config/languages/i18n';
import { useWindowHeight } from '@/config/theme/windowSize';
import { useTheme } from '@/store/useTheme';

import { AppMultiSelectItem } from './AppMultiSelectItem';
import { pickerItems } from './choices';
import { ChoiceSheet } from './ChoiceSheet';
import { TopBar } from './TopBar';

/** Texts by their keys; the entry with an empty text takes a choice back. */
export type PickerOptions = Readonly<Record<string, string | undefined>>;

export interface AppPickerProps {
  value?: string | number | null; // at the start; then the picker keeps it
  options?: PickerOptions;
  onChange(key: string): void;
  /**
   * Gets the key, not the text: an empty string while nothing is chosen, and possibly a key that
   * `options` doesn't have.
   */
  renderTrigger(key: string): ReactNode;
  t?: Translate;
  pickerWrap?: StyleProp<ViewStyle>;
  pickerWrapStyle?: StyleProp<ViewStyle>;
  style?: { container?: StyleProp<ViewStyle>; done?: StyleProp<TextStyle>; cancel?: StyleProp<TextStyle> };
  disableSwipe?: boolean;
  isDisabled?: boolean;
  accessibilityLabel?: string; // spoken before the choice
}

const rowsAbove = 100; // points that stay visible above the current option

/** Opens a list to choose one option from; the caller draws what is pressed. */
export function AppPicker(props: AppPickerProps) {
  const {
    value,
    options,
    onChange,
    renderTrigger,
    t = translate,
    pickerWrap,
    pickerWrapStyle,
    style,
    accessibilityLabel: name,
  } = props;
  const { global, colors } = useTheme();
  const list = useRef<ScrollView>(null);
  const [isOpen, setOpen] = useState(false);
  // Keys of a record are strings, so a number must become one to be found: 3 turns into "3" and 0
  // into "0", while null and undefined give the empty key. Later changes of `value` aren't read.
  const [current, setCurrent] = useState(() => String(value ?? ''));
  // Undefined or empty without a matching option; the trigger then gets no label of its own, and
  // what the caller drew is spoken.
  const chosen = options?.[current];

  // The list takes at most half the window and scrolls beyond that.
  const maxHeight = useWindowHeight() / 2;
  // Reports a key even if it was chosen before: Done without a new press calls `onChange` with the
  // current one.
  const select = (key: string) => {
    setCurrent(key);
    onChange(key);
    setOpen(false);
  };
  return (
    <View style={pickerWrap}>
      <Pressable
        role="combobox"
        aria-label={chosen && name ? `${name}, ${chosen}` : undefined}
        aria-expanded={isOpen}
        disabled={props.isDisabled}
        onPress={() => setOpen(true)}
        style={pickerWrapStyle}
      >
        {renderTrigger(current)}
      </Pressable>
      <ChoiceSheet
        visible={isOpen}
        onHide={() => setOpen(false)}
        disableSwipe={props.disableSwipe}
        style={style?.container}
        contentRef={list}
        scrollViewProps={{ style: { maxHeight } }}
        bar={
          <TopBar
            t={t}
            colors={colors}
            global={global}
            texts={{ cancel: t('topics:addCancel'), done: t('topics:addDone') }}
            cancelStyle={style?.cancel}
            doneStyle={style?.done}
            hideModal={reason => (reason === 'done' ? select(current) : setOpen(false))}
          />
        }
      >
        {pickerItems(options, t('common:selectNoneOption')).map(item => (
          <View
            key={item.value}
            onLayout={({ nativeEvent }) => {
              // A row's place is known once it is laid out, so the scrolling waits for that. A
              // current row at 250 scrolls the list to 150, without an animation, so that it opens
              // in place.
              if (item.value === current)
                list.current?.scrollTo({ y: nativeEvent.layout.y - rowsAbove, animated: false });
            }}
          >
            <AppMultiSelectItem
              role="radio"
              item={{ id: item.value, name: item.label, checked: item.value === current }}
              onPress={({ id }) => select(id)}
              colors={colors}
              global={global}
              checkmarkColor={colors.primaryColor}
            />
          </View>
        ))}
      </ChoiceSheet>
    </View>
  );
}
