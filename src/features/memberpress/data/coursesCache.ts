/*
 * Holds one record for each course and brings it up to date from lists, blocks, single loads and
 * purchases. An action's type picks its change from a table, and the change returns a new map.
 * Sources differ in rank: a single course lays its fields over the known ones, while a block gives
 * way to them.
 */
import { Map } from 'immutable';

import type { Id } from '@/common/records';
import type { MpCourseRecord } from '@/records/memberpress';
import type { ProductRecord } from '@/records/purchases';
import type { AnyAction } from '@/store/actions';
import { changedBy, type Changes } from '@/store/changes';
import { storeRecords, withResetStateWithSettings } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

import type { NormalizedCourses } from './listActions';

export type MpCoursesById = Map<string, MpCourseRecord>;

/** The latest copy of every course, by its id as text; all lists hold ids. */
export interface MpCoursesCache {
  byId: MpCoursesById;
}

type Change<A> = (byId: MpCoursesById, action: A) => MpCoursesById;

/**
 * The given fields win and the others stay. For a course that isn't known yet, spreading undefined
 * adds nothing, so the entry consists of the given fields alone.
 */
const overlay = (byId: MpCoursesById, id: Id, fields: Partial<MpCourseRecord>) =>
  byId.update(String(id), known => ({ ...(known as MpCourseRecord), ...fields }));

const store: Change<{ response: NormalizedCourses }> = (byId, { response }) =>
  storeRecords(byId, response.entities.courses);

/** A block tells less of a course than the lists do, and may be older: it only fills gaps. */
const storeOfBlock: Change<{ response: unknown; block?: { type?: string } }> = (
  byId,
  { response, block },
) => {
  // Block actions arrive for other kinds of blocks as well; those leave the map as it is.
  if (block?.type !== 'fxapp/mp-courses' || !Array.isArray(response)) return byId;
  const courses = response as MpCourseRecord[];
  return storeRecords(
    byId,
    Object.fromEntries(courses.map(course => [course.id, course])),
    (course, known) => ({ ...course, ...known }),
  );
};

interface Sold {
  itemObject?: { id: Id } | null;
  products: readonly ProductRecord[];
}
/**
 * The other embedded data of the course is kept, and just its products are replaced. They are
 * stored as a list within a list.
 */
const storeProducts: Change<Sold> = (byId, { itemObject, products }) => {
  // Products can be loaded without belonging to an item; then there is no course to update.
  if (!itemObject) return byId;
  const known = byId.get(String(itemObject.id))?._embedded;
  return overlay(byId, itemObject.id, { _embedded: { ...known, iap_products: [[...products]] } });
};

const changes: Changes<MpCoursesById> = {
  MP_LMS_COURSES_REQUEST_SUCCESS: store,
  MP_COURSES_BY_CATEGORY_SUCCESS: store,
  MP_LMS_GROUP_COURSES_REQUEST_SUCCESS: store,
  MP_LMS_PROFILE_COURSES_REQUEST_SUCCESS: store,
  MP_LMS_REFRESH_COURSES_CACHE: store,
  MP_LMS_FETCH_SINGLE_COURSE_SUCCESS: (byId, { id, course }) => overlay(byId, id, course),
  // Sets the mark at once, without loading the course again.
  MP_LMS_START_COURSE_SUCCESS: (byId, { id }) => overlay(byId, id, { has_course_started: true }),
  BLOCK_CONTENT_DATA_SUCCESS: storeOfBlock,
  GROUP_BLOCK_CONTENT_DATA_SUCCESS: storeOfBlock,
  IN_APP_PURCHASES_PRODUCT_LOADED: storeProducts,
};

export const coursesCache = withResetStateWithSettings(
  (state: MpCoursesCache = { byId: Map() }, action: AnyAction): MpCoursesCache => {
    const byId = changedBy(changes, state.byId, action);
    // An unchanged map gives back the same state object, so code that compares by reference sees
    // no change.
    return byId === state.byId ? state : { byId };
  },
);

export const getCoursesMap = ({ mplms }: RootState): MpCoursesById => mplms.coursesCache.byId;
