import { normalize } from 'normalizr';

import type { ReplyRecord, TopicRecord } from '@/api/records/forums';
import type { Query } from '@/hooks/define';
import { make, type PayloadsOf } from '@/store/creators';
import { replies, topics } from '@/store/schemas';

import type { NormalizedTopics } from '../lists/topicActions';
import type { NormalizedReplies } from '../topic/singleTopicActions';
import type * as creators from './profileForumActions';

type Id = number | string;

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

const asked = (
  filter: string,
  subfilters: Query | null | undefined,
  refresh: boolean | undefined,
  searchTerm: string | undefined,
  userId: Id,
) => ({ filter, subfilters, refresh, searchTerm, userId });

/** What a page brought besides its records. */
interface Page {
  filter: string;
  page: number;
  isLastPage: boolean;
  refresh: boolean | undefined;
  count: number;
  userId: Id;
  searchTerm: string | undefined;
}

export const profileTopicsRequested = (...of: Parameters<typeof asked>) =>
  make('PROFILE_TOPICS_REQUEST', asked(...of));
export const profileTopicsLoading = (filter: string, refresh: boolean | undefined, userId: Id) =>
  make('PROFILE_TOPICS_REQUEST_LOADING', { filter, refresh, userId });
export const profileTopicsSuccess = (records: readonly TopicRecord[], page: Page) =>
  make('PROFILE_TOPICS_REQUEST_SUCCESS', {
    response: normalize(records, topics) as NormalizedTopics,
    ...page,
  });
export const profileTopicsFail = (error: string, filter: string, userId: Id) =>
  make('PROFILE_TOPICS_REQUEST_FAILURE', { error, filter, userId });

export const profileRepliesRequested = (...of: Parameters<typeof asked>) =>
  make('PROFILE_REPLIES_REQUEST', asked(...of));
export const profileRepliesLoading = (filter: string, refresh: boolean | undefined, userId: Id) =>
  make('PROFILE_REPLIES_REQUEST_LOADING', { filter, refresh, userId });
export const profileRepliesSuccess = (records: readonly ReplyRecord[], page: Page) =>
  make('PROFILE_REPLIES_REQUEST_SUCCESS', {
    response: normalize(records, replies) as NormalizedReplies,
    ...page,
  });
export const profileRepliesFail = (error: string, filter: string, userId: Id) =>
  make('PROFILE_REPLIES_REQUEST_FAILURE', { error, filter, userId });
