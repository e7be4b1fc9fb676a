/*
 * Draws a wrapping row of tags from a list of categories and hands the pressed category back to
 * its caller, which does the navigating. An absent or empty list draws nothing.
 */
import { StyleSheet, Text, View } from 'react-native';

import type { CategoryRecord } from '@/records/blog';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  list?: readonly CategoryRecord[];
  onPress(category: CategoryRecord): void;
}

/** The categories of a course, each leading to its courses. */
export function CategoryTags({ list = [], onPress }: Props) {
  const { global, colors } = useTheme();
  if (list.length === 0) return null;
  return (
    <View style={styles.row}>
      {list.map(category => (
        <AppTouchableOpacity
          key={category.id}
          role="link"
          hitSlop={7}
          onPress={() => onPress(category)}
          style={global.courseCategoryTag}
        >
          <View style={global.row}>
            <Text style={global.courseCategoryTagInner}>{category.name}</Text>
            <Icon
              fontIconName="angle-right"
              weight={400}
              size={18}
              tintColor={colors.secondaryButtonColor}
              styles={styles.arrow}
            />
          </View>
        </AppTouchableOpacity>
      ))}
    </View>
  );
}

/**
 * The gap of 14 is twice the hitSlop of 7, so the touch areas of neighbouring tags meet without
 * overlapping. The negative margin lets the arrow reach into the padding at the tag's end.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 14, marginBottom: 10 },
  arrow: { marginEnd: -8 },
});
