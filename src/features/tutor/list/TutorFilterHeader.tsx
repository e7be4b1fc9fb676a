/*
 * Draws the chips above the courses, each of which opens the shared sheet at one view. What to
 * draw comes from the course filter's context rather than from props, and the sheet itself reports
 * which view is open. A press only names a view; the content for it was set beforehand by the
 * screen that has the focus.
 */
import { t } from '@/config/languages/i18n';
import { ChipArrow } from '@/ui/filters/ActiveSubFilter';
import { ChipBar } from '@/ui/filters/ChipBar';
import { FilterLink } from '@/ui/filters/FilterLink';
import { useFilterBottomSheet } from '@/ui/filters/FilterSheetHost';
import { Label } from '@/ui/filters/Label';

import { filters } from '../data/courseLists';
import { useCourseFilter } from './courseFilter';
import { useCoursesLabel } from './labels';

/** What the site calls a selection, the view of the sheet that it opens, and its name. */
const links = [
  ['category', 'category', 'subFilter:categories'],
  ['tag', 'tag', 'subFilter:tag'],
  ['difficulty_level', 'level', 'subFilter:level'],
  ['price_type', 'price', 'subFilter:price'],
] as const;

interface LinkProps {
  /**
   * Passed to `showFilter` as it is, so it has to be a name that the sheet's content can tell
   * apart.
   */
  view: string;
  title: string;
  isActive?: boolean;
  /**
   * Follows `isActive` unless given: the chips for selections light their arrow without being
   * active themselves.
   */
  isArrowLit?: boolean;
  isLast: boolean;
}

function SheetLink({ view, title, isActive = false, isArrowLit = isActive, isLast }: LinkProps) {
  const { showFilter } = useFilterBottomSheet();
  return (
    <FilterLink isActive={isActive} isLast={isLast} aria-haspopup="dialog" onPress={() => showFilter(view)}>
      <Label isActive={isActive}>{title}</Label>
      <ChipArrow isActive={isArrowLit} />
    </FilterLink>
  );
}

/** Above the courses: their order, and what they can be narrowed by. */
export function TutorFilterHeader() {
  const { order, showSort, supportedFilters } = useCourseFilter();
  const { filterView } = useFilterBottomSheet();
  const label = useCoursesLabel();
  // Only the key counts, not its value. With `category` and `price_type` supported, two chips
  // remain in the order of `links`, and the second is the last one of the bar.
  const offered = links.filter(([key]) => key in supportedFilters);
  return (
    <ChipBar>
      {showSort && filters.length > 1 ? (
        <SheetLink
          view="mainFilter"
          title={t(`courses:${order}`, { label })}
          isActive={filterView === 'mainFilter'}
          isLast={offered.length === 0}
        />
      ) : null}
      {offered.map(([key, view, title], at) => (
        <SheetLink key={key} view={view} title={t(title)} isArrowLit isLast={at === offered.length - 1} />
      ))}
    </ChipBar>
  );
}
