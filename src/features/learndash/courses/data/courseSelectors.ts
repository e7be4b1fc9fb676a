/*
 * Reads courses and course categories from the store and works out by what they can be ordered.
 * Missing slices are answered with shared empty values, so callers needn't test for them. The
 * order choices don't come from the store: they are built on first use, through the hooks for
 * customers' code, and kept in module variables from then on.
 */
import { Map } from 'immutable';
import { createSelector } from 'reselect';

import type { Id } from '@/common/records';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { CourseCategoryRecord, CourseRecord } from '@/records/learndash';
import { entitiesFromCache } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';
import {
  mapDefaultSubFilters,
  removeEmptySubFilters,
  type SubFilterDefinitions,
} from '@/ui/filters/subFilters';

import { type CourseFilter, courseFilters } from './courseLists';

/**
 * Shared constants, because a new empty array or map at each call would look like a change to
 * createSelector and make it compute again.
 */
const noIds: readonly number[] = [];
const noCourses: Map<string, CourseRecord> = Map();
const noCategories: Map<string, CourseCategoryRecord> = Map();

/** Courses of LearnDash; `getCoursesMap` gives those of whichever course system the build has. */
export const getLearnDashCourses = (state: RootState) => state.coursesCache?.byId ?? noCourses;
/**
 * The cache is keyed by text, so 12 and "12" find the same course.
 */
export const getLearnDashCourse = (state: RootState, id: Id): CourseRecord | undefined =>
  getLearnDashCourses(state).get(String(id));

/**
 * An unknown filter gets the list "all" instead of an error.
 */
const listOf = (filter: string): CourseFilter =>
  courseFilters.find(name => name === filter) ?? courseFilters[0];

export const getCourseCategories = createSelector(
  [
    (state: RootState, filter: string) => state.courseCategories?.[listOf(filter)].ids ?? noIds,
    (state: RootState) => state.courseCategories?.cache ?? noCategories,
  ],
  entitiesFromCache,
);

export const filtersRequiredAuth: readonly string[] = ['my-courses'];
/**
 * Typed as unknown so that an option's value can be tested whatever its type.
 */
const subFiltersRequiredAuth: readonly unknown[] = ['my_progress'];

/** A customer's code may give other orders, or several such choices. Asked once. */
function readCourseChoices(): SubFilterDefinitions {
  const orders = getExternalCodeSetup().coursesHooksApi.subFiltersFilter(['title', 'recent', 'my_progress']);
  // Two shapes can come back from the hook. Plain names become one group called orderby; objects
  // become a group each, under their own key. As soon as there is one object, the plain names
  // beside it are left out.
  const groups = orders.filter(order => typeof order === 'object');
  if (groups.length === 0) return { orderby: mapDefaultSubFilters(orders as readonly string[], 'courses') };
  return Object.fromEntries(groups.map(({ key, values }) => [key, mapDefaultSubFilters(values, 'courses')]));
}

/**
 * Takes options out of the groups but leaves the groups, so one that held nothing but my_progress
 * stays with an empty list.
 */
const withoutMembersOnly = (choices: SubFilterDefinitions): SubFilterDefinitions =>
  Object.fromEntries(
    Object.entries(choices).map(([key, options]) => [
      key,
      options.filter(({ value }) => !subFiltersRequiredAuth.includes(value)),
    ]),
  );

/**
 * Held for as long as the module lives: a hook that is changed after the first read has no effect
 * on these.
 */
let courseChoices: Readonly<Record<'members' | 'guests', SubFilterDefinitions>> | undefined;
let categoryChoices: SubFilterDefinitions | undefined;

/** How courses can be ordered; by progress only for members. */
export function getCourseSubFilters(isLoggedIn = false): SubFilterDefinitions {
  // Both variants come from one reading, so the hook runs once for members and guests together,
  // and callers get the same object each time.
  if (!courseChoices) {
    const members = readCourseChoices();
    courseChoices = { members, guests: withoutMembersOnly(members) };
  }
  return isLoggedIn ? courseChoices.members : courseChoices.guests;
}

/**
 * Built at the first call; later calls return that same object.
 */
export const getCourseCategoriesSubFilters = (): SubFilterDefinitions =>
  (categoryChoices ??= removeEmptySubFilters({
    orderby: mapDefaultSubFilters(
      getExternalCodeSetup().coursesHooksApi.categoriesSubFiltersFilter(['title', 'date']),
      'courseCategories',
    ),
  }));
