import { List, Map } from 'immutable';

import type { Id } from '@/common/records';
import { getBlogCache } from '@/kits/blog/blogCache';
import { withPage } from '@/kits/lists/idLists';
import { keptBy } from '@/kits/lists/keptBy';
import type { PostRecord } from '@/records/blog';
import { type AnyAction, isAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import type { NestedListState } from '@/store/listState';
import { createNestedListReducers } from '@/store/nestedListReducers';
import { entitiesFromCache } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

export const filters = ['published', 'review', 'bookmarks', 'draft'] as const;
type ProfileFilter = (typeof filters)[number];

interface MemberPosts extends NestedListState {
  ids: Map<string, List<number>>;
}
type ProfileBlogState = Readonly<Record<ProfileFilter, MemberPosts>>;

declare module '@/store/state' {
  interface RootState {
    profileBlog: ProfileBlogState;
  }
}

const noIds = List<number>();

const createList = (filter: ProfileFilter) =>
  combineSlices<MemberPosts>({
    ids: (ids = Map<string, List<number>>(), action: AnyAction) =>
      isAction(action, 'PROFILE_BLOG_REQUEST_SUCCESS') && action.filter === filter
        ? ids.update(String(action.userId), noIds, list =>
            withPage(list, action.response.result, action.refresh),
          )
        : ids,
    ...createNestedListReducers(
      filter,
      ({ userId }) => userId as Id,
      ['PROFILE_BLOG_REQUEST'],
      ['PROFILE_BLOG_REQUEST_LOADING'],
      ['PROFILE_BLOG_REQUEST_SUCCESS'],
      ['PROFILE_BLOG_REQUEST_FAILURE'],
    ),
  });

export const profileBlog = combineSlices<ProfileBlogState>({
  published: createList('published'),
  review: createList('review'),
  bookmarks: createList('bookmarks'),
  draft: createList('draft'),
});

const postsOf = keptBy(entitiesFromCache<PostRecord>);

export function getProfileBlogs(state: RootState, filter: string, userId: Id) {
  const list = filters.find(name => name === filter) ?? filters[0];
  const ids = state.profileBlog[list].ids.get(String(userId), noIds);
  return postsOf(`${list} ${userId}`, ids, getBlogCache(state));
}
