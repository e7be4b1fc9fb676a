import type { LearnTopicRecord, LessonRecord } from '@/api/records/learndash';
import { fromPhp, type Id } from '@/common/records';
import type { RootState } from '@/store/state';

/** The site reads in its own cookies what has been watched; their names come with each lesson. */
const watched = (name: string) => `${name}=${JSON.stringify({ video_state: 'complete' })};`;

const videoKey = ({ settings }: Pick<LessonRecord | LearnTopicRecord, 'settings'>) =>
  fromPhp(settings).video?.cookie_key;

const lessonOf = (state: RootState, id: Id) => state.singleLesson?.cache.get(String(id));
const isWatched = (state: RootState, id: Id) => state.singleLesson?.videoWatched.has(String(id)) ?? false;

export function getLessonAssociatedCookie(state: RootState, lessonId: Id): string {
  const lesson = lessonOf(state, lessonId);
  const key = lesson && videoKey(lesson);
  return key && (lesson.completed || isWatched(state, lessonId)) ? watched(key) : '';
}

/** A name, not a cookie. */
export const getLessonDurationCookie = (state: RootState, lessonId: Id): string | undefined =>
  fromPhp(lessonOf(state, lessonId)?.duration).cookie_key;

/** Only of the topic that is open. */
export function getTopicAssociatedCookie(state: RootState, topicId: Id): string {
  const { topic, videoWatched } = state.singleLearnTopic ?? {};
  if (!topic || String(topic.id) !== String(topicId)) return '';
  const key = videoKey(topic);
  return key && (topic.completed || videoWatched?.has(String(topicId))) ? watched(key) : '';
}

export function getCourseAssociatedCookie(state: RootState, courseId: Id): string {
  const steps = state.singleCourse?.courseTree.get(String(courseId))?.prenext ?? [];
  const cookiesOf = (type: string, read: (state: RootState, id: Id) => string) =>
    steps.map(step => (step.type === type ? read(state, step.id) : '')).join('');
  return cookiesOf('lesson', getLessonAssociatedCookie) + cookiesOf('topic', getTopicAssociatedCookie);
}

/** A name, not a cookie. The topic that is open speaks for all. */
export function getTopicDurationCookie(state: RootState, topicId: Id, lessonId: Id): string | undefined {
  const topics = state.singleLesson?.topicsCache.get(String(lessonId));
  const topic = state.singleLearnTopic?.topic ?? topics?.find(({ id }) => String(id) === String(topicId));
  return fromPhp(topic?.duration).cookie_key;
}

const completionCookie = (watchedKey: string | false | undefined, duration: string | undefined) =>
  (watchedKey ? `${watched(watchedKey)} ` : '') + (duration ? `${duration}=0;` : '');

/** Goes with a completion: here only what was watched in the app counts. */
export function getLessonCompletionCookie(state: RootState, lessonId: Id): string {
  const lesson = lessonOf(state, lessonId);
  return completionCookie(
    isWatched(state, lessonId) && lesson && videoKey(lesson),
    getLessonDurationCookie(state, lessonId),
  );
}

export function getTopicCompletionCookie(state: RootState, topicId: Id, lessonId: Id): string {
  const { topic, videoWatched } = state.singleLearnTopic ?? {};
  return completionCookie(
    videoWatched?.has(String(topicId)) && topic ? videoKey(topic) : undefined,
    getTopicDurationCookie(state, topicId, lessonId),
  );
}
