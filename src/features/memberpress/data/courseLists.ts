/*
 * Keeps which courses stand in which list, as ids in the order of the pages; the records
 * themselves go to `coursesCache`, which handles the same success actions. Each list joins a
 * reducer for its ids with ready-made reducers for the paging. The filter name ties them together:
 * an answer for another filter leaves the ids alone.
 */
import { List, Map } from 'immutable';

import type { Id } from '@/common/records';
import { withPage } from '@/kits/lists/idLists';
import { type AnyAction, isAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import { createListReducers } from '@/store/listReducers';
import type { FilterListState, NestedListState } from '@/store/listState';
import { createNestedListReducers } from '@/store/nestedListReducers';

import type { NormalizedCourses } from './listActions';

type Ids = List<number>;
type IdsByOwner = Map<string, Ids>;

/**
 * The one list without an owner, so its ids are a plain list.
 */
export interface CourseList extends FilterListState {
  ids: Ids;
}
/** Lists of several owners: each has its ids, all share where the paging stands. */
export interface OwnedCourses extends FilterListState {
  ids: IdsByOwner;
}
/**
 * Unlike `OwnedCourses`, the paging is nested too, told apart by `categoryId`.
 */
export interface CategoryCourses extends NestedListState {
  ids: IdsByOwner;
}

const noIds: Ids = List();
const noLists: IdsByOwner = Map();

/**
 * The fields of an `AnyAction` aren't typed here, so a missing `refresh` is made a plain false.
 */
const withAnswer = (ids: Ids, { response, refresh }: AnyAction) =>
  withPage(ids, (response as NormalizedCourses).result, refresh === true);

/**
 * Makes a reducer for ids kept by owner, where `owner` names the action's field that holds the
 * owner's id. Ids become text, so 12 and "12" reach the same list. An owner not seen before starts
 * from `noIds`, and the lists of the other owners stay untouched.
 */
const ownedIds =
  (filter: string, success: string, owner: 'id' | 'categoryId') =>
  (ids: IdsByOwner = noLists, action: AnyAction): IdsByOwner =>
    action.type === success && action.filter === filter
      ? ids.update(String(action[owner] as Id), noIds, list => withAnswer(list, action))
      : ids;

export const allCourses = combineSlices<CourseList>({
  ids: (ids = noIds, action) =>
    isAction(action, 'MP_LMS_COURSES_REQUEST_SUCCESS') && action.filter === 'all'
      ? withAnswer(ids, action)
      : ids,
  ...createListReducers(
    'all',
    ['MP_LMS_COURSES_REQUEST'],
    ['MP_LMS_COURSES_REQUEST_LOADING'],
    ['MP_LMS_COURSES_REQUEST_SUCCESS'],
    ['MP_LMS_COURSES_REQUEST_FAILURE'],
  ),
});

export const groupCourses = combineSlices<{ all: OwnedCourses }>({
  all: combineSlices<OwnedCourses>({
    ids: ownedIds('all', 'MP_LMS_GROUP_COURSES_REQUEST_SUCCESS', 'id'),
    ...createListReducers(
      'all',
      ['MP_LMS_GROUP_COURSES_REQUEST'],
      ['MP_LMS_GROUP_COURSES_REQUEST_LOADING'],
      ['MP_LMS_GROUP_COURSES_REQUEST_SUCCESS'],
      ['MP_LMS_GROUP_COURSES_REQUEST_FAILURE'],
    ),
  }),
});

/**
 * The filter stands here three times: as the key in the state, for the ids and for the paging.
 * They have to change together.
 */
export const profileCourses = combineSlices<{ 'my-courses': OwnedCourses }>({
  'my-courses': combineSlices<OwnedCourses>({
    ids: ownedIds('my-courses', 'MP_LMS_PROFILE_COURSES_REQUEST_SUCCESS', 'id'),
    ...createListReducers(
      'my-courses',
      ['MP_LMS_PROFILE_COURSES_REQUEST'],
      ['MP_LMS_PROFILE_COURSES_REQUEST_LOADING'],
      ['MP_LMS_PROFILE_COURSES_REQUEST_SUCCESS'],
      ['MP_LMS_PROFILE_COURSES_REQUEST_FAILURE'],
    ),
  }),
});

/**
 * The owner is the category here, so the ids and the paging both read `categoryId`; reading
 * different fields would page one category by another's progress.
 */
export const coursesByCategory = combineSlices<{ all: CategoryCourses }>({
  all: combineSlices<CategoryCourses>({
    ids: ownedIds('all', 'MP_COURSES_BY_CATEGORY_SUCCESS', 'categoryId'),
    ...createNestedListReducers(
      'all',
      ({ categoryId }) => categoryId as Id,
      ['MP_COURSES_BY_CATEGORY_REQUEST'],
      ['MP_COURSES_BY_CATEGORY_LOADING'],
      ['MP_COURSES_BY_CATEGORY_SUCCESS'],
      ['MP_COURSES_BY_CATEGORY_FAILURE'],
    ),
  }),
});
