import type { TopicRecord } from '@/records/forums';
import { make, type PayloadsOf } from '@/store/creators';

import type { SentAttachments } from '../writing/attached';
import type * as creators from './newTopicActions';

/** What the composer sends: a new discussion whole, of another what has been changed. */
export interface WrittenTopic extends SentAttachments {
  id: number; // 0: a new one
  action: string; // "edit", or anything else
  title?: string;
  content?: string;
  forumId?: number;
  topicStatus?: string;
  topicType?: 'stick' | 'unstick';
  subscribe?: boolean;
  topic_tags?: string;
  tagsBefore?: string; // as the author of a change found them: what others have tagged since stays, too
}

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const newTopic = (args: WrittenTopic) => make('NEW_TOPIC_REQUESTED', { args });
export const newTopicLoading = () => make('NEW_TOPIC_IN_PROGRESS', {});
export const newTopicSuccess = (topic: TopicRecord, args: WrittenTopic) =>
  make('NEW_TOPIC_SUCCESS', { topic, args });
export const newTopicFailure = (errorCode = 'default') => make('NEW_TOPIC_FAILURE', { errorCode });
export const newTopicStart = () => make('NEW_TOPIC_START', {});
export const newTopicStopped = () => make('NEW_TOPIC_LOADING_STOPPED', {});
export const newTopicExit = () => make('NEW_TOPIC_EXIT', {});
