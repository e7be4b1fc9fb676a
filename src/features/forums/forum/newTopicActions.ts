import type { ForumRecord, SubForumRecord, TopicRecord } from '@/api/records/forums';
import { make, type PayloadsOf } from '@/store/creators';

import type { SentAttachments } from '../writing/attached';
import type * as creators from './newTopicActions';

/** What the composer sends. */
export interface WrittenTopic extends SentAttachments {
  id: number; // 0: a new one
  action: string; // "edit", or anything else
  title: string;
  content: string;
  forumId: number;
  topicStatus?: string;
  topicType: 'stick' | 'unstick';
  subscribe: boolean;
  topic_tags: string;
}

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

/** What a forum screen shows: a forum, or an entry of another forum's list that isn't loaded yet. */
type ShownForum = { forumId: number; forum?: ForumRecord; subForum?: SubForumRecord };

/** For customers' forum screens: a subforum alone is loaded by it. The app's own screen asks for its forum. */
export const singleForumStarted = (shown: ShownForum) => make('SINGLE_FORUM_STARTED', shown);
export const singleForumStopped = (shown: ShownForum) => make('SINGLE_FORUM_STOPPED', shown);
export const singleForumUnmount = (shown: ShownForum) => make('SINGLE_FORUM_UNMOUNT', shown);

export const newTopic = (args: WrittenTopic) => make('NEW_TOPIC_REQUESTED', { args });
export const newTopicLoading = () => make('NEW_TOPIC_IN_PROGRESS', {});
export const newTopicSuccess = (topic: TopicRecord, args: WrittenTopic) =>
  make('NEW_TOPIC_SUCCESS', { topic, args });
export const newTopicFailure = (errorCode = 'default') => make('NEW_TOPIC_FAILURE', { errorCode });
export const newTopicStart = () => make('NEW_TOPIC_START', {});
export const newTopicExit = () => make('NEW_TOPIC_EXIT', {});
