/*
 * Makes the request, loading, success and failure actions for the topics of a tag, with `tagId` as
 * the owner of the list and `normalizeTopics` to prepare the loaded records.
 */
import type { Query } from '@/hooks/define';
import type { PayloadsOf } from '@/store/creators';
import { createListAnswers, ownedListRequestOf } from '@/store/listActions';

import type * as creators from './tagTopicActions';
import { normalizeTopics } from './topicActions';

/**
 * The payload types are derived from the creators below, so a new creator needs no entry here.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const tagTopicsRequested = ownedListRequestOf<Query | null>()('TAG_TOPICS_REQUEST', 'tagId');
export const {
  loading: tagTopicsLoading,
  success: tagTopicsSuccess,
  failure: tagTopicsFail,
} = createListAnswers(normalizeTopics, 'error')('TAG_TOPICS_REQUEST', 'tagId');
