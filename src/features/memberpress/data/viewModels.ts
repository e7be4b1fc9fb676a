/*
 * Turns stored records of courses, lessons and assignments into flat objects for the screens, with
 * defaults for fields that are missing. baseOf fills what the three kinds share; each view model
 * spreads it first and then adds its own fields or overrides shared ones. The mappings are wrapped
 * in byRecord, and the exported types are derived from the functions, so a field changed in a
 * mapping changes its type as well.
 */
import { fromPhp, isEmptyObject } from '@/common/records';
import { device } from '@/platform/device';
import type { MpCourseRecord, MpLessonRecord } from '@/records/memberpress';
import { transformBlocks } from '@/store/viewModels/blocks';
import { byRecord } from '@/store/viewModels/byRecord';

import type { StoredAssignment } from './studyItems';

/**
 * The undefined only holds the first place, so that the member can come second.
 */
type ProfileOpener = (tab: undefined, member: { id: number }) => void;

/** What courses, lessons and assignments have in common. */
const baseOf = (kind: string, record: Partial<MpLessonRecord>) => ({
  id: record.id ?? '',
  title: record.title ?? '',
  content: record.content ?? '',
  contentNative: transformBlocks(`mp-${kind}-${record.id}`, record.content_native ?? []),
  excerpt: record.excerpt ?? '',
  status: record.status ?? '',
  date_gmt: record.date_gmt ?? '',
  completed: record.completed ?? false,
});

/**
 * Matches either kind of quote, and the g flag makes replace take out every occurrence. replace
 * starts from the beginning each time, so sharing the pattern carries nothing over between calls.
 */
const lazyLoading = /loading=['"]lazy['"]/g;
/**
 * Only this exact text counts: true, 1 and a missing value all give false.
 */
const isEnabled = (value: unknown) => value === 'enabled';

export const mpCourseToWidgetItemVM = byRecord(
  (course: Partial<MpCourseRecord>, onProfile?: ProfileOpener) => {
    const { author, locked, fxapp_products: products } = course;
    // Products are kept by operating system, so one that is on sale for another system doesn't
    // count on this device.
    const isOnSale = products?.[device.os]?.status ?? false;
    // An unlocked course with an id has access and can't be enrolled in. A locked one has no
    // access, and canEnroll follows isOnSale. Without an id there is no access, but canEnroll is
    // true. For progression, a score of '45%' gives 45, and a missing or unreadable one gives 0.
    return {
      ...baseOf('course', course),
      url: course.url ?? '',
      modified_gmt: course.modified_gmt ?? '',
      content: (course.content ?? '').replace(lazyLoading, ''),
      featuredUrl: course.thumbnail_url ?? '',
      certificateUrl: course.certificate_url ?? '',
      author: {
        id: author?.id ?? '',
        avatar: author?.avatar ?? '',
        name: author?.display_name ?? '',
        username: author?.username ?? '',
      },
      onAuthorClick() {
        // Without an author's id, or without onProfile, a click does nothing.
        if (author?.id) onProfile?.(undefined, { id: author.id });
      },
      resources: course.resources || undefined,
      tags: course.tags ?? [],
      categories: course.categories ?? [],
      hasCertificate: isEnabled(course.certificates_enable),
      hasAccess: course.id !== undefined && !locked,
      has_connected_groups: course.has_connected_groups ?? false,
      canEnroll: course.id === undefined || (locked ? isOnSale : false),
      fxIAPProduct: products ?? {},
      purchasable: isOnSale,
      paidCourse: products !== undefined,
      progression: Number((course.score ?? '').replace('%', '')) || 0,
      _embedded: course._embedded ?? {},
      isCourseStarted: course.has_course_started ?? false,
      showAnswers: isEnabled(course.show_answers),
      showResults: isEnabled(course.show_results),
      linearProgressionEnabled: isEnabled(course.require_previous),
      disabledLessontTitle: course.lesson_title === 'disabled',
    };
  },
);

export type MpCourseViewModel = ReturnType<typeof mpCourseToWidgetItemVM>;

/**
 * url has no default here and can be undefined, while courses and assignments give an empty text.
 */
export const mpLessonVM = byRecord((lesson: Partial<MpLessonRecord>) => ({
  ...baseOf('lesson', lesson),
  url: lesson.url,
  featuredMedia: lesson.thumbnail_url ?? '',
  author: lesson.author ?? '',
}));

/** The site sends an empty record where there is none. */
function handedIn(submission: StoredAssignment['submission']) {
  // An empty object would count as true in a condition. With undefined, a plain test of submission
  // tells whether anything was handed in.
  const record = fromPhp(submission);
  return isEmptyObject(record) ? undefined : record;
}

export const mpAssignmentVM = byRecord((assignment: Partial<StoredAssignment>) => {
  const submission = handedIn(assignment.submission);
  // work prefers the essay's text and falls back to the address. It uses || rather than ?? so that
  // an empty text falls through too.
  return {
    ...baseOf('assignment', assignment),
    url: assignment.url ?? '',
    section_id: assignment.section_id ?? '',
    lesson_order: assignment.lesson_order ?? '',
    type: assignment.type ?? '',
    file_type: assignment.file_type ?? [],
    points_possible: assignment.points_possible ?? '',
    allow_url: assignment.allow_url ?? '',
    essay_min_chars: assignment.essay_min_chars ?? '',
    essay_max_chars: assignment.essay_max_chars ?? '',
    allow_resubmission: assignment.allow_resubmission ?? '',
    thumbnail_url: assignment.thumbnail_url ?? '',
    assignment_url: submission?.assignment_url ?? '',
    score_summary: assignment.score_summary ?? '',
    score: assignment.score ?? '',
    submisstionId: submission?.id ?? '',
    submission,
    work: submission?.assignment_content || submission?.assignment_url || '',
    previousSubmission: handedIn(assignment.previousSubmission),
  };
});

export type MpAssignmentViewModel = ReturnType<typeof mpAssignmentVM>;
