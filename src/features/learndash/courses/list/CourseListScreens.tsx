/*
 * Holds the course screens and the connected lists behind them. Each screen sets up a Filter with
 * its filters, subfilters and a list as default renderer; the list reads ids from the store,
 * builds a request function and passes both to CoursesList. The site-wide list keeps ids by
 * filter, whereas those of a category, group or member keep them by filter and then by owner. That
 * owner id is given to Filter and read again from the props of the list.
 */
import { List } from 'immutable';
import { useCallback, useMemo } from 'react';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { orNothing } from '@/hooks/faults';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useLearnDashLabels } from '@/kits/courses/labels';
import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getListState, getNestedListState } from '@/store/listState';
import { useTheme } from '@/store/useTheme';
import { Filter } from '@/ui/filters/Filter';
import type { SubFilterDefinitions } from '@/ui/filters/subFilters';
import type { FetchRequest } from '@/ui/lists/listUtils';
import { buildGroupSubscreenProps } from '@/ui/subScreens/buildGroupSubscreenProps';
import { buildProfileSubscreenProps } from '@/ui/subScreens/buildProfileSubscreenProps';

import {
  requestCourses,
  requestCoursesByCategory,
  requestGroupCourses,
  requestProfileCourses,
} from '../data/courseActions';
import { type CourseFilter, courseFilters } from '../data/courseLists';
import { filtersRequiredAuth, getCourseSubFilters } from '../data/courseSelectors';
import { CoursesList } from './CoursesList';

type ListProps = ListScreenProps & { filter?: string };
/**
 * One shared empty list, so that a missing one yields the same reference on each render and does
 * not look like a change of data.
 */
const noIds = List<number>();

/**
 * An unknown or missing name becomes the first course filter, so the result can be used as a key
 * of the store's lists.
 */
const filterOf = (name: string | undefined): CourseFilter =>
  courseFilters.find(filter => filter === name) ?? courseFilters[0];

/** The filters that a member has, or a guest. */
export function useCourseFilters() {
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  // A guest loses the filters named in filtersRequiredAuth. The memo keeps the same array until
  // the login state changes.
  return useMemo(
    () => courseFilters.filter(filter => isLoggedIn || !filtersRequiredAuth.includes(filter)),
    [isLoggedIn],
  );
}

/** All courses of the site, or the member's own. */
export function AllCoursesList(props: ListProps) {
  const filter = filterOf(props.filter);
  const dispatch = useAppDispatch();
  // The optional chain covers a missing courses slice only: once the slice exists, it needs an
  // entry for each filter, since ids is read from it without a check.
  const data = useAppSelector(state => state.courses?.[filter].ids) ?? noIds;
  const getters = useListGetters(filter, state => getListState(state, 'courses'));
  const fetchRequest = useCallback<FetchRequest>(
    (of, subfilters, refresh, term) => dispatch(requestCourses(of, subfilters, refresh, term)),
    [dispatch],
  );
  return <CoursesList {...props} {...getters} filter={filter} data={data} fetchRequest={fetchRequest} />;
}

interface Owned {
  owner: Id;
}

/**
 * Keys of the store's state; the same name serves to find the ids and the paging state of a list.
 */
type OwnedSlice = 'coursesByCategory' | 'groupCourses' | 'profileCourses';

/** Courses of one category, group or member. */
const createOwnedList = (
  slice: OwnedSlice,
  onlyFilter: CourseFilter | undefined,
  request: typeof requestCoursesByCategory | typeof requestGroupCourses | typeof requestProfileCourses,
) =>
  function OwnedCoursesList(props: ListProps & Owned) {
    const { owner } = props;
    const filter = onlyFilter ?? filterOf(props.filter);
    const dispatch = useAppDispatch();
    const data = useAppSelector(state => {
      // The three slices are read through one narrow shape that asks no more of ids than a get by
      // string.
      const lists: Partial<Record<CourseFilter, { ids: { get(owner: string): List<number> | undefined } }>> =
        state[slice] ?? {};
      // Ids are filed under string keys, so owner 12 is looked up as '12'; a numeric key would
      // find nothing in an Immutable map. A missing filter or owner gives undefined, which becomes
      // noIds below.
      return lists[filter]?.ids.get(String(owner));
    });
    const getters = useListGetters(filter, state => getNestedListState(state, slice, owner));
    // The owner is a dependency because the request closes over it: without it a list that is
    // given another owner would go on fetching for the first. It goes last, after the search term.
    const fetchRequest = useCallback<FetchRequest>(
      (of, subfilters, refresh, term) => dispatch(request(of, subfilters, refresh, term, owner)),
      [dispatch, owner],
    );
    return (
      <CoursesList {...props} {...getters} filter={filter} data={data ?? noIds} fetchRequest={fetchRequest} />
    );
  };

