/*
 * Draws one row of a multiple choice, with its title and a box. The row itself is the checkbox for
 * touch and screen readers; the box inside gets no press handler and just shows `isSelected`,
 * which the parent owns.
 */
import { Pressable, StyleSheet, Text } from 'react-native';

import { capitalizeString, decodeHtmlEntities } from '@/common/text';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { CheckBox } from '@/ui/inputs/Check';

interface Props {
  /**
   * Rows after the first draw a line above themselves, so the list neither starts nor ends with
   * one.
   */
  index: number;
  title: string; // a name of the site, or a value such as "all_levels"
  isSelected: boolean;
  onPress(): void;
  colors: ThemeColors;
  global: GlobalStyles;
}

/**
 * Splits "all_levels" into "all" and "levels" and capitalises each. Entities are decoded first, so
 * that a word starting with one is capitalised by its real letter.
 */
const toWords = (title: string) =>
  decodeHtmlEntities(title).replaceAll('_', ' ').split(' ').map(capitalizeString).join(' ');

/** One of several things that can be chosen together. */
export const CheckBoxListItem = ({ index, title, isSelected, onPress, colors, global }: Props) => (
  <Pressable
    role="checkbox"
    aria-checked={isSelected}
    onPress={onPress}
    style={[styles.row, index > 0 && { borderTopWidth: 0.5, borderTopColor: colors.borderColor }]}
  >
    <Text style={[global.filterText, styles.title, isSelected && global.activeListFilter]}>
      {toWords(title)}
    </Text>
    <CheckBox
      isChecked={isSelected}
      tintColor={colors.primaryColor}
      iconWeight={300}
      iconWidth={24}
      iconHeight={24}
      style={[styles.box, { borderColor: colors.borderColor }]}
    />
  </Pressable>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 48, paddingVertical: 8 },
  title: { flex: 1 },
  box: { width: 24, height: 24, borderRadius: 4, borderWidth: 1 },
});
