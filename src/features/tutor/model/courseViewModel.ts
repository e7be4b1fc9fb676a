/*
 * Turns a course as the site sends it into a flat record with defaults, so that readers needn't
 * check nested fields. Each record object is converted once and its view model remembered, which
 * means that the same record yields the same object again. This relies on records being replaced
 * rather than changed in place: a changed one would still be answered with its old view model.
 */
import { fromPhp } from '@/common/records';
import type { PhpObject } from '@/records/common';
import type { TutorCourseRecord, TutorList } from '@/records/tutor';

import type { CachedCourse } from '../data/coursesCache';

/** A record counts as the list of its values, in the order of its numbers. */
const toList = (value: TutorList | null | undefined): readonly string[] => Object.values(value ?? []);

/**
 * Shared by all courses without progress of their own, so it must not be written to.
 */
const noNumbers = { completed_percent: 0, completed_count: 0, total_count: 0 };
const noRatings = { rating_count: 0, rating_sum: 0, rating_avg: '0' as number | string };

/**
 * The defaults use `??`, so a false, 0 or empty text from the site is kept. Unknown flags of
 * access, enrolment and completion count as false, but a course is public unless told otherwise.
 * `level` and `fx_access` have no default and may be undefined.
 */
function create(course: CachedCourse & { id: number }) {
  const info = fromPhp(course.additional_info);
  return {
    isTutorCourse: true as const,
    id: String(course.id),
    link: course.link ?? '',
    date: course.date_gmt ?? '',
    modifiedDate: course.modified_gmt ?? '',
    title: course.title?.rendered ?? '',
    validity: course.course_validity ?? '',
    isPublic: course.is_public ?? true,
    isWhishted: course.is_wishlisted ?? false,
    isPurchasable: course.purchasable ?? false,
    isCourseFull: course.course_full ?? false,
    featuredUrl: fromPhp(course.featured_media).large ?? '',
    hasCourseAccess: course.has_course_access ?? false,
    hasAccess: course.has_content_access ?? false,
    hasCertificate: course.has_course_certificate ?? false,
    completed: course.completed ?? false,
    hasEnrolled: course.has_enrolled ?? false,
    author: {
      id: course.author_data?.id ?? '',
      name: course.author_data?.name ?? '',
      avatarUrl: course.author_data?.avatar ?? '',
    },
    progression: course.progression ?? noNumbers,
    ratings: course.ratings ?? noRatings,
    price: fromPhp(course.price as PhpObject<object>),
    tabs: fromPhp(course.tabs) as Readonly<Record<string, { title?: string } | undefined>>,
    buttons: fromPhp(course.buttons),
    level: course.level,
    duration: fromPhp(course.duration),
    tags: course._embedded?.tags?.[0] ?? [],
    categories: course._embedded?.categories?.[0] ?? [],
    instructors: course.instructors ?? [],
    totalEnrolled: course.total_enrolled ?? 0,
    content: course.content?.rendered ?? '',
    certificateUrl: course.certificate_url ?? '',
    video: info.video ?? undefined,
    material: toList(info.material),
    benefits: toList(info.benefits),
    enrolledData: fromPhp(course.enrolled).enrolled_data ?? {},
    canReview: course.ratings_settings?.can_review ?? false,
    requirements: toList(info.requirements),
    target_audience: toList(info.target_audience),
    _embedded: course._embedded ?? {},
    prerequisites: course.course_prerequisite ?? [],
    fx_access: course.fx_access,
  };
}

/**
 * Derived from `create`, so a field added there is part of the type at once.
 */
export type TutorCourseViewModel = ReturnType<typeof create>;

/**
 * Weak keys: an entry doesn't keep its record in memory once nothing else holds it.
 */
const made = new WeakMap<object, TutorCourseViewModel>();

/** Without a course, or without its id, there is nothing to show: an empty record. */
export function tutorCourseToWidgetItemVM(
  course: CachedCourse | TutorCourseRecord | null | undefined,
): TutorCourseViewModel | Partial<TutorCourseViewModel> {
  // An id of 0 counts as none, too. The empty record is made anew at each call and isn't
  // remembered.
  if (!course?.id) return {};
  const known = made.get(course);
  if (known) return known;
  // The check above has made sure of the id, which is all that the cast adds.
  const viewModel = create(course as CachedCourse & { id: number });
  made.set(course, viewModel);
  return viewModel;
}
