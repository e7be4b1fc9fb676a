import { t } from '@/config/languages/i18n';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

import { getCourseStatusTag } from '../courseStatusTag';
import type { LearnDashLabels } from '../labels';
import type { CardCourse } from './types';

/** How far the member is with a course, as the corner of its picture tells. */
export function useCourseTag(course: CardCourse, labels?: LearnDashLabels) {
  const { colors } = useTheme();
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  return getCourseStatusTag(course, colors, t, labels, isLoggedIn);
}

/** A course as readers hear it: pictures tell them nothing. */
export function useSpokenCourse(course: CardCourse, labels?: LearnDashLabels): string {
  const tag = useCourseTag(course, labels);
  return [course.title, tag?.text].filter(Boolean).join(', ');
}
