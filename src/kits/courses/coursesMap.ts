import { Map } from 'immutable';

import type { Id } from '@/common/records';
import { FeatureManager } from '@/config/features';
import type { CourseRecord } from '@/records/learndash';
import type { MpCourseRecord } from '@/records/memberpress';
import type { TutorCourseRecord } from '@/records/tutor';
import type { RootState } from '@/store/state';

import type { CardCourse } from './cards/types';

export type AnyCourseRecord = CourseRecord | TutorCourseRecord | MpCourseRecord;
type CoursesMap = Map<string, AnyCourseRecord>;
type CourseSystem = 'learnDash' | 'tutor' | 'memberPress';
type Read = (state: RootState) => CoursesMap | undefined;

const systems: Partial<Record<CourseSystem, Read>> = {};
const noCourses: CoursesMap = Map();

/** Each course system hands over where its courses lie, by their ids as text. */
export const registerCoursesMap = (system: CourseSystem, read: Read) => {
  systems[system] = read;
};

function ownSystem(): CourseSystem {
  if (FeatureManager.getIsTutorLMSEnabled()) return 'tutor';
  return FeatureManager.getIsMemberPressEnabled() ? 'memberPress' : 'learnDash';
}

/** The courses that this build knows, whatever its course system. */
export const getCoursesMap = (state: RootState): CoursesMap => systems[ownSystem()]?.(state) ?? noCourses;

export const getCourseById = (state: RootState, id: Id): AnyCourseRecord | undefined =>
  getCoursesMap(state).get(String(id));

type ToCard = (course: never) => CardCourse;
const cards: Partial<Record<CourseSystem, ToCard>> = {};

/** Each course system tells what widgets draw of its courses. */
export const registerCourseCards = (system: CourseSystem, toCard: ToCard) => {
  cards[system] = toCard;
};

export const toCourseCard = (course: AnyCourseRecord): CardCourse | undefined =>
  cards[ownSystem()]?.(course as never);
