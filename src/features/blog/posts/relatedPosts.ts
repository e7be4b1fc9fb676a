import { Map } from 'immutable';

import type { Id } from '@/common/records';
import { getBlogCache } from '@/kits/blog/blogCache';
import { keptBy } from '@/kits/lists/keptBy';
import type { PostRecord } from '@/records/blog';
import { type AnyAction, isAction } from '@/store/actions';
import { entitiesFromCache } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

interface RelatedPosts {
  byBlogId: Map<number, readonly number[]>;
  loading: boolean;
  errorMessage: string | null;
}

declare module '@/store/state' {
  interface RootState {
    blogSingleRelatedPosts: RelatedPosts;
  }
}

const initial: RelatedPosts = { byBlogId: Map(), loading: false, errorMessage: null };

export function blogSingleRelatedPosts(state: RelatedPosts = initial, action: AnyAction): RelatedPosts {
  if (isAction(action, 'BLOG_SINGLE_RELATED_POSTS_LOADING'))
    return { ...state, loading: true, errorMessage: null };
  if (isAction(action, 'BLOG_SINGLE_RELATED_POSTS_SUCCESS')) {
    const byBlogId = state.byBlogId.set(action.blogId, action.response.result);
    return { ...state, byBlogId, loading: false };
  }
  if (isAction(action, 'BLOG_SINGLE_RELATED_POSTS_FAILURE'))
    return { ...state, loading: false, errorMessage: action.error };
  return isAction(action, 'LOGOUT_SUCCESS') ? initial : state;
}

const nothing: readonly number[] = [];
const noPosts: PostRecord[] = [];
const related = keptBy(entitiesFromCache<PostRecord>);

export function getBlogSingleRelatedPosts(state: RootState, postId: Id | undefined) {
  if (!Number(postId)) return noPosts;
  const ids = state.blogSingleRelatedPosts.byBlogId.get(Number(postId)) ?? nothing;
  return related(String(postId), ids, getBlogCache(state));
}
