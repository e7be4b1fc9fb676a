/*
 * Draws one tick box or radio choice that holds no state: the caller passes isChecked and changes
 * it in onPress. The whole row takes the press, with the box first, then the optional label, then
 * any children. The survey fields use it for tick boxes, radio choices and the cells of a likert
 * row.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  isChecked: boolean;
  onPress(): void;
  /**
   * Colours the check mark alone; the box itself keeps the theme's colours.
   */
  tintColor?: string;
  label?: string;
  spokenLabel?: string; // in place of the label, or where others draw it
  /**
   * Changes the announced role only. The box looks the same, and keeping a single choice ticked is
   * up to the caller.
   */
  isRadio?: boolean;
  children?: ReactNode;
}

/** The small square box of surveys; many stand in a row. */
export function AppCheckbox(props: Props) {
  // A drawn label is also the spoken one. Callers that draw the text themselves must pass
  // spokenLabel, or the control has no aria-label.
  const { isChecked, onPress, label, spokenLabel = label, isRadio, children } = props;
  const { global, colors } = useTheme();
  return (
    <AppTouchableOpacity
      role={isRadio ? 'radio' : 'checkbox'}
      aria-checked={isChecked}
      aria-label={spokenLabel}
      onPress={() => onPress()}
      style={[styles.row, !label && !children && styles.alone]}
    >
      <View
        style={[
          styles.box,
          { borderColor: colors.textIconColor },
          isChecked && { backgroundColor: colors.primaryColor },
        ]}
      >
        {isChecked ? (
          <Icon
            fontIconName="check"
            weight={300}
            size={12}
            tintColor={props.tintColor ?? colors.bodyFrontBg}
          />
        ) : null}
      </View>
      {label ? <Text style={[global.text, styles.label]}>{label}</Text> : null}
      {children}
    </AppTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 44, minWidth: 44, gap: 10 },
  alone: { justifyContent: 'center' },
  box: {
    width: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 2,
    borderWidth: StyleSheet.hairlineWidth,
  },
  label: { flexShrink: 1 },
});
