/*
 * Shows the courses of one tag or one category, taken from the params of the route. Both screens
 * wrap their list in `TutorFilter`, and both lists are kept under "all" and then by the id of the
 * term. A tag can't be narrowed and hides the filters; a category sends the chosen order and
 * selections with its request.
 */
import { useCallback } from 'react';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { withColon } from '@/config/languages/wording';
import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getNestedListState } from '@/store/listState';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { requestCoursesByCategory, requestCoursesByTag } from '../data/courseActions';
import { filters } from '../data/courseLists';
import { getCoursesByCategory, getCoursesByTag } from '../data/tutorSelectors';
import { getTutor } from '../data/tutorSlice';
import { TutorCourseList } from './TutorCourseList';
import { type FilteredCoursesProps, TutorFilter } from './TutorFilter';

const list = 'all';

/**
 * Turns a param into text, whether the id came as a number or a string. Without the fallback,
 * `String` would turn a missing param into the word "undefined".
 */
const paramOf = ({ route }: Pick<ListScreenProps, 'route'>, name: 'tagId' | 'categoryId' | 'title') =>
  String((route.params as Record<string, unknown> | undefined)?.[name] ?? '');

function TagList(props: FilteredCoursesProps) {
  const tagId = paramOf(props, 'tagId');
  const dispatch = useAppDispatch();
  const data = useAppSelector(state => getCoursesByTag(state, list, tagId));
  // Loading state and page are read under the same tag id as the courses, so each tag pages on its
  // own.
  const getters = useListGetters(list, state => getNestedListState(getTutor(state), 'coursesByTag', tagId));
  // The selections are passed as `undefined`, because this screen hides the filters that would set
  // them.
  const fetchRequest = useCallback<FetchRequest>(
    (filter, _params, refresh, searchTerm) =>
      dispatch(requestCoursesByTag(filter, undefined, refresh, searchTerm, tagId)),
    [dispatch, tagId],
  );
  return <TutorCourseList {...props} {...getters} filter={list} data={data} fetchRequest={fetchRequest} />;
}

/**
 * Adds the route's params to the app's route types, so that navigating there without a `tagId` is
 * a type error.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    CoursesTagsSingleScreen: { title?: string; tagId: Id };
  }
}

export const CoursesByTagScreen = (props: ListScreenProps) => (
  <TutorFilter
    {...props}
    hideFilters
    screenTitle={`${withColon(t('course:tag'))}${paramOf(props, 'title')}`}
    List={TagList}
  />
);

/** The order and the selections narrow this list; that of all courses stays as it is. */
function CategoryList(props: FilteredCoursesProps) {
  const { order, narrowedTo, activeSubFilters } = props;
  // With the first order chosen, the request carries `order: undefined`; another order is sent by
  // its name.
  const chosen = order === filters[0] ? undefined : order; // the site begins with the newest, too
  const categoryId = paramOf(props, 'categoryId');
  const dispatch = useAppDispatch();
  const data = useAppSelector(state => getCoursesByCategory(state, list, categoryId));
  // The state is kept by category alone, not by order: another order or selection refills the same
  // list instead of having one of its own.
  const getters = useListGetters(list, state =>
    getNestedListState(getTutor(state), 'coursesByCategory', categoryId),
  );
  // `chosen` is spread in after `narrowedTo`, so it wins over an order already there. Both are
  // dependencies, so a new choice gives a new request function.
  const fetchRequest = useCallback<FetchRequest>(
    (filter, _params, refresh, searchTerm) =>
      dispatch(
        requestCoursesByCategory(filter, { ...narrowedTo, order: chosen }, refresh, searchTerm, categoryId),
      ),
    [dispatch, narrowedTo, chosen, categoryId],
  );
  // `filter` stays "all" whatever the order is, so the order is added to `activeSubFilters`;
  // otherwise those props would show no sign that it changed.
  return (
    <TutorCourseList
      {...props}
      {...getters}
      activeSubFilters={{ ...activeSubFilters, order: { value: order } }}
      filter={list}
      data={data}
      fetchRequest={fetchRequest}
    />
  );
}

export const CoursesByCategoryScreen = (props: ListScreenProps) => (
  <TutorFilter
    {...props}
    categoryId={paramOf(props, 'categoryId')}
    screenTitle={paramOf(props, 'title')}
    List={CategoryList}
  />
);
