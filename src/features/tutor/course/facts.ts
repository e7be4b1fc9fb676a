/*
 * Turns a course into the list of short facts shown with it, each with an icon and ready-made
 * texts. Site settings switch some of them on or off, while the enrolment, validity and
 * certificate facts depend on the course alone. The translator and the date formatter are passed
 * in, so the functions need no hooks.
 */
import type { Translate } from '@/common/text';
import type { TutorSettingsRecord } from '@/records/tutor';
import type { GlyphName } from '@/ui/icons/glyphs/names';

import { isTutorFeaturedEnabled, TUTOR_FEATURES } from '../data/tutorSelectors';
import type { TutorCourseViewModel } from '../model/courseViewModel';

export interface Fact {
  icon: GlyphName;
  title?: string;
  description?: string;
  isGood?: boolean; // in the colour of success
  hasHtml?: boolean;
}

function formatDuration({ hours, minutes }: TutorCourseViewModel['duration'], t: Translate): string {
  // Zero parts drop out: 2 hours and 0 minutes give the hours text alone. If both are zero the
  // result is empty, which hides the duration fact.
  const parts = [
    Number(hours) ? t('course:hours', { count: Number(hours) }) : '',
    Number(minutes) ? t('course:minutes', { count: Number(minutes) }) : '',
  ];
  return parts.filter(Boolean).join(' ');
}

/** What a course tells of itself below its picture, as far as the site wants it. */
export function courseFacts(
  course: TutorCourseViewModel,
  settings: TutorSettingsRecord,
  t: Translate,
  formatDay: (date: string) => string,
): Fact[] {
  const isOn = (name: keyof typeof TUTOR_FEATURES) => isTutorFeaturedEnabled(settings, TUTOR_FEATURES[name]);
  const duration = formatDuration(course.duration, t);
  const { post_date_gmt: joined } = course.enrolledData;
  // The order here is the order on the screen. A condition that fails leaves false in its place,
  // and the filter at the end removes it, so every entry must yield either a fact or exactly
  // false.
  const facts: (Fact | false)[] = [
    isOn('SHOW_COURSE_LEVEL') && Boolean(course.level) && { icon: 'signal-3', title: course.level },
    isOn('SHOW_COURSE_TOTAL_ENROLLED') && {
      icon: 'course',
      title: t('course:total_enrolled', { count: course.totalEnrolled }),
      description: t('course:enrolled'),
    },
    isOn('SHOW_COURSE_DURATION') &&
      duration !== '' && { icon: 'clock', title: duration, description: t('course:duration') },
    isOn('SHOW_COURSE_UPDATE_DATE') && {
      icon: 'sync',
      title: formatDay(course.modifiedDate),
      description: t('course:last_update'),
    },
    Boolean(joined) && {
      icon: 'shopping-cart',
      title: t('course:course_enroll_message'),
      description: formatDay(joined ?? ''),
      isGood: true,
    },
    course.validity !== '' && { icon: 'calendar', title: course.validity, hasHtml: true },
    course.hasCertificate && { icon: 'award', description: t('course:completion_certificate') },
  ];
  return facts.filter(fact => fact !== false);
}
