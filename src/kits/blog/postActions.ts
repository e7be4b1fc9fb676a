/*
 * Builds the actions for loading and searching posts and for fetching archives, categories, single
 * posts and related posts. Each load has a request, a loading, a success and a failure creator,
 * typed in the store through ActionPayloads. Post lists are normalized before they enter the
 * store, while categories, archives and a single post travel as plain records. Failures here carry
 * their message as error, not as errorMessage like the bookmark actions.
 */
import { normalize, type NormalizedSchema } from 'normalizr';

import type { Id } from '@/common/records';
import type { Query } from '@/hooks/define';
import type { ArchiveRecord, CategoryRecord, PostRecord } from '@/records/blog';
import { make, type PayloadsOf } from '@/store/creators';
import { listedPage, type ListPage, type ListRequest } from '@/store/listActions';
import { blogs } from '@/store/schemas';

import type * as creators from './postActions';

export type NormalizedPosts = NormalizedSchema<{ post?: Record<string, PostRecord> }, number[]>;
/**
 * The id is enough: a post can be asked for before anything else of it is known.
 */
export type PostLike = Partial<PostRecord> & { id: number };

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

/**
 * Posts with the ids 12 and 9 give result [12, 9] and entities.post keyed by 12 and 9. The order
 * lives in result alone, for an object with such keys is walked in ascending order. No records
 * give no post key, so readers must allow for its absence. The compiler doesn't check the cast:
 * the blogs schema has to go on matching NormalizedPosts.
 */
export const normalizePosts = (records: readonly PostRecord[]) =>
  normalize(records, blogs) as NormalizedPosts;

/**
 * Only filter is required. The rest go by position, so an argument further back needs undefined
 * for those skipped before it.
 */
export const blogRequested = (
  filter: string,
  subfilters?: Query | null,
  refresh?: boolean,
  searchTerm?: string,
  userId?: Id,
  localSearchEnabled?: boolean,
  fetchFilters?: boolean,
  relatedPostId?: Id,
) =>
  make('BLOG_REQUEST', {
    filter,
    subfilters,
    refresh,
    searchTerm,
    userId,
    localSearchEnabled,
    fetchFilters,
    relatedPostId,
  });
export const blogRequestLoading = (filter: string, refresh?: boolean, userId?: Id, silent?: boolean) =>
  make('BLOG_REQUEST_LOADING', { filter, refresh, userId, silent });
/**
 * userId and relatedPostId are copied over from the request by hand, so that a reducer can tell
 * which list the answer belongs to.
 */
export const blogRequestSuccess = (
  request: ListRequest & { userId?: Id; relatedPostId?: Id },
  answer: ListPage<PostRecord>,
  excluded: boolean, // the posts that the phone has found by itself
) =>
  make('BLOG_REQUEST_SUCCESS', {
    ...listedPage(request, answer),
    response: normalizePosts(answer.records),
    userId: request.userId,
    excluded,
    relatedPostId: request.relatedPostId,
  });
export const blogRequestFail = (error: string, filter: string, userId?: Id) =>
  make('BLOG_REQUEST_FAILURE', { error, filter, userId });

export const blogSearchOpen = (data: readonly number[], relatedPostId?: Id) =>
  make('BLOG_SEARCH_OPENED', { data, relatedPostId });
export const blogSearchClose = (ids: readonly number[], filter: string, relatedPostId?: Id) =>
  make('BLOG_SEARCH_CLOSED', { ids, filter, relatedPostId });
export const blogSearchClear = (filter: string, relatedPostId?: Id) =>
  make('BLOG_SEARCH_CLEAR', { filter, relatedPostId });
export const blogLocalSearch = (searchedIds: readonly number[], filter: string, relatedPostId?: Id) =>
  make('BLOG_LOCAL_SEARCH', { searchedIds, filter, relatedPostId });

export const blogDetailsRequested = () => make('BLOG_DETAILS_REQUEST', {});
export const blogDetailsLoading = () => make('BLOG_DETAILS_REQUEST_LOADING', {});
export const blogDetailsSuccess = (
  blogCreationTimes: readonly ArchiveRecord[],
  blogCategories: readonly CategoryRecord[],
) => make('BLOG_DETAILS_REQUEST_SUCCESS', { blogCreationTimes, blogCategories });
export const blogDetailsFail = (error: string) => make('BLOG_DETAILS_REQUEST_FAILURE', { error });

export const blogCategoriesRequested = (refresh?: boolean) => make('BLOG_CATEGORIES_REQUEST', { refresh });
export const blogCategoriesLoading = () => make('BLOG_CATEGORIES_REQUEST_LOADING', {});
/**
 * The page number and the last-page flag are passed one by one, as no ListPage is unpacked here.
 */
export const blogCategoriesSuccess = (
  data: readonly CategoryRecord[],
  lastLoadedPage: number,
  isLastPage: boolean,
  refresh?: boolean,
) => make('BLOG_CATEGORIES_REQUEST_SUCCESS', { data, lastLoadedPage, isLastPage, refresh });
export const blogCategoriesFailure = (error: string) => make('BLOG_CATEGORIES_REQUEST_FAILURE', { error });

/**
 * The post goes along through request, loading and failure, so each can be matched by its id;
 * success brings the full record.
 */
export const postFetchRequested = (post: PostLike) => make('POST_FETCH_REQUEST', { post });
export const postFetchLoading = (post: PostLike) => make('POST_FETCH_LOADING', { post });
export const postFetchRequestSuccess = (post: PostRecord) => make('POST_FETCH_SUCCESS', { post });
export const postFetchFailure = (error: string, post: PostLike) =>
  make('POST_FETCH_FAILURE', { error, post });

export const blogSingleRelatedPostsRequested = (postId: number) =>
  make('BLOG_SINGLE_RELATED_POSTS_REQUEST', { postId });
export const blogSingleRelatedPostsLoading = () => make('BLOG_SINGLE_RELATED_POSTS_LOADING', {});
/**
 * The response has the same normalized shape as in blogRequestSuccess, with the ids in
 * response.result.
 */
export const blogSingleRelatedPostsSuccess = (posts: readonly PostRecord[], blogId: number) =>
  make('BLOG_SINGLE_RELATED_POSTS_SUCCESS', { response: normalizePosts(posts), blogId });
export const blogSingleRelatedPostsFailure = (error: string) =>
  make('BLOG_SINGLE_RELATED_POSTS_FAILURE', { error });
