import { normalize } from 'normalizr';

import type { TopicRecord } from '@/api/records/forums';
import type { Query } from '@/hooks/define';
import { make, type PayloadsOf } from '@/store/creators';
import { topics } from '@/store/schemas';

import type * as creators from './tagTopicActions';
import type { NormalizedTopics } from './topicActions';

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const tagTopicsRequested = (
  filter: string,
  subfilters: Query | null | undefined,
  refresh: boolean | undefined,
  searchTerm: string | undefined,
  tagId: string,
) => make('TAG_TOPICS_REQUEST', { filter, subfilters, refresh, searchTerm, tagId });
export const tagTopicsLoading = (filter: string, refresh: boolean | undefined, tagId: string) =>
  make('TAG_TOPICS_REQUEST_LOADING', { filter, refresh, tagId });
export const tagTopicsSuccess = (
  records: readonly TopicRecord[],
  filter: string,
  page: number,
  isLastPage: boolean,
  refresh: boolean | undefined,
  count: number,
  tagId: string,
  searchTerm?: string,
) =>
  make('TAG_TOPICS_REQUEST_SUCCESS', {
    response: normalize(records, topics) as NormalizedTopics,
    filter,
    page,
    isLastPage,
    refresh,
    count,
    tagId,
    searchTerm,
  });
export const tagTopicsFail = (error: string, filter: string, tagId: string) =>
  make('TAG_TOPICS_REQUEST_FAILURE', { error, filter, tagId });
