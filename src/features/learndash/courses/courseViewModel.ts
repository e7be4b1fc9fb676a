/*
 * Turns a course record of the site into the flat object that the course views draw.
 * `courseToViewModel` builds it with `createCourse` and passes it, with the record, the options
 * and the navigation, through `courseViewModelFilter`, whose result is what callers get. Several
 * missing values get a default, but others go through as they are and can be undefined.
 */
import { fromPhp } from '@/common/records';
import { titleTrim } from '@/common/text';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { CourseRecord } from '@/records/learndash';

import { isOpenCourse } from './data/courseTree';

export interface CourseOptions {
  bigCoverImage?: boolean;
  isLearndashDateVisible?: boolean;
  onClick?(course: CourseRecord): void;
}

/**
 * Only a literal `true` counts; with any other value `isOpenCourse` decides.
 */
export const canUserEnroll = (course: CourseRecord): boolean =>
  course.can_enroll === true || isOpenCourse(course);

const prerequisiteCodes = [
  'learndash_json_course_prerequities', // the plugin's own spelling
  'learndash_json_course_points_access',
];

/** What the site says is missing before the member can join. */
export function getIncompletePrerequisiteMessage({ error_message: reason }: CourseRecord): string | null {
  // The message counts only with one of the two codes above. Any other error gives null here,
  // though `createCourse` still passes it on under `error`.
  const { code = '', message = null } = fromPhp(reason);
  return prerequisiteCodes.includes(code) ? message : null;
}

function createCourse(course: CourseRecord, options: CourseOptions) {
  const { bigCoverImage, isLearndashDateVisible, onClick } = options;
  const size = bigCoverImage ? 'large' : 'small';
  // Anything but an array counts as no lessons. Three lessons of which two are completed give a
  // count of 3 and 2 completed.
  const sections = Array.isArray(course.lessons) ? course.lessons : [];
  const { message = null, code = null } = fromPhp(course.error_message);
  // Also stands in for a missing last activity in `modifiedDate`, which can therefore be an empty
  // string; null means that dates are not to be shown.
  const date = course.date_gmt ?? '';
  return {
    isFullObject: Boolean(course._embedded),
    canEnroll: canUserEnroll(course),
    incompletePrerequisiteMessage: getIncompletePrerequisiteMessage(course),
    id: course.id,
    featuredUrl: fromPhp(course.featured_media)[size] || '',
    coverUrl: fromPhp(course.cover_media)[size] || '',
    title: titleTrim(course.title?.rendered),
    progression: Number(course.progression) || 0,
    date,
    lessonsCount: sections.length,
    lessonsCompleted: sections.filter(({ completed }) => completed).length,
    // The handler gets the whole record, not this view model.
    onClick: () => onClick?.(course),
    isClosed: course.is_closed ?? false,
    hasAccess: course.has_course_access ?? false,
    hasContentAccess: course.has_content_access ?? false,
    hideContentTable: course.hide_content_table ?? false,
    paidCourse: course.purchasable,
    purchasable: course.purchasable,
    completed: course.completed,
    link: course.link,
    offlineDisabled: course.offline_disabled,
    videoUrl: course.video,
    fx_access: course.fx_access,
    price: course.price?.rendered ?? null,
    error: { message, code },
    authorId: course.author,
    author: course._embedded?.members?.[0],
    modifiedDate: isLearndashDateVisible ? course.last_activity_time || date : null,
    showStart: course.show_start,
    certificate: fromPhp(course.certificate),
    members: course.members,
    enrolledMembers: course.enrolled_members,
    courseStatus: Array.isArray(course.course_status) ? undefined : course.course_status,
  };
}

/**
 * Derived from the builder, so a field added there is part of the type at once.
 */
export type CourseViewModel = ReturnType<typeof createCourse>;

/** What rows, cards and the screen of a course draw. A customer's code has the last word. */
export const courseToViewModel = (
  course: CourseRecord,
  options: CourseOptions = {},
  navigation?: object,
): CourseViewModel =>
  getExternalCodeSetup().coursesHooksApi.courseViewModelFilter(
    createCourse(course, options),
    course,
    options,
    navigation,
  );
