/*
 * Reads the course state for the screens: settings, the courses of a list and the topics of one
 * course. Lists in the state hold ids, so a list selector joins its ids with the one map of cached
 * courses that the lists share. Each read goes through `getTutor`, which supplies an empty state
 * where the app has no `tutorLMS`. Joined lists and course trees are built by functions wrapped in
 * `keptBy`, under a name for the list or course, and the fallbacks are shared constants.
 */
import type { Id } from '@/common/records';
import { keptBy } from '@/kits/lists/keptBy';
import type { TutorContentItem, TutorSettingsRecord } from '@/records/tutor';
import { entitiesFromCache } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

import type { CourseTree } from './courseActions';
import type { CourseOrder } from './courseLists';
import type { CachedCourse } from './coursesCache';
import { getTutor } from './tutorSlice';

/** Settings that switch parts of the course screens; "on" means shown. */
export const TUTOR_FEATURES = {
  SHOW_ABOUT_COURSE: 'enable_course_about',
  SHOW_COURSE_LEVEL: 'enable_course_level',
  SHOW_COURSE_SHARE: 'enable_course_share',
  SHOW_COURSE_FILTER: 'course_archive_filter',
  SHOW_COURSE_RETAKE: 'course_retake_feature',
  SHOW_COURSE_SUMMARY: 'course_content_summary',
  SHOW_COURSE_MATERIAL: 'enable_course_material',
  SHOW_COURSE_DURATION: 'enable_course_duration',
  SHOW_COURSE_RATING: 'enable_course_review',
  SHOW_PROGESS_BAR: 'enable_course_progress_bar',
  SHOW_COURSE_BENEFITS: 'enable_course_benefits',
  SHOW_COURSE_DESCRIPTION: 'enable_course_description',
  SHOW_COURSE_UPDATE_DATE: 'enable_course_update_date',
  SHOW_COURSE_REQUIREMENTS: 'enable_course_requirements',
  SHOW_COURSE_INSTRUCTORS: 'display_course_instructors',
  SHOW_QUIZ_PREV_BUTTON: 'quiz_previous_button_enabled',
  COURSE_COMPLETION_STRICT_MODE: 'course_completion_process', // "strict"
  SHOW_COURSE_TOTAL_ENROLLED: 'enable_course_total_enrolled',
  SHOW_COURSE_TARGET_AUDIENCE: 'enable_course_target_audience',
  RESTRICT_AUTH_COURSE_VIEW: 'student_must_login_to_view_course',
} as const;

/**
 * A missing setting counts as off. Pass `expected` for a setting that is no switch:
 * `course_completion_process` can hold "strict", which is not equal to "on".
 */
export const isTutorFeaturedEnabled = (
  settings: TutorSettingsRecord,
  feature: string,
  expected?: string,
): boolean => settings[feature] === (expected || 'on');

export const getTutorSettings = (state: RootState): TutorSettingsRecord => getTutor(state).settings;

export const getCoursesMap = (state: RootState) => getTutor(state).coursesCache.byId;

/**
 * Takes the state first and the id later, so one read of the state can serve many ids. The id
 * becomes text to match the keys: 12 and "12" find the same course, and one outside the cache
 * gives `undefined`.
 */
export const getCourseById = (state: RootState) => (id: Id) => getCoursesMap(state).get(String(id));

const known = keptBy(entitiesFromCache<CachedCourse>);

/** The known courses of a list, in its order. */
export const getCourses = (state: RootState, order: CourseOrder) =>
  known(order, getTutor(state).courses[order].ids, getCoursesMap(state));

/**
 * One shared array, so that a term without a list gives the same value at each read; a new `[]`
 * would look like a change to whoever compares by reference.
 */
const noCourses: readonly CachedCourse[] = [];

export const getCoursesByTag = (state: RootState, filter: 'all', tagId: Id) => {
  const ids = getTutor(state).coursesByTag[filter].ids.get(String(tagId));
  // Tag 5 and category 5 are different lists, so the prefix keeps their names apart in `known`.
  return ids ? known(`tag ${tagId}`, ids, getCoursesMap(state)) : noCourses;
};

export const getCoursesByCategory = (state: RootState, filter: 'all', categoryId: Id) => {
  const ids = getTutor(state).coursesByCategory[filter].ids.get(String(categoryId));
  return ids ? known(`category ${categoryId}`, ids, getCoursesMap(state)) : noCourses;
};

export type CourseItem = TutorContentItem & { topicId: number };

/** A course's content: its topics, and all their items in one row. */
export interface NavigationTree {
  topics: readonly { id: number; title: string }[];
  prenext: readonly CourseItem[];
}

const noTopics: CourseTree = [];

export const getCourseTopics = (state: RootState, courseId: Id): CourseTree =>
  getTutor(state).singleCourse.courseTree[String(courseId)] ?? noTopics;

/**
 * Items are copied when they get the id of their topic, which leaves the stored ones untouched. If
 * topic 3 has items A and B and topic 4 has none, `topics` lists both topics, while `prenext` is A
 * and B, each with `topicId` 3.
 */
const toNavigationTree = (topics: CourseTree): NavigationTree => ({
  topics: topics.map(({ id, title }) => ({ id, title })),
  prenext: topics.flatMap(({ id: topicId, children }) =>
    ((children as typeof children | undefined) ?? []).map(item => ({ ...item, topicId })),
  ),
});

/**
 * The second parameter is a placeholder: a tree is built from the topics alone.
 */
const treeOf = keptBy((topics: CourseTree, _nothing: undefined) => toNavigationTree(topics));

export const getCourseTree = (courseId: Id, state: RootState): NavigationTree =>
  treeOf(String(courseId), getCourseTopics(state, courseId), undefined);
