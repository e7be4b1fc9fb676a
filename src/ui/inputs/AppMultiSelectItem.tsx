/*
 * Draws one row of a choice list: the name and, if ticked, a check mark. It holds no state: a
 * press hands the item back unchanged, and the list that owns it decides what becomes ticked.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { FontWeights } from '@/config/theme/fontWeights';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';

import { Icon } from '../icons/Icon';
import type { MultiselectOption } from './choices';

interface Props<T extends MultiselectOption> {
  item: T;
  onPress(item: T): void;
  colors: Pick<ThemeColors, 'borderColor'>;
  global: GlobalStyles;
  checkmarkColor?: string;
  /**
   * Changes what a screen reader announces, not the look: "radio" suits lists in which one choice
   * replaces another.
   */
  role?: 'checkbox' | 'radio';
}

export const AppMultiSelectItem = <T extends MultiselectOption>({
  item,
  onPress,
  colors,
  global,
  checkmarkColor = 'black',
  role = 'checkbox',
}: Props<T>) => (
  <Pressable
    role={role}
    aria-checked={Boolean(item.checked)}
    onPress={() => onPress(item)}
    style={[styles.row, { borderColor: colors.borderColor }]}
  >
    <Text style={[global.text, styles.name]}>{item.name}</Text>
    <View style={styles.mark}>
      {item.checked ? (
        <Icon fontIconName="check" weight={300} size={14} tintColor={checkmarkColor} rtlStyleFix="handled" />
      ) : null}
    </View>
  </Pressable>
);

/**
 * `mark` has the width of the check icon even when empty, so ticking a row doesn't make its name
 * wrap differently.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 44,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  name: { flex: 1, fontWeight: FontWeights.medium },
  mark: { width: 14, marginStart: 4 },
});