/**
 * The lists are built once, at module level. Built during a render, each would be a new component
 * type, and React would unmount the list and lose its state. The undefined here lets the filter in
 * the props decide.
 */
const CategoryList = createOwnedList('coursesByCategory', undefined, requestCoursesByCategory);
/**
 * A fixed filter wins over the one in the props, here and for profiles.
 */
const GroupList = createOwnedList('groupCourses', 'all', requestGroupCourses);
const ProfileList = createOwnedList('profileCourses', 'my-courses', requestProfileCourses);

export function CoursesScreen(props: ListScreenProps & { subFilters?: SubFilterDefinitions }) {
  const { labels } = useLearnDashLabels();
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  // The subfilters are chosen by ??: the customer's first, then those in the props, then the usual
  // ones for the login state. An empty set from the customer still counts as a choice.
  const custom = orNothing(getExternalCodeSetup().coursesHooksApi.customCoursesSubfilter)();
  return (
    <Filter
      {...props}
      screenTitle={labels.courses}
      showSearch
      filterType="courses"
      filters={useCourseFilters()}
      subfilters={
        (custom as SubFilterDefinitions | undefined) ?? props.subFilters ?? getCourseSubFilters(isLoggedIn)
      }
      defaultRenderer={AllCoursesList}
    />
  );
}

interface CategoryScreenProps extends ListScreenProps {
  route: ListScreenProps['route'] & { params: { title?: string; categoryId: Id } };
}

/**
 * Used by the "see all" link of a category. The id is required because it becomes the owner of the
 * list; the title may be absent.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    CoursesCategorySingleScreen: { title?: string; categoryId: Id };
  }
}

export function CoursesByCategoryScreen(props: CategoryScreenProps) {
  const { title, categoryId } = props.route.params;
  return (
    <Filter
      {...props}
      owner={categoryId}
      screenTitle={title}
      showSearch
      filterType="courses"
      filters={courseFilters}
      subfilters={getCourseSubFilters()}
      defaultRenderer={CategoryList}
    />
  );
}

/**
 * Like the profile builder below, configured once and then called in each render with the props,
 * the theme and the translator.
 */
const toGroupProps = buildGroupSubscreenProps({ showSearch: true });

/**
 * The group id found by toGroupProps becomes the owner, under which GroupList looks up and
 * requests its courses.
 */
export function GroupCourses(props: ListScreenProps) {
  const { global } = useTheme();
  const list = toGroupProps({ ...props, screenProps: { global, t } });
  return (
    <Filter
      {...list}
      owner={list.groupId}
      filterType="courses"
      filters={['all']}
      subfilters={getCourseSubFilters()}
      defaultRenderer={GroupList}
    />
  );
}

const toProfileProps = buildProfileSubscreenProps({ showSearch: true, animateProfileNavBackground: true });

export function ProfileCourses(props: ListScreenProps) {
  const { global } = useTheme();
  // Stands in when the props name no profile user, so the list then shows the courses of the
  // member who is logged in.
  const ownId = useAppSelector(state => state.user.userObject?.id);
  const list = toProfileProps({ ...props, screenProps: { global, t } });
  return (
    <Filter
      {...list}
      owner={list.profileUser?.id ?? ownId}
      filterType="courses"
      filters={['my-courses']}
      subfilters={getCourseSubFilters()}
      defaultRenderer={ProfileList}
    />
  );
}
