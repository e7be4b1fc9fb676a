/*
 * Merges every course record that arrives into one map, so that lists need to hold ids only.
 * Answers differ in how complete they are, so each kind has its own way of merging: some replace
 * the cached record, some renew a few fields, some keep what they don't bring. A table ties action
 * types to these functions, and the reducer at the end applies it and wraps the resulting map.
 */
import { Map } from 'immutable';

import type { WidgetLoaded } from '@/kits/blocks/data/pageActions';
import type { CourseRecord } from '@/records/learndash';
import type { AnyAction } from '@/store/actions';
import { changedBy, type Changes } from '@/store/changes';
import { storeRecords, withResetStateWithSettings } from '@/store/reducerHelpers';

import type { CourseReference, NormalizedCourses } from './courseActions';

type ById = Map<string, CourseRecord>;

/** The latest copy of every course that the app has seen, by its id as text. */
interface CoursesCacheState {
  byId: ById;
}

declare module '@/store/state' {
  interface RootState {
    coursesCache?: CoursesCacheState;
  }
}

/**
 * Has to return the same map when nothing changes, because the reducer compares by identity.
 */
type Change<A> = (byId: ById, action: A) => ById;

/** Lists come without what only the screen of a course needs: that stays, or it would lose its button. */
const storeAll = (byId: ById, { entities }: NormalizedCourses): ById =>
  storeRecords(byId, entities.courses, (listed, cached) =>
    cached?._embedded ? { _embedded: cached._embedded, ...listed } : listed,
  );
/**
 * Takes the courses out of a list answer and leaves the merging to storeAll.
 */
const storePage: Change<{ response: NormalizedCourses }> = (byId, { response }) => storeAll(byId, response);

/** Widgets bring shorter records: they renew what they tell, above all how far the member is; the rest stays. */
const storeWidget: Change<WidgetLoaded> = (byId, { response, block }) =>
  block.type === 'fxapp/courses'
    ? storeRecords(byId, (response as NormalizedCourses).entities.courses, (record, cached) => ({
        ...cached,
        ...record,
      }))
    : byId;

/**
 * A course that isn't cached is left out: a record made of these few fields alone would pass for a
 * whole one.
 */
const updateCached = (byId: ById, id: unknown, fields: Partial<CourseRecord>): ById => {
  const cached = byId.get(String(id));
  return cached ? byId.set(String(id), { ...cached, ...fields }) : byId;
};

/**
 * Tests for undefined and not for a falsy value, so a progression of 0 is still written.
 */
const noteProgress: Change<{ course?: CourseReference }> = (byId, { course }) =>
  course?.progression === undefined
    ? byId
    : updateCached(byId, course.id, { progression: course.progression });

/**
 * The full record replaces the cached one, apart from the members. They come with an action of
 * their own, after the course, and would vanish at each reload until that arrived.
 */
const storeOne: Change<{ course: CourseRecord }> = (byId, { course }) =>
  byId.update(String(course.id), cached => ({
    ...course,
    ...(cached?.members && { members: cached.members }),
  }));

const changes: Changes<ById> = {
  COURSES_REQUEST_SUCCESS: storePage,
  PROFILE_COURSES_REQUEST_SUCCESS: storePage,
  GROUP_COURSES_REQUEST_SUCCESS: storePage,
  COURSES_BY_CATEGORY_REQUEST_SUCCESS: storePage,
  REFRESH_COURSES_CACHE: storePage,
  // This answer holds categories as well as courses; the courses are those loaded for the
  // previews.
  COURSE_CATEGORIES_REQUEST_SUCCESS: (byId, { coursesNormalized }) => storeAll(byId, coursesNormalized),
  BLOCK_CONTENT_DATA_SUCCESS: storeWidget,
  GROUP_BLOCK_CONTENT_DATA_SUCCESS: storeWidget,
  SINGLE_TOPIC_COMPLETE_SUCCESS: noteProgress,
  SINGLE_LESSON_LOAD_SUCCESS: noteProgress,
  // Copied, since the action's list is read-only and the record's isn't. Members of a course that
  // isn't cached are dropped.
  SINGLE_COURSE_MEMBERS_SUCCESS: (byId, { id, members }) => updateCached(byId, id, { members: [...members] }),
  SINGLE_COURSE_LOAD_SUCCESS: storeOne,
  SINGLE_COURSE_ENROLL_SUCCESS: storeOne,
};

const initialCache: CoursesCacheState = { byId: Map() };

function reduce(state = initialCache, action: AnyAction): CoursesCacheState {
  const byId = changedBy(changes, state.byId, action);
  // Keeps the same state object for actions that change nothing, so that selectors on it don't
  // compute again.
  return byId === state.byId ? state : { byId };
}

export const coursesCache = withResetStateWithSettings(reduce);
