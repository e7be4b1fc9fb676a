/*
 * Draws the report categories as a group of radio rows. It keeps no choice of its own: a press
 * passes the value to onSelect, and the row is marked once the parent hands that value back as
 * selected.
 */
import { StyleSheet, Text, View } from 'react-native';

import { decodeHtmlEntities } from '@/common/text';
import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { ringStyles } from '@/ui/inputs/RadioIcon';

import type { ReportCategory } from './reportForm';

/**
 * The values serve as React keys and as the mark of the choice, so they must differ from one
 * another. With selected undefined no row is marked.
 */
interface Props {
  categories: readonly ReportCategory[];
  selected: string | undefined;
  onSelect(value: string): void;
}

/** What a report can be about; one of them is chosen. */
export function ReportCategories({ categories, selected, onSelect }: Props) {
  const { global, colors } = useTheme();
  return (
    <View role="radiogroup">
      {categories.map(({ value, name, description }, index) => {
        // The raw value is compared and passed on; name and description are decoded for display
        // alone.
        const isSelected = value === selected;
        return (
          <AppTouchableOpacity
            key={value}
            role="radio"
            aria-checked={isSelected}
            onPress={() => onSelect(value)}
            style={[styles.row, index > 0 && global.topBorder]}
          >
            <View style={styles.texts}>
              <Text style={global.itemTitle}>{decodeHtmlEntities(name)}</Text>
              {description ? <Text style={global.itemMeta}>{decodeHtmlEntities(description)}</Text> : null}
            </View>
            <View
              style={[
                ringStyles.ring,
                { borderColor: colors.borderColor },
                isSelected && [styles.chosen, { borderColor: colors.primaryColor }],
              ]}
            />
          </AppTouchableOpacity>
        );
      })}
    </View>
  );
}

/**
 * A row is at least 56 points high and grows with its description. The chosen mark is the same
 * ring with a border of 8, placed last in the list of styles so that its width and colour win.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    minHeight: 56,
    paddingVertical: 12,
    marginHorizontal: GUTTER,
  },
  texts: { flex: 1, gap: 2 },
  chosen: { borderWidth: 8 },
});
