/*
 * Keeps what is known of each course in one map, whichever request brought it: lists, page blocks,
 * a single course, its resources or its wishlist mark. `change` picks the update for an action,
 * and the reducer around it makes a new state only if the map has changed. The helpers differ in
 * which side wins when a course is already known.
 */
import { Map } from 'immutable';

import type { Id } from '@/common/records';
import type { TutorCourseRecord, TutorFile } from '@/records/tutor';
import { type AnyAction, isAction } from '@/store/actions';
import { storeRecords, withResetStateWithSettings } from '@/store/reducerHelpers';

import type { NormalizedTutorCourses } from './courseActions';

/** Some courses are known by a few fields only. */
export type CachedCourse = Partial<TutorCourseRecord> & {
  resources?: { loading: boolean; data?: readonly TutorFile[]; error?: string };
};
export type CoursesById = Map<string, CachedCourse>;

export interface CoursesCacheState {
  byId: CoursesById;
}

/**
 * Sent fields win, and known fields that weren't sent survive. A course with loaded `resources`
 * keeps them when a list brings its title anew.
 */
const withAll = (byId: CoursesById, { entities }: NormalizedTutorCourses) =>
  storeRecords(byId, entities.courses, (sent, known) => ({ ...known, ...sent }));

/** The blocks of a page may be older than what lists and screens have loaded: they only fill gaps. */
const withMissing = (byId: CoursesById, { entities }: NormalizedTutorCourses) =>
  storeRecords(byId, entities.courses, (sent, known) => ({ ...sent, ...known }));

/**
 * A course not known yet starts as an empty record, so an entry may hold nothing but its
 * resources. The merge is shallow: a handler that returns `resources` replaces that object whole
 * and must copy what should stay.
 */
const withOne = (byId: CoursesById, id: Id, fields: (known: CachedCourse) => CachedCourse) =>
  byId.update(String(id), {}, known => ({ ...known, ...fields(known) }));

function change(byId: CoursesById, action: AnyAction): CoursesById {
  if (
    isAction(
      action,
      'TUTOR_COURSES_REQUEST_SUCCESS',
      'TUTOR_COURSES_BY_TAG_SUCCESS',
      'TUTOR_COURSES_BY_CATEGORY_SUCCESS',
    )
  )
    return withAll(byId, action.response);
  if (isAction(action, 'BLOCK_CONTENT_DATA_SUCCESS', 'GROUP_BLOCK_CONTENT_DATA_SUCCESS')) {
    const { block, response } = action;
    // Blocks of other types come with the same actions, and their answers have another shape. The
    // type must be checked before the response is read as courses.
    return block.type === 'fxapp/tutor-courses'
      ? withMissing(byId, response as NormalizedTutorCourses)
      : byId;
  }
  if (isAction(action, 'TUTOR_SINGLE_COURSE_SUCCESS')) return withOne(byId, action.id, () => action.course);
  if (isAction(action, 'TUTOR_COURSE_RESOURCES_LOADING'))
    return withOne(byId, action.id, ({ resources }) => ({ resources: { ...resources, loading: true } }));
  // Builds the object anew instead of spreading the old one, so the error of an earlier attempt
  // disappears. Loading and failure do spread it, which keeps files already loaded in view.
  if (isAction(action, 'TUTOR_COURSE_RESOURCES_SUCCESS'))
    return withOne(byId, action.id, () => ({ resources: { loading: false, data: action.response } }));
  if (isAction(action, 'TUTOR_COURSE_RESOURCES_FAILURE'))
    return withOne(byId, action.id, ({ resources }) => ({
      resources: { ...resources, loading: false, error: action.errorMessage },
    }));
  // A request turns the mark at once, its failure turns it back.
  if (isAction(action, 'TUTOR_COURSE_WISHLIST_REQUEST', 'TUTOR_COURSE_WISHLIST_FAILURE'))
    return withOne(byId, action.id, ({ is_wishlisted: wished }) => ({ is_wishlisted: !wished }));
  // Takes the value from the answer instead of turning the mark again. A course without the field
  // goes from undefined to true on the request, and this then sets what the site has.
  if (isAction(action, 'TUTOR_COURSE_WISHLIST_SUCCESS'))
    return withOne(byId, action.id, () => ({ is_wishlisted: action.wishListed }));
  return byId;
}

export const coursesCache = withResetStateWithSettings(
  (state: CoursesCacheState = { byId: Map() }, action: AnyAction): CoursesCacheState => {
    const byId = change(state.byId, action);
    // Actions that don't concern courses give back the same map. Returning the same state then
    // spares the readers a needless update.
    return byId === state.byId ? state : { ...state, byId };
  },
);
