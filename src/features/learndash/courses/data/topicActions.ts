/*
 * Builds the actions for loading a topic, completing it and marking its video as watched. Loading
 * and completion each have a request, a loading, a success and a failure action, and the reducers
 * for the single topic and the single lesson take their data from these payloads. The import of
 * this module by itself is for types alone and is gone at run time.
 */
import type { Id } from '@/common/records';
import type { LearnTopicRecord } from '@/records/learndash';
import { make, type PayloadsOf } from '@/store/creators';

import type { Completion, CourseReference } from './courseActions';
import type * as creators from './topicActions';

/**
 * Just the id is required; the title may be a plain text and the lesson a bare id.
 */
export type TopicReference = Partial<Omit<LearnTopicRecord, 'id' | 'title' | 'lesson'>> & {
  id: Id;
  title?: LearnTopicRecord['title'] | string;
  lesson?: Id;
};

/**
 * Payload types follow from the creators, so changing a creator's payload changes what reducers
 * see.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const requestSingleTopic = (topic: TopicReference, courseId?: Id) =>
  make('SINGLE_TOPIC_LOAD_REQUEST', { topic, courseId });
export const singleTopicLoading = (id: Id) => make('SINGLE_TOPIC_LOAD_LOADING', { id });
/**
 * Without a next topic the key is left out of the payload altogether.
 */
export const singleTopicSuccess = (topic: LearnTopicRecord, nextTopic?: LearnTopicRecord) =>
  make('SINGLE_TOPIC_LOAD_SUCCESS', { topic, ...(nextTopic && { nextTopic }) });
export const singleTopicFailure = (errorCode: string, id: Id) =>
  make('SINGLE_TOPIC_LOAD_FAILURE', { errorCode, id });

export const topicCompleteRequested = (action: Completion, id: Id, lessonId: Id, courseId: Id) =>
  make('SINGLE_TOPIC_COMPLETE_REQUEST', { action, id, lessonId, courseId });
export const topicCompleteLoading = (id: Id, lessonId: Id, courseId: Id) =>
  make('SINGLE_TOPIC_COMPLETE_LOADING', { id, lessonId, courseId });
export const topicCompleteSuccess = (
  topic: LearnTopicRecord,
  course: CourseReference,
  nextTopic?: LearnTopicRecord,
) => make('SINGLE_TOPIC_COMPLETE_SUCCESS', { topic, course, ...(nextTopic && { nextTopic }) });
/**
 * Carries no id: the single topic reducer clears `completing` whichever topic it was.
 */
export const topicCompleteFailure = (errorCode: string, message: string) =>
  make('SINGLE_TOPIC_COMPLETE_FAILURE', { errorCode, message });
export const topicVideoWatched = (id: Id) => make('TOPIC_VIDEO_WATCHED', { id });
