/*
 * Reduces a course to what a purchase needs: its products and the fields that identify it.
 */
import type { Id } from '@/common/records';
import { FeatureManager } from '@/config/features';
import type { ProductRecord } from '@/records/purchases';

/** What buying reads of a course, whatever its system. */
export interface SoldCourse {
  readonly id: Id;
  readonly has_course_access?: unknown;
  readonly _embedded?: { readonly iap_products?: readonly (readonly ProductRecord[])[] };
}

/**
 * The order decides when several are enabled: MemberPress wins over Tutor LMS, and LearnDash is
 * what remains.
 */
export function courseIntegration(): string {
  if (FeatureManager.getIsMemberPressEnabled()) return 'memberpress';
  return FeatureManager.getIsTutorLMSEnabled() ? 'tutor-lms-course' : 'learndash-course';
}

export const embeddedProducts = (course: SoldCourse | null | undefined) =>
  course?._embedded?.iap_products?.[0];

/**
 * Without a course the id becomes an empty string, not "undefined".
 */
export const courseFields = (course: SoldCourse | null | undefined) => ({
  integrationType: courseIntegration(),
  itemId: String(course?.id ?? ''),
  itemObject: course,
  itemType: 'course' as const,
});
