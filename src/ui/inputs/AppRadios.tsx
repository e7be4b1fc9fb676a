/*
 * Shows a set of options and keeps the places of the chosen ones. A press runs through the
 * customer's hook, if there is one, then through `nextSelection`, and the result goes to the ref,
 * the state and the `callback`. In answer mode the marks come from the `selected` of each radio
 * instead of from this state.
 */
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { useWindowWidth } from '@/config/theme/windowSize';
import { takeOver } from '@/hooks/faults';
import { type ExternalCodeSetup, getHookApiByName } from '@/hooks/registry';

import { useLatest } from '../sharedHooks/useLatest';
import { nextSelection } from './choices';
import { createOptionRenderers } from './optionHtml';
import { type ChoiceHooks, type RadioLook, RadioOption, type RadioRecord } from './RadioOption';

interface Props<T extends RadioRecord> extends RadioLook {
  radios: readonly T[];
  selected?: readonly number[]; // at the start, by their places
  /**
   * Gets the whole selection after the press, and the place of the option that was pressed.
   */
  callback?(selected: readonly number[], pressed: number): void;
  style?: StyleProp<ViewStyle>;
  navigation?: object;
  hookApi?: keyof ExternalCodeSetup | null;
  accessibilityLabel?: string;
}

/** Options of which one or several can be chosen; answered questions are only shown. */
export function AppRadios<T extends RadioRecord>(props: Props<T>) {
  const {
    radios,
    selected: atStart,
    callback,
    style,
    navigation,
    hookApi,
    accessibilityLabel,
    ...look
  } = props;
  const { multiselect = false, answerMode = false, rowDirection, backgroundColor = 'transparent' } = look;
  const hooks = getHookApiByName(hookApi) as ChoiceHooks | undefined;
  // Read at the first drawing; anything but a list counts as nothing chosen.
  const [selected, setSelected] = useState<readonly number[]>(Array.isArray(atStart) ? atStart : []);

  // State would still hold the old selection at the second press; the ref lets that press build on
  // the result of the first.
  const current = useRef(selected); // several presses may come between two drawings
  const latest = useLatest({ radios, callback, multiselect, hooks });

  // Reads what changes through `latest`, so the options can be handed the same function while
  // props change.
  const press = useCallback(
    (index: number) => {
      // The ref must be set first: the state and the callback both take their list from it, and so
      // does the next press.
      const setRadioState = () => {
        current.current = nextSelection(current.current, index, latest.current.multiselect);
        setSelected(current.current);
        latest.current.callback?.(current.current, index);
      };
      const { hooks: customer, multiselect: isMultiple, radios: options } = latest.current;
      const choice = { multiselect: isMultiple, radios: options, selected: current.current, index };
      // The hook gets the selection from before the press, along with `setRadioState` to carry the
      // press out.
      takeOver(customer?.radioOnPressCallback, setRadioState, own => ({ setRadioState: own, ...choice }));
    },
    [latest],
  );

  // Options that come chosen count as pressed.
  useEffect(() => {
    // Each chosen option goes through `press`, so the hook and the `callback` hear of it as of a
    // press by hand.
    if (answerMode) return;
    latest.current.radios.forEach((radio, index) => radio.selected && press(index));
  }, []); // oxlint-disable-line react/exhaustive-deps -- only those of the first drawing

  const playerWidth = useWindowWidth() * 0.7;
  // Kept until one of its inputs changes, so a press doesn't build new renderers for the options.
  // In a window 400 wide the player gets 280.
  const renderers = useMemo(
    () =>
      createOptionRenderers({
        imageStyle: { width: 150, height: 150 },
        playerWidth,
        playerBackground: backgroundColor,
        navigation,
      }),
    [playerWidth, backgroundColor, navigation],
  );
  return (
    <View
      role={multiselect ? 'group' : 'radiogroup'}
      aria-label={accessibilityLabel}
      style={[rowDirection === 'row' && styles.besideEachOther, style]}
    >
      {radios.map((radio, index) => (
        <RadioOption
          key={index}
          {...look}
          radio={radio}
          index={index}
          isLast={index === radios.length - 1}
          isSelected={answerMode ? Boolean(radio.selected) : selected.includes(index)}
          onPress={press}
          renderers={renderers}
          hooks={hooks}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ besideEachOther: { flexDirection: 'row', flexWrap: 'wrap' } });
