/*
 * Reads the course state for the screens: filter choices, curriculum, connected groups and the
 * state of lessons and assignments. Plain selectors return parts of the store or a shared
 * fallback, while those that build new arrays or objects go through createSelector, so that
 * unchanged input gives the same result. Courses begun since the start are found by comparing the
 * course cache with the ids in the user's record.
 */
import { createSelector } from 'reselect';

import type { Id } from '@/common/records';
import { decodeHtmlEntities } from '@/common/text';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import { isUserAdmin } from '@/kits/groups/rights';
import type { CategoryRecord } from '@/records/blog';
import type { GroupRecord } from '@/records/groups';
import type { MpAuthorRecord, MpSectionsRecord } from '@/records/memberpress';
import { entitiesFromCache } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';
import {
  removeEmptySubFilters,
  type SubFilterDefinitions,
  type SubFilterOption,
} from '@/ui/filters/subFilters';

import { getCoursesMap } from './coursesCache';
import { initialDetails, noChoices } from './filterDetails';
import { noAssignments, noLessons } from './studyItems';

/**
 * With the initial value as fallback, getCategories and getCourseAuthor can read subfilters
 * without checking that the details exist.
 */
export const getCoursesDetails = ({ mplms }: RootState) => mplms.courses.details ?? initialDetails;
export const getCoursesCategoriesListState = ({ mplms }: RootState) => mplms.categories ?? noChoices;
export const getCoursesAuthorListState = ({ mplms }: RootState) => mplms.author ?? noChoices;
export const getCategories = (state: RootState) => getCoursesDetails(state).subfilters.categories;
export const getCourseAuthor = (state: RootState) => getCoursesDetails(state).subfilters.author;

/**
 * Records that haven't come yet give no options at all, not even the two fixed ones, so
 * removeEmptySubFilters gets an empty list for that filter.
 */
function optionsOf<T extends CategoryRecord | MpAuthorRecord>(
  records: readonly T[] | undefined,
  translatedLabel: string,
  valueOf: (record: T) => SubFilterOption['value'],
): SubFilterOption[] {
  if (!Array.isArray(records)) return [];
  // The two fixed options have the same value, and isDefault tells them apart. A category named
  // 'Food &amp; Drink' with the slug 'food' follows as value 'food' and label 'Food & Drink'.
  return [
    { isDefault: true, value: '', translatedLabel },
    { isDefault: false, value: '', translatedLabel: 'common:all' },
    ...(records as readonly T[]).map(record => ({
      value: valueOf(record),
      label: decodeHtmlEntities(record.name),
    })),
  ];
}

/** By what the course lists can be narrowed: category, then author. */
export const getCoursesSubFilters = createSelector(
  [getCategories, getCourseAuthor],
  (categories, authors): SubFilterDefinitions =>
    removeEmptySubFilters({
      category: optionsOf(categories, 'subFilter:category', ({ slug }) => slug),
      author: optionsOf(authors, 'subFilter:author', ({ author_id: id }) => id),
    }),
);

/** The member's record is as old as the app's start: it lacks the courses that were begun since. */
export const getCoursesBegunSince = createSelector(
  [({ user }: RootState) => user.userObject?.course_ids, getCoursesMap],
  (named, courses) =>
    [...courses.values()].flatMap(({ id, has_course_started: isBegun }) =>
      isBegun && !named?.includes(id) ? [id] : [],
    ),
);

/**
 * One shared array instead of a new [] on each call: an unknown course then gives the same
 * reference every time, and a component that compares by reference doesn't render again.
 */
const noSections: MpSectionsRecord['sections'] = [];

export const getCourseTree = ({ mplms }: RootState, courseId: Id) =>
  mplms.singleCourse.courseTree[String(courseId)]?.sections ?? noSections;

/**
 * Shared for the same reason, here for a course whose groups haven't been loaded.
 */
const noGroups: readonly GroupRecord[] = [];

/** The known groups that are connected to a course. */
export const getGroups = createSelector(
  [({ mplms }: RootState, courseId: Id) => mplms.groups.data.get(String(courseId))?.list, getGroupsMap],
  (ids, groups) => (ids ? entitiesFromCache(ids, groups) : noGroups),
);

/** Administrators go everywhere in a course, whatever is locked. */
export const mayOpenAll = ({ user }: RootState) => isUserAdmin(user.userObject);

export const getSingleLessonState = ({ mplms }: RootState) => mplms.singleLesson ?? noLessons;
export const getSingleAssignmentState = ({ mplms }: RootState) => mplms.singleAssignment ?? noAssignments;
