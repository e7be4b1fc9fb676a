import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { FilterLink } from '@/ui/filters/FilterLink';
import { useFilterBottomSheet } from '@/ui/filters/FilterSheetHost';
import { Label } from '@/ui/filters/Label';
import { Icon } from '@/ui/icons/Icon';
import { GradientScrollView } from '@/ui/lists/GradientScrollView';

import { filters } from '../data/courseLists';
import { useCourseFilter } from './courseFilter';

/** What the site calls a selection, the view of the sheet that it opens, and its name. */
const links = [
  ['category', 'category', 'subFilter:categories'],
  ['tag', 'tag', 'subFilter:tag'],
  ['difficulty_level', 'level', 'subFilter:level'],
  ['price_type', 'price', 'subFilter:price'],
] as const;

interface LinkProps {
  view: string;
  title: string;
  isActive?: boolean;
  iconColor: string;
  isLast: boolean;
}

function SheetLink({ view, title, isActive = false, iconColor, isLast }: LinkProps) {
  const { showFilter } = useFilterBottomSheet();
  return (
    <FilterLink isActive={isActive} isLast={isLast} aria-haspopup="dialog" onPress={() => showFilter(view)}>
      <Label isActive={isActive}>{title}</Label>
      <Icon fontIconName="angle-down" weight={400} size={22} tintColor={iconColor} />
    </FilterLink>
  );
}

/** Above the courses: their order, and what they can be narrowed by. */
export function TutorFilterHeader() {
  const { order, showSort, supportedFilters } = useCourseFilter();
  const { global, colors } = useTheme();
  const { filterView } = useFilterBottomSheet();
  const isOrderOpen = filterView === 'mainFilter';
  const offered = links.filter(([key]) => key in supportedFilters);
  return (
    <View style={global.iosFilterWrap}>
      <View style={[global.iosFilterWrapInner, styles.row]}>
        <GradientScrollView
          color={colors.bodyFrontBg}
          scrollViewProps={{
            horizontal: true,
            keyboardShouldPersistTaps: 'handled',
            contentContainerStyle: styles.links,
          }}
        >
          {showSort && filters.length > 1 ? (
            <SheetLink
              view="mainFilter"
              title={t(`courses:${order}`, { label: 'Course' })}
              isActive={isOrderOpen}
              iconColor={isOrderOpen ? colors.linkColor : colors.textIconColor}
              isLast={offered.length === 0}
            />
          ) : null}
          {offered.map(([key, view, title], at) => (
            <SheetLink
              key={key}
              view={view}
              title={t(title)}
              iconColor={colors.linkColor}
              isLast={at === offered.length - 1}
            />
          ))}
        </GradientScrollView>
      </View>
      <View style={global.iosFilterBottomBorder} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { alignItems: 'center' },
  links: { alignItems: 'center' },
});
