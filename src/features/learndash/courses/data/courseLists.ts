/*
 * Keeps the ids that make up the lists of courses and course categories, with separate lists for
 * each filter. Course records aren't held here, only their ids; category records are, in a cache
 * beside their lists. Two factories build the reducers: one for plain lists and one for lists that
 * belong to an owner such as a category, a member or a group. The answer to a category request
 * feeds several places at once: the category ids, the category cache and the first course ids of
 * each category.
 */
import { List, Map } from 'immutable';

import {
  createOwnerGroups as createOwnerList,
  type OwnerGroups as OwnerList,
} from '@/kits/groups/ownerLists';
import { withPage } from '@/kits/lists/idLists';
import type { CourseCategoryRecord } from '@/records/learndash';
import { type AnyAction, isAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import { createListReducers } from '@/store/listReducers';
import type { FilterListState } from '@/store/listState';
import { withResetStateWithSettings } from '@/store/reducerHelpers';

/**
 * The order counts: listOf in the selectors falls back to the first entry for a name that it
 * doesn't know.
 */
export const courseFilters = ['all', 'my-courses'] as const;
export type CourseFilter = (typeof courseFilters)[number];

interface IdList extends FilterListState {
  ids: List<number>;
}
type CoursesState = Readonly<Record<CourseFilter, IdList>>;
interface CourseCategoriesState extends CoursesState {
  cache: Map<string, CourseCategoryRecord>;
}

/**
 * The slices are optional, so whoever reads them has to cope with one that isn't there.
 */
declare module '@/store/state' {
  interface RootState {
    courses?: CoursesState;
    courseCategories?: CourseCategoriesState;
    coursesByCategory?: Readonly<Record<CourseFilter, OwnerList>>;
    profileCourses?: { 'my-courses': OwnerList };
    groupCourses?: { all: OwnerList };
  }
}

/**
 * The action types are put together from name, so COURSES_REQUEST listens for
 * COURSES_REQUEST_SUCCESS and so on. The actions have to keep to these endings.
 */
const createList = (filter: CourseFilter, name: 'COURSES_REQUEST' | 'COURSE_CATEGORIES_REQUEST') =>
  combineSlices<IdList>({
    ids(ids = List(), action) {
      // Both filters share the same action types; without the second test a page of "my-courses"
      // would also end up in "all".
      if (action.type !== `${name}_SUCCESS` || action.filter !== filter) return ids;
      // A type built at run time can't narrow the action, hence the cast. Category answers carry
      // courseCategoriesNormalized and course answers carry response.
      const { response, courseCategoriesNormalized, refresh } = action as {
        response?: { result: number[] };
        courseCategoriesNormalized?: { result: number[] };
        refresh?: boolean;
      };
      return withPage(ids, (courseCategoriesNormalized ?? response)?.result ?? [], refresh);
    },
    ...createListReducers(filter, [name], [`${name}_LOADING`], [`${name}_SUCCESS`], [`${name}_FAILURE`]),
  });

export const courses = withResetStateWithSettings(
  combineSlices<CoursesState>({
    all: createList('all', 'COURSES_REQUEST'),
    'my-courses': createList('my-courses', 'COURSES_REQUEST'),
  }),
);

export const courseCategories = combineSlices<CourseCategoriesState>({
  // Records of the same id are replaced and the others stay, so categories from earlier pages and
  // from the other filter remain available.
  cache: (cache = Map(), action) =>
    isAction(action, 'COURSE_CATEGORIES_REQUEST_SUCCESS')
      ? cache.merge(action.courseCategoriesNormalized.entities.courseCategories ?? {})
      : cache,
  all: createList('all', 'COURSE_CATEGORIES_REQUEST'),
  'my-courses': createList('my-courses', 'COURSE_CATEGORIES_REQUEST'),
});

/**
 * The owner is the name of the action field that tells whose list is meant.
 */
const createOwned = (filter: CourseFilter, owner: string, name: string) =>
  createOwnerList(filter, {
    owner,
    request: name,
    loading: `${name}_LOADING`,
    success: `${name}_SUCCESS`,
    failure: `${name}_FAILURE`,
  });

/**
 * Kept apart so that the reducer below can run it first and then add to its result.
 */
const allByCategory = createOwned('all', 'categoryId', 'COURSES_BY_CATEGORY_REQUEST');

export const coursesByCategory = combineSlices<Readonly<Record<CourseFilter, OwnerList>>>({
  /** The list of categories comes with the first courses of each. */
  all(state, action: AnyAction) {
    const next = allByCategory(state, action);
    if (!isAction(action, 'COURSE_CATEGORIES_REQUEST_SUCCESS')) return next;
    const records = Object.values(action.courseCategoriesNormalized.entities.courseCategories ?? {});
    // A category 4 with courses 11 and 12 becomes the entry "4" with the list 11, 12. The merge
    // puts it in place of the list that category 4 had; categories that the answer doesn't name
    // keep theirs.
    const first = Object.fromEntries(records.map(({ id, courses: ids }) => [id, List(ids)]));
    return { ...next, ids: next.ids.merge(first) };
  },
  'my-courses': createOwned('my-courses', 'categoryId', 'COURSES_BY_CATEGORY_REQUEST'),
});

export const profileCourses = combineSlices<{ 'my-courses': OwnerList }>({
  'my-courses': createOwned('my-courses', 'userId', 'PROFILE_COURSES_REQUEST'),
});

export const groupCourses = combineSlices<{ all: OwnerList }>({
  all: createOwned('all', 'groupId', 'GROUP_COURSES_REQUEST'),
});
