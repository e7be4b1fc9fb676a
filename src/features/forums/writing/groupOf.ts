import type { ForumRecord, TopicRecord } from '@/records/forums';
import type { GroupRecord } from '@/records/groups';
import type { RootState } from '@/store/state';

import { getForumsMap } from '../lists/forumsCache';
import { getTopicsMap } from '../lists/topicCache';

interface Place {
  topic?: TopicRecord;
  forum?: ForumRecord;
}

/**
 * The group in whose forum somebody writes; it says what may be attached there. Sites embed one level deep: the forum
 * within a discussion, and a discussion within a post of the feed, come without theirs.
 */
export function groupOf(state: RootState, { topic, forum }: Place): GroupRecord | undefined {
  const forumId = topic?.forum_id ?? forum?.id;
  const topics = [topic, getTopicsMap(state).get(String(topic?.id))].filter(
    each => each?.forum_id === forumId, // moderators may have moved it
  );
  const forums = [forum, getForumsMap(state).get(String(forumId))].filter(each => each?.id === forumId);
  return [...topics, ...forums].map(each => each?._embedded?.group?.[0]).find(group => group !== undefined);
}
