/*
 * Shows lists of courses: all of the site, those of a category, of a group, and of the signed-in
 * member. Each screen sets up Filter and names the component that renders the list. That component
 * reads the ids from its own part of mplms, passes on a fetchRequest that dispatches the matching
 * request, and leaves the drawing to CoursesListPure. What a screen hands to Filter as categoryId,
 * owner or courseIds is what its list expects as props, so the names must agree on both sides.
 */
import { List } from 'immutable';
import { useCallback, useMemo } from 'react';

import type { Id } from '@/common/records';
import { useWindowWidth } from '@/config/theme/windowSize';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import type { GroupRecord } from '@/records/groups';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getListState, getNestedListState } from '@/store/listState';
import type { RootState } from '@/store/state';
import { Filter } from '@/ui/filters/Filter';
import type { FetchRequest } from '@/ui/lists/listUtils';

import {
  courseCategoriesRequested,
  coursesAuthorRequested,
  requestCourses,
  requestCoursesByCategory,
  requestGroupCourses,
  requestProfileCourses,
} from '../data/listActions';
import {
  getCoursesAuthorListState,
  getCoursesBegunSince,
  getCoursesCategoriesListState,
  getCoursesDetails,
  getCoursesSubFilters,
} from '../data/selectors';
import { CoursesListPure } from './CoursesListPure';

type ListProps = ListScreenProps & { filter: string };

const noIds = List<number>();
/**
 * One constant instead of a new [] each time: a fresh array would differ by reference on every
 * render, and fetchRequest, which depends on courseIds, would be rebuilt with it.
 */
const noCourses: readonly Id[] = [];

const lookOfFilter = {
  filterType: 'courses',
  disableInlineFilter: true,
  hideFilterModalOnSelectionChange: true,
  keepSubFilterHighlightedOnSelection: true,
  dismissKeyboardOnFilterModalOpen: true,
  disableCardModalBG: true,
  bottomSheetCallbackEnabled: true,
} as const;

/** Categories and authors, each asked for once. */
function useChoices() {
  const dispatch = useAppDispatch();
  const categories = useAppSelector(getCoursesCategoriesListState);
  const authors = useAppSelector(getCoursesAuthorListState);
  // Returns a function rather than dispatching during render, so the list can choose the moment.
  return () => {
    // Either data at hand or a state other than 'idle' holds the request back, so calling this
    // again during a load sends nothing more. Categories and authors are tested apart, so one can
    // be fetched while the other is already there.
    if (categories.data.length === 0 && categories.loadingState === 'idle')
      dispatch(courseCategoriesRequested());
    if (authors.data.length === 0 && authors.loadingState === 'idle') dispatch(coursesAuthorRequested());
  };
}

function useFilterProps(kinds: readonly string[]) {
  const dispatch = useAppDispatch();
  const all = useAppSelector(getCoursesSubFilters);
  const { loading, errorMessage } = useAppSelector(getCoursesDetails);
  const category = useAppSelector(getCoursesCategoriesListState);
  const author = useAppSelector(getCoursesAuthorListState);
  // Memoised, so the object stays the same until one of the two list states changes.
  const filterListPropsMap = useMemo(() => ({ category, author }), [category, author]);
  // Only categories have an entry for loading more; authors have none.
  const loadMoreMap = useMemo(
    () => ({ category: (isRefresh: boolean) => void dispatch(courseCategoriesRequested(isRefresh)) }),
    [dispatch],
  );
  // Counts all subfilters, not just those in kinds. During loading, fewer than 2 means still
  // waiting. Afterwards, 0 is an error even without a message. With exactly 1, filterLoading is
  // true during the load, and filterError is false after it unless there is a message.
  const filterCount = Object.keys(all).length;
  return {
    ...lookOfFilter,
    filters: ['all'],
    subfilters: Object.fromEntries(Object.entries(all).filter(([kind]) => kinds.includes(kind))),
    filterLoading: loading && filterCount < 2,
    filterError: !loading && (Boolean(errorMessage) || filterCount === 0),
    filterCount,
    filterListPropsMap,
    loadMoreMap,
  };
}

function AllCourses(props: ListProps) {
  const dispatch = useAppDispatch();
  const data = useAppSelector(({ mplms }) => mplms.courses.all.ids);
  const getters = useListGetters(props.filter, ({ mplms }) => getListState(mplms, 'courses'));
  // The filter and search term arrive as arguments with each call, so the function needs
  // rebuilding only if dispatch changes.
  const fetchRequest = useCallback<FetchRequest>(
    (filter, subfilters, refresh, term) => dispatch(requestCourses(filter, subfilters, refresh, term)),
    [dispatch],
  );
  return (
    <CoursesListPure
      {...props}
      {...getters}
      data={data}
      fetchRequest={fetchRequest}
      fetchChoices={useChoices()}
    />
  );
}

const everyKind = ['category', 'author'];

/** All courses of the site, to search and to narrow down. */
export const CoursesScreen = (props: ListScreenProps) => (
  <Filter
    {...props}
    {...useFilterProps(everyKind)}
    screenTitle="group:filterCourses"
    showSearch
    defaultRenderer={AllCourses}
  />
);

