/*
 * Draws a list of course ids that the caller supplies. CoursesList reads what all rows have in
 * common, such as labels, the date switch and the opener, and gives ListPure a renderItem that
 * makes a CourseRow for an id. The row then finds its own record in the store, turns it into a
 * view model and lets a customer's component or a default card draw it.
 */
import type { List } from 'immutable';
import { memo, useCallback } from 'react';
import type { ListRenderItemInfo } from 'react-native';

import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { wStyles } from '@/kits/blocks/widgets/cardGeometry';
import { ListItemCourse as CourseCard } from '@/kits/courses/cards/ListItemCourse';
import { type LearnDashLabels, useLearnDashLabels } from '@/kits/courses/labels';
import { useCourseOpener } from '@/kits/courses/useCourseOpener';
import { useNoCourses } from '@/kits/courses/useNoCourses';
import type { ListScreenProps } from '@/kits/lists/types';
import { useAppSelector } from '@/store/hooks';
import { Features, isFeatureEnabled } from '@/store/site/features';
import { useTheme } from '@/store/useTheme';
import { ListPure } from '@/ui/lists/ListPure';
import type { FetchRequest, ListGetters } from '@/ui/lists/listUtils';
import { WaitingRows } from '@/ui/lists/WaitingRows';

import { courseToViewModel } from '../courseViewModel';
import { getLearnDashCourse } from '../data/courseSelectors';
import { ListItemCourse } from './ListItemCourse';

interface RowProps {
  id: number;
  open(id: number): void;
  labels?: LearnDashLabels;
  isDateVisible?: boolean;
}

const iconContainerStyle = { margin: 8 };

/** Reads its own record: a change of one course draws one row. */
export const CourseRow = memo(function CourseRow({ id, open, labels, isDateVisible }: RowProps) {
  const { global, colors } = useTheme();
  // The list holds ids alone, so an id can be there without its record; such a row draws nothing.
  const record = useAppSelector(state => getLearnDashCourse(state, id));
  const locale = useAppSelector(state => state.config.language);
  const online = useAppSelector(state => state.network.online);
  const { coursesHooksApi, sqliteApi } = getExternalCodeSetup();
  if (!record) return null;
  const viewModel = courseToViewModel(record, {
    isLearndashDateVisible: isDateVisible,
    // Ignores what the card passes and opens the id of the row.
    onClick: () => open(id),
  });
  // The default depends on sqliteApi.enabled: with it the row is the local ListItemCourse, which
  // can show the download state, otherwise the card of the courses kit. A customer's component
  // gets the same props, so a prop removed here is lost to it too.
  return (
    <HookComponent
      Custom={coursesHooksApi.WidgetItemCourseComponent}
      Default={sqliteApi.enabled ? ListItemCourse : CourseCard}
      {...{ viewModel, global, colors, labels, iconContainerStyle, locale, online, wStyles }}
      textColor={colors.whiteColor}
      inList
    />
  );
});

/**
 * The ids come in the order in which they are to be shown; nothing here sorts them.
 */
export interface CoursesListProps extends ListScreenProps, ListGetters {
  data: List<number>;
  filter: string;
  getCount(filter: string): number;
  fetchRequest: FetchRequest;
}

/**
 * Mirrors the size of a ListItemCourse row: a picture of 118 by 108, and a height of 108 + 2 × 14
 * of padding = 136. Change them together, or the list jumps when the courses replace the
 * placeholders.
 */
const waiting = <WaitingRows width={118} height={108} radius={14} rowHeight={136} />;

/** Courses of any list. */
export function CoursesList(props: CoursesListProps) {
  const { labels } = useLearnDashLabels();
  const emptyText = useNoCourses();
  const isDateVisible = useAppSelector(state => isFeatureEnabled(state)(Features.COURSE_DATE_VISIBLE));
  const open = useCourseOpener(props.navigation);
  // The memo of CourseRow compares props by reference, so open and labels must stay the same
  // between renders for a row to be skipped. Each value used here belongs in the dependencies, or
  // rows keep the old one.
  const renderItem = useCallback(
    ({ item }: ListRenderItemInfo<number>) => (
      <CourseRow id={item} open={open} labels={labels} isDateVisible={isDateVisible} />
    ),
    [open, labels, isDateVisible],
  );
  return <ListPure {...props} getListProps={list => ({ ...list, renderItem, waiting, emptyText })} />;
}
