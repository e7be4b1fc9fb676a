/*
 * Shows the ticked names in a field and lets them be changed in a sheet. Two lists carry the
 * ticks: `committed` is what the field shows, `working` collects presses while
 * `callOnchangeOnDone` holds them back. Without that prop presses go straight to `committed`, and
 * an effect reports the new list; with it `close` reports on Done and the effect stays idle. Ticks
 * can also come from outside, through `selectedValues`.
 */
import { Fragment, type ReactNode, useEffect, useRef, useState } from 'react';
import {
  Pressable,
  type ScrollViewProps,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import { t } from '@/config/languages/i18n';
import { listText } from '@/config/languages/wording';
import { useWindowHeight } from '@/config/theme/windowSize';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useTheme } from '@/store/useTheme';

import { Icon } from '../icons/Icon';
import { AppMultiSelectItem } from './AppMultiSelectItem';
import { type MultiselectOption, tickOption } from './choices';
import { ChoiceSheet } from './ChoiceSheet';
import { TopBar } from './TopBar';

interface Props<T extends MultiselectOption> {
  options: readonly T[];
  onChange(options: readonly T[]): void;
  callOnchangeOnDone?: boolean; // else every tick is reported at once
  allowMultiple?: boolean;
  selectedValues?: readonly string[]; // names
  placeholder?: string;
  placeholderStyle?: StyleProp<TextStyle>;
  valuesTextStyle?: StyleProp<TextStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  showArrowIcon?: boolean;
  arrowIconSize?: number;
  arrowColor?: string;
  /**
   * Replaces the standard row. A press must be passed on through the given `onPress`, with the
   * item, or nothing gets ticked.
   */
  renderItem?(row: { item: T; index: number; onPress(item: T): void }): ReactNode;
  scrollViewProps?: ScrollViewProps;
  accessibilityLabel?: string; // spoken before the ticked names
}

/**
 * One shared list, so that a missing `options` is the same object at each drawing; as a list of
 * never it fits any type of option.
 */
const noOptions: readonly never[] = [];

/** A field that shows the ticked names and opens the list to tick them in. */
export function AppMultiselectModal<T extends MultiselectOption>(props: Props<T>) {
  const {
    options,
    onChange,
    callOnchangeOnDone = false,
    allowMultiple = true,
    selectedValues,
    renderItem,
  } = props;
  const { scrollViewProps, arrowIconSize = 24, accessibilityLabel } = props;
  const { global, colors } = useTheme();
  const arrowColor = props.arrowColor ?? colors.textIconColor;
  // Callers may hand over something that isn't a list in spite of the type, such as undefined
  // before data has arrived.
  const given = Array.isArray(options) ? options : noOptions;
  const [isOpen, setOpen] = useState(false);
  // Starts from the first `options`. A later list isn't taken over by itself; it is read again
  // when the sheet is cancelled.
  const [committed, setCommitted] = useState(given);
  const [working, setWorking] = useState(given); // ticks that wait for Done

  // Callers make the list of names anew with every drawing: only its length counts.
  const [namesCount, setNamesCount] = useState<number>();
  // State is set while drawing, so React draws again before anything is shown. Storing the length
  // first ends this after one round. It starts undefined, so even an empty list of names is
  // applied once, and unticks everything.
  if (selectedValues && selectedValues.length !== namesCount) {
    setNamesCount(selectedValues.length);
    setCommitted(committed.map(option => ({ ...option, checked: selectedValues.includes(option.name) })));
  }
  // The list last handed to `onChange`, compared by identity. It starts as the given one, so plain
  // options aren't reported on the first drawing, whereas ticks set from `selectedValues` make a
  // new list and are.
  const reported = useRef(given);
  // Calls the current `onChange` without being a dependency: a caller that passes a new function
  // each time doesn't set the effect off.
  const report = useEffectEvent(onChange);
  useEffect(() => {
    if (callOnchangeOnDone || reported.current === committed) return;
    reported.current = committed;
    report(committed);
  }, [callOnchangeOnDone, committed]);

  // Ticks on the same list that the sheet draws in that mode, so a press shows at once either way.
  const press = (pressed: T) => {
    if (callOnchangeOnDone) setWorking(tickOption(working, pressed, allowMultiple));
    else setCommitted(tickOption(committed, pressed, allowMultiple));
  };
  // Cancel goes back to the `options` the caller gives now. If ticks were already reported one by
  // one, this return changes `committed` and is reported by the effect too. Done has nothing left
  // to report in that mode and just closes the sheet.
  const close = (reason: 'cancel' | 'done') => {
    if (reason === 'cancel') {
      setCommitted(given);
      setWorking(given);
    } else if (callOnchangeOnDone) {
      onChange(working);
      setCommitted(working);
    }
    setOpen(false);
  };

  const windowHeight = useWindowHeight();
  // Taken from `committed`, so ticks that still wait for Done don't show in the field. With names
  // and an `accessibilityLabel` the field is spoken as, say, "Colours, Red, Blue"; otherwise its
  // own text is left to speak.
  const names = committed.filter(({ checked }) => checked).map(({ name }) => name);
  return (
    <>
      <Pressable
        role="button"
        aria-label={
          names.length > 0 && accessibilityLabel ? [accessibilityLabel, ...names].join(', ') : undefined
        }
        aria-expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        style={[global.formInput, styles.field, props.containerStyle]}
      >
        {names.length > 0 ? (
          <Text style={[global.formInputText, styles.names, props.valuesTextStyle]}>{listText(names)}</Text>
        ) : (
          <Text style={[global.formInputText, styles.names, props.valuesTextStyle, props.placeholderStyle]}>
            {props.placeholder}
          </Text>
        )}
        {props.showArrowIcon ? (
          <Icon fontIconName="angle-down" weight={300} size={arrowIconSize} tintColor={arrowColor} />
        ) : null}
      </Pressable>
      <ChoiceSheet
        visible={isOpen}
        onHide={() => setOpen(false)}
        bar={<TopBar t={t} colors={colors} global={global} hideModal={close} />}
        scrollViewProps={{
          ...scrollViewProps,
          style: [{ maxHeight: windowHeight / 4 }, scrollViewProps?.style],
        }}
      >
        {(callOnchangeOnDone ? working : committed).map((item, index) =>
          renderItem ? (
            <Fragment key={String(item.id)}>{renderItem({ item, index, onPress: press })}</Fragment>
          ) : (
            <AppMultiSelectItem
              key={String(item.id)}
              role={allowMultiple ? 'checkbox' : 'radio'}
              item={item}
              onPress={press}
              colors={colors}
              global={global}
              checkmarkColor={colors.textColor}
            />
          ),
        )}
      </ChoiceSheet>
    </>
  );
}

const styles = StyleSheet.create({
  field: { flexDirection: 'row', alignItems: 'center' },
  names: { flex: 1 },
});
