/*
 * Builds the actions that ask for, report and clear the discussions related to the open one. Their
 * payload types are derived from these same functions, so a changed creator also changes what a
 * reducer may read.
 */
import type { TopicRecord } from '@/records/forums';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './relatedTopicActions';

// The discussions beside the open one: for customers' screens, the app's own shows none.

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

/**
 * The id is enough, so a caller needn't hold the whole record.
 */
export const relatedTopicsRequested = (currentTopic: Pick<TopicRecord, 'id'>) =>
  make('RELATED_TOPICS_REQUESTED', { currentTopic });
export const relatedTopicsLoading = () => make('RELATED_TOPICS_LOADING', {});
export const relatedTopicsLoadingSuccess = (relatedTopics: readonly TopicRecord[]) =>
  make('RELATED_TOPICS_LOADING_SUCCESS', { relatedTopics });
export const relatedTopicsLoadingFailure = (errorCode = 'default') =>
  make('RELATED_TOPICS_LOADING_FAILURE', { errorCode });
export const relatedTopicsClear = () => make('RELATED_TOPICS_CLEAR', {});
