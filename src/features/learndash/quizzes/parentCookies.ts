import type { LearnTopicRecord, LessonRecord } from '@/api/records/learndash';
import { fromPhp, type Id } from '@/common/records';
import type { RootState } from '@/store/state';

import { getCourseAssociatedCookie, getLessonAssociatedCookie } from '../courses/data/watchedCookies';

/** Tells the site that the video of what holds the quiz has been watched. The site takes it without an end mark. */
export function watchedCookieOf({
  settings,
}: Pick<LessonRecord | LearnTopicRecord, 'settings'>): string | null {
  const key = fromPhp(settings).video?.cookie_key;
  return key ? `${key}=${JSON.stringify({ video_state: 'complete' })}` : null;
}

interface Place {
  courseId?: Id;
  lessonId?: Id;
  topicId?: Id;
}

/** The nearest holder that is known speaks for all, also when it has nothing to tell. */
export function loadCookieOf(state: RootState, { courseId, lessonId, topicId }: Place): string {
  const topic = state.singleLearnTopic?.topic;
  const ofTopic = topicId && String(topic?.id) === String(topicId) && topic ? watchedCookieOf(topic) : null;
  if (ofTopic) return ofTopic;
  if (lessonId) return getLessonAssociatedCookie(state, lessonId);
  return courseId ? getCourseAssociatedCookie(state, courseId) : '';
}
