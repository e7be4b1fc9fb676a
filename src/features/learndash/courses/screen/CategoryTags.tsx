import { StyleSheet, Text, View } from 'react-native';

import type { CategoryRecord } from '@/api/records/blog';
import { titleTrim } from '@/common/text';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Gradient } from '@/ui/loaders/ContentPlaceholder';
import { Placeholder, PlaceholderContainer } from '@/ui/loaders/Placeholder';

interface Props {
  list?: readonly CategoryRecord[];
  awaited: number; // how many places to keep while the categories are on their way
  onPress(category: CategoryRecord): void;
}

/** The categories of a course, each leading to its courses. */
export function CategoryTags({ list = [], awaited, onPress }: Props) {
  const { global, colors } = useTheme();
  if (awaited > 0)
    return (
      <PlaceholderContainer
        animatedComponent={<Gradient base={colors.headingsColor} />}
        duration={1000}
        delay={500}
        style={styles.row}
      >
        {Array.from({ length: awaited }, (_, at) => (
          <Placeholder key={at} style={[global.placeDarkTin, styles.place]} />
        ))}
      </PlaceholderContainer>
    );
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
            <Text style={global.courseCategoryTagInner}>{titleTrim(category.name)}</Text>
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

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 14, marginBottom: 10 },
  place: { width: 63, height: 30, borderRadius: 16 },
  arrow: { marginEnd: -8 },
});
