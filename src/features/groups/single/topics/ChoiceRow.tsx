/*
 * Draws one touchable row that plays two parts, told apart by whether isSelected is given. As a
 * radio it shows a check only when selected; as a plain button it shows an arrow.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  label: string;
  isSelected?: boolean; // one of several; without it the row leads on
  onPress(): void;
  children?: ReactNode; // after the words
}

/** A choice, or a step to the next one. */
export function ChoiceRow({ label, isSelected, onPress, children }: Props) {
  const { global, colors } = useTheme();
  // undefined and false differ here: false is a radio that isn't chosen and has no icon, whereas
  // leaving the prop out makes a button with an arrow.
  const isRadio = isSelected !== undefined;
  return (
    <AppTouchableOpacity
      role={isRadio ? 'radio' : 'button'}
      aria-checked={isSelected}
      onPress={onPress}
      style={[styles.row, global.bottomBorder]}
    >
      <Text style={[global.text, styles.label, isSelected && global.activeText]}>{label}</Text>
      {children}
      {isRadio && !isSelected ? null : (
        <Icon
          fontIconName={isRadio ? 'check' : 'angle-right'}
          weight={400}
          size={20}
          tintColor={isRadio ? colors.primaryColor : colors.descLightTextColor}
        />
      )}
    </AppTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 52, paddingVertical: 8 },
  label: { flex: 1 },
});
