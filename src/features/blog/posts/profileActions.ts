import type { PostRecord } from '@/api/records/blog';
import type { Query } from '@/hooks/define';
import { make, type PayloadsOf } from '@/store/creators';

import { normalizePosts } from './postActions';
import type * as creators from './profileActions';

type Id = number | string;

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const profileBlogRequested = (
  filter: string,
  subfilters: Query | null | undefined,
  refresh: boolean | undefined,
  searchTerm: string | undefined,
  userId: Id,
) => make('PROFILE_BLOG_REQUEST', { filter, subfilters, refresh, searchTerm, userId });
export const profileBlogLoading = (filter: string, refresh: boolean | undefined, userId: Id) =>
  make('PROFILE_BLOG_REQUEST_LOADING', { filter, refresh, userId });
export const profileBlogSuccess = (
  posts: readonly PostRecord[],
  filter: string,
  page: number,
  isLastPage: boolean,
  refresh: boolean | undefined,
  count: number,
  userId: Id,
  searchTerm?: string,
) =>
  make('PROFILE_BLOG_REQUEST_SUCCESS', {
    response: normalizePosts(posts),
    filter,
    page,
    isLastPage,
    refresh,
    count,
    userId,
    searchTerm,
  });
export const profileBlogFail = (error: string, filter: string, userId: Id) =>
  make('PROFILE_BLOG_REQUEST_FAILURE', { error, filter, userId });
