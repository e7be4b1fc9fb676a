import { fromPhp, type Id, isSameId } from '@/common/records';
import type { LearnTopicRecord, LessonRecord } from '@/records/learndash';
import type { RootState } from '@/store/state';

type Watched = Pick<LessonRecord | LearnTopicRecord, 'settings'>;

/** The site reads in its own cookies what has been watched; their names come with each lesson. */
const watchedWith = (name: string) => `${name}=${JSON.stringify({ video_state: 'complete' })}`;
const watched = (name: string) => `${watchedWith(name)};`;

const videoKey = ({ settings }: Watched) => fromPhp(settings).video?.cookie_key;

/** Tells of the video of what holds a quiz. With a quiz the site takes it without an end mark. */
export function watchedCookieOf(holder: Watched): string | null {
  const key = videoKey(holder);
  return key ? watchedWith(key) : null;
}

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
  if (!topic || !isSameId(topic.id, topicId)) return '';
  const key = videoKey(topic);
  return key && (topic.completed || videoWatched?.has(String(topicId))) ? watched(key) : '';
}

export function getCourseAssociatedCookie(state: RootState, courseId: Id): string {
  const steps = state.singleCourse?.courseTree.get(String(courseId))?.prenext ?? [];
  const cookiesOf = (type: string, read: (state: RootState, id: Id) => string) =>
    steps.map(step => (step.type === type ? read(state, step.id) : '')).join('');
  return cookiesOf('lesson', getLessonAssociatedCookie) + cookiesOf('topic', getTopicAssociatedCookie);
}

const listedTopic = (state: RootState, topicId: Id, lessonId: Id) =>
  state.singleLesson?.topicsCache.get(String(lessonId))?.find(({ id }) => isSameId(id, topicId));

/** A name, not a cookie. The topic that is open speaks for all. */
export const getTopicDurationCookie = (state: RootState, topicId: Id, lessonId: Id): string | undefined =>
  fromPhp((state.singleLearnTopic?.topic ?? listedTopic(state, topicId, lessonId))?.duration).cookie_key;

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
  const { topic: held, videoWatched } = state.singleLearnTopic ?? {};
  // The one held may be another: a topic shows as its lesson listed it until it has come itself.
  const topic = isSameId(held?.id, topicId) ? held : listedTopic(state, topicId, lessonId);
  return completionCookie(
    videoWatched?.has(String(topicId)) && topic ? videoKey(topic) : undefined,
    fromPhp(topic?.duration).cookie_key,
  );
}

interface QuizHolders {
  courseId?: Id;
  lessonId?: Id;
  topicId?: Id;
}

/** Goes with the request for a quiz: the nearest holder that is known speaks for all, also with nothing to tell. */
export function getQuizAssociatedCookie(
  state: RootState,
  { courseId, lessonId, topicId }: QuizHolders,
): string {
  const topic = state.singleLearnTopic?.topic;
  const ofTopic = topicId && isSameId(topic?.id, topicId) && topic ? watchedCookieOf(topic) : null;
  if (ofTopic) return ofTopic;
  if (lessonId) return getLessonAssociatedCookie(state, lessonId);
  return courseId ? getCourseAssociatedCookie(state, courseId) : '';
}