function CategoryCourses(props: ListProps & { categoryId: Id }) {
  const { filter, categoryId } = props;
  const dispatch = useAppDispatch();
  // The ids are kept by category with text as keys, hence String(). A category without an entry
  // gives the empty list.
  const data = useAppSelector(({ mplms }) => mplms.coursesByCategory.all.ids.get(String(categoryId), noIds));
  const getters = useListGetters(filter, ({ mplms }) =>
    getNestedListState(mplms, 'coursesByCategory', categoryId),
  );
  // categoryId has to be among the dependencies, or the list would go on asking for the category
  // it was first rendered with.
  const fetchRequest = useCallback<FetchRequest>(
    (of, subfilters, refresh, term) =>
      dispatch(requestCoursesByCategory(of, subfilters, refresh, term, categoryId)),
    [dispatch, categoryId],
  );
  return (
    <CoursesListPure
      {...props}
      {...getters}
      data={data}
      fetchRequest={fetchRequest}
      fetchChoices={useChoices()}
    />
  );
}

/**
 * The category is already fixed by the route, which leaves only authors to narrow down by.
 */
const onlyAuthors = ['author'];

interface CategoryScreenProps extends ListScreenProps {
  route: ListScreenProps['route'] & { params: { title?: string; categoryId: Id } };
}

export function CoursesByCategoryScreen(props: CategoryScreenProps) {
  // The title may take up half the window: 195 of a width of 390.
  const windowWidth = useWindowWidth();
  const { title = '', categoryId } = props.route.params;
  return (
    <Filter
      {...props}
      {...useFilterProps(onlyAuthors)}
      categoryId={categoryId}
      screenTitle={title}
      headerTitleStyle={{ maxWidth: windowWidth / 2 }}
      showSearch
      defaultRenderer={CategoryCourses}
    />
  );
}

/**
 * Describes where one kind of owned list lives. The three must belong together: slice gives the
 * state of loading, idsOf the ids to show, and request fills both. Mixed up, a list would show one
 * slice's ids with another's progress.
 */
interface OwnedList {
  slice: 'groupCourses' | 'profileCourses';
  /**
   * undefined means nothing is kept for this owner yet, and the list falls back to noIds.
   */
  idsOf(state: RootState, owner: string): List<number> | undefined;
  request: typeof requestGroupCourses | typeof requestProfileCourses;
}

/** Courses of a group or a member, whose record names them. */
const createOwnedList = ({ slice, idsOf, request }: OwnedList) =>
  function OwnedCourses(props: ListProps & { owner: Id; courseIds: readonly Id[] }) {
    const { filter, owner, courseIds } = props;
    const dispatch = useAppDispatch();
    const data = useAppSelector(state => idsOf(state, String(owner))) ?? noIds;
    const getters = useListGetters(filter, ({ mplms }) => getListState(mplms, slice));
    // request takes no subfilters, so they are dropped here, and hideFilters below goes with that.
    // courseIds is a dependency because the request sends along the ids known at that moment.
    const fetchRequest = useCallback<FetchRequest>(
      (of, _subfilters, refresh, term) => dispatch(request(owner, courseIds, of, refresh, term)),
      [dispatch, owner, courseIds],
    );
    return (
      <CoursesListPure
        {...props}
        {...getters}
        data={data}
        wantedIds={courseIds}
        fetchRequest={fetchRequest}
        hideFilters
      />
    );
  };

/**
 * Both lists are created once, outside any component. Created during a render, each would be a new
 * component type every time, and React would unmount the list and lose its state.
 */
const GroupList = createOwnedList({
  slice: 'groupCourses',
  idsOf: ({ mplms }, group) => mplms.groupCourses.all.ids.get(group),
  request: requestGroupCourses,
});
const ProfileList = createOwnedList({
  slice: 'profileCourses',
  // 'my-courses' is also the one filter that ProfileCourses offers; the two names have to stay the
  // same.
  idsOf: ({ mplms }, member) => mplms.profileCourses['my-courses'].ids.get(member),
  request: requestProfileCourses,
});

interface GroupScreenProps extends ListScreenProps {
  route: ListScreenProps['route'] & { params?: { group?: Pick<GroupRecord, 'id'> } };
}

export function GroupCourses(props: GroupScreenProps) {
  const group = props.route.params?.group?.id ?? '';
  // The route needs to carry only the group's id; its courses are read from the cached groups.
  // Until the group is there, noCourses is used, and fetchRequest is rebuilt when the real ids
  // arrive.
  const courseIds = useAppSelector(state => getGroupsMap(state).get(String(group))?.course_ids) ?? noCourses;
  return (
    <Filter
      {...props}
      {...lookOfFilter}
      owner={group}
      courseIds={courseIds}
      screenTitle="group:filterCourses"
      showSearch
      filters={['all']}
      defaultRenderer={GroupList}
    />
  );
}

/** What the signed-in member studies: a tab of the profile, and a screen of its own in the menu. */
export function ProfileCourses(props: ListScreenProps) {
  const member = useAppSelector(state => state.user.userObject);
  const named = member?.course_ids ?? noCourses;
  const begun = useAppSelector(getCoursesBegunSince);
  // Courses named in the member's record come first, then those begun since: [3, 8] and [12] give
  // [3, 8, 12]. useMemo keeps the array the same between renders, which fetchRequest relies on.
  const courseIds = useMemo(() => [...named, ...begun], [named, begun]);
  // Any route whose name contains 'MyLibrary' gets the library's title. Nothing else differs
  // between the two places.
  const isLibrary = props.route.name.includes('MyLibrary');
  return (
    <Filter
      {...props}
      {...lookOfFilter}
      owner={String(member?.id ?? '')}
      courseIds={courseIds}
      screenTitle={isLibrary ? 'library:screenTitle' : 'profile:filterCourses'}
      showSearch
      filters={['my-courses']}
      defaultRenderer={ProfileList}
    />
  );
}
