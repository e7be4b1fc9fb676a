/*
 * Keeps one copy of each blog post by id and updates it from the actions of lists, blocks, single
 * posts, comments and bookmarks. The table changes names the function for each action type;
 * blogCache runs it through changedBy and makes a new state only when the map is a different one.
 * Functions that don't apply to an action must therefore return the map they were given.
 */
import { Map } from 'immutable';

import { parseIntSafe, type Id } from '@/common/records';
import type { WidgetLoaded } from '@/kits/blocks/data/pageActions';
import type { PostRecord } from '@/records/blog';
import type { AnyAction } from '@/store/actions';
import { changedBy, type Changes } from '@/store/changes';
import { storeRecords } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

import type { NormalizedPosts, PostLike } from './postActions';

/**
 * Keys are strings: ids are put through String before a lookup, as a number would miss its post.
 */
export type PostsById = Map<string, PostRecord>;

/** The latest copy of every post; all lists hold ids. */
interface BlogCacheState {
  byId: PostsById;
}

/**
 * Adds the slice to the shared RootState type from here, so getBlogCache can read it with its
 * type.
 */
declare module '@/store/state' {
  interface RootState {
    blogCache: BlogCacheState;
  }
}

export const blogItemType = 'post';

type Change<A> = (byId: PostsById, action: A) => PostsById;

/**
 * Replaces some fields in a copy of the post. For a post that isn't stored it returns the same
 * map, so nothing is created from a comment or a bookmark alone.
 */
const change = (byId: PostsById, id: Id | undefined, fields: (post: PostRecord) => Partial<PostRecord>) => {
  const post = byId.get(String(id));
  return post ? byId.set(String(id), { ...post, ...fields(post) }) : byId;
};

/**
 * The count is kept as text, so it is parsed, changed and written back: '3' and 1 give '4'. It
 * stops at zero, so '0' and -1 stay '0'.
 */
const recount = (byId: PostsById, id: Id | undefined, difference: number) =>
  change(byId, id, ({ comments_count: count }) => ({
    comments_count: String(Math.max(0, parseIntSafe(count) + difference)),
  }));

const store: Change<{ response: NormalizedPosts }> = (byId, { response }) =>
  storeRecords(byId, response.entities.post);

/** Blocks come as the site has them. What the phone knows of a bookmark, above all of a guest's, stays. */
const storeOfBlock: Change<WidgetLoaded> = (byId, { block, response }) =>
  block.type === 'fxapp/posts'
    ? byId.mergeWith(
        (before, post) => ({ ...post, app_bookmark: before.app_bookmark ?? post.app_bookmark }),
        (response as NormalizedPosts).entities.post ?? {},
      )
    : byId;

/**
 * The saved items of other kinds come with the same action and leave the posts alone.
 */
const storeOfBookmarks: Change<{ response: NormalizedPosts; filter: string }> = (byId, action) =>
  action.filter === blogItemType ? store(byId, action) : byId;

/**
 * Replaces the stored copy whole, bookmark included, unlike the merge for blocks. It serves the
 * request as well as the answer, so the post that the request carries is there before the site
 * replies.
 */
const storeOne: Change<{ post: PostLike }> = (byId, { post }) => byId.set(String(post.id), post);

/** A request turns the mark at once, its failure turns it back. */
const toggleBookmark: Change<{ itemsType: string; item_id: Id }> = (byId, { itemsType, item_id }) =>
  itemsType === blogItemType
    ? change(byId, item_id, ({ app_bookmark: mark }) => ({
        app_bookmark: { ...mark, is_bookmarked: !mark?.is_bookmarked },
      }))
    : byId;

/**
 * A bookmark's request and its failure share one function, since turning twice restores the mark:
 * false, true, false.
 */
const changes: Changes<PostsById> = {
  BLOG_REQUEST_SUCCESS: store,
  BLOG_SINGLE_RELATED_POSTS_SUCCESS: store,
  PROFILE_BLOG_REQUEST_SUCCESS: store,
  BLOCK_CONTENT_DATA_SUCCESS: storeOfBlock,
  GROUP_BLOCK_CONTENT_DATA_SUCCESS: storeOfBlock,
  BOOKMARKED_ITEMS_SUCCESS: storeOfBookmarks,
  POST_FETCH_REQUEST: storeOne,
  POST_FETCH_SUCCESS: storeOne,
  // Takes the count from the post embedded in the answer instead of adding one. Without that post
  // the id is undefined, no stored post is found and the map stays as it was.
  BLOG_COMMENT_SUCCESS: (byId, { comment }) => {
    const post = comment._embedded?.up?.[0];
    return change(byId, post?.id, () => ({ comments_count: String(post?.comments_count) }));
  },
  // WordPress keeps the answers to it, and counts them.
  ['BLOG_COMMENT_DELETE_SUCCESS']: (byId, { comment }) => recount(byId, comment.post, -1),
  // An activity's reply that belongs to no stored post changes nothing.
  ACTIVITY_REPLY_SUCCESS: (byId, { blogId }) => recount(byId, blogId, 1),
  ACTIVITY_DELETE_SUCCESS: (byId, { blogId }) => recount(byId, blogId, -1),
  BOOKMARK_NEW_REQUESTED: toggleBookmark,
  BOOKMARK_DELETE_REQUESTED: toggleBookmark,
  BOOKMARK_NEW_FAILURE: toggleBookmark,
  BOOKMARK_DELETE_FAILURE: toggleBookmark,
};

export const blogCache = (state: BlogCacheState = { byId: Map() }, action: AnyAction): BlogCacheState => {
  const byId = changedBy(changes, state.byId, action);
  // Returning the old state object when no post changed keeps selectors from seeing a difference.
  return byId === state.byId ? state : { ...state, byId };
};

export const getBlogCache = ({ blogCache: { byId } }: RootState): PostsById => byId;
