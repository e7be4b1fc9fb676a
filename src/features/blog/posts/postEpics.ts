/*
 * Answers the blog's request actions with calls to the API and turns the results into loading,
 * success and failure actions. Fetched posts pass through withOwnBookmarks before they are
 * dispatched. The site's list takes an extra step: questionOf finds matches among the kept posts,
 * and loadBlog shows them at once and asks the server for the others. The page number comes from
 * the store when a request starts, so the reducers have to record an answer before the next page
 * is asked for.
 */
import { concat, defer, filter, forkJoin, from, map, of, switchMap } from 'rxjs';

import { errorToAction } from '@/common/errors';
import type { Id } from '@/common/records';
import * as actionsOf from '@/kits/blog/postActions';
import type { PostRecord } from '@/records/blog';
import type { ActionOf } from '@/store/actions';
import { asObservable, createEpic } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { listRequestFilter, nestedListRequestFilter } from '@/store/epicHelpers';
import { listPageOf } from '@/store/listActions';
import { getNestedNextPage, getNextPage, pageAfter } from '@/store/listState';
import { orFailure } from '@/store/orFailure';
import { newestOf, on } from '@/store/requests';
import { isBlogPostsBookmarkEnabled } from '@/store/site/settings';
import type { RootState } from '@/store/state';

import { readOwnBookmarks, withLocalBookmark } from '../bookmarks/localBookmarks';
import { slotOf } from './blogSlice';
import { getBlogCategoriesListState } from './categoryList';
import { getBlogParamFactory, isFound, mapBlogSubfilters, PERPAGE, withSearchContent } from './postQuery';
import { getBlogs, getBlogYears } from './postSelectors';
import { profileBlogFail, profileBlogLoading, profileBlogSuccess } from './profileActions';

/** Lays over the site's marks what the phone knows better. */
async function withOwnBookmarks(posts: readonly PostRecord[], state: RootState): Promise<PostRecord[]> {
  // With bookmarks turned off nothing is read, yet the posts still pass through withLocalBookmark.
  // A failed read rejects, which fails the whole request.
  const bookmarks = isBlogPostsBookmarkEnabled(state) ? await readOwnBookmarks(state) : {};
  return posts.map(post => withLocalBookmark(post, bookmarks, state.auth.isLoggedIn));
}

/** What is asked for, and which of the posts shown before belong to it: those show at once. */
function questionOf(action: ActionOf<'BLOG_REQUEST'>, state: RootState) {
  const { filter: list, refresh, searchTerm, userId, relatedPostId } = action;
  const subfilters = action.subfilters ?? {};
  const { categories, year } = subfilters as { categories?: Id; year?: unknown };
  const page = refresh ? 1 : getNextPage(state, 'blog')(list);
  // Built when called, inside the request, so an error thrown while building it reaches the
  // failure handling through defer.
  const query = () =>
    getBlogParamFactory({
      per_page: PERPAGE,
      page,
      author: userId,
      orderby: 'date',
      order: 'desc',
      ...(searchTerm && { search: searchTerm }),
      ...mapBlogSubfilters(subfilters, getBlogYears(state)?.[0]),
    });
  const isNarrowed = Boolean(action.localSearchEnabled || searchTerm || categories || year);
  // Matches are looked up in the backup, not in the shown ids, which may already be the results of
  // an earlier search. An empty match list is still a list: it clears the slot before the answer
  // comes. Undefined means that nothing is shown beforehand.
  const known =
    page === 1 && isNarrowed
      ? getBlogs(state, 'searchBackup', slotOf(relatedPostId))
          .filter(isFound({ searchTerm, categories, year }))
          .map(({ id }) => id)
      : undefined;
  return { page, query, known };
}

export const loadBlog: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(on('BLOG_REQUEST', action => listRequestFilter(() => store.getState(), 'blog', action))),
    newestOf(
      ({ filter: list }) => list,
      action => {
        const { filter: list, refresh, userId, relatedPostId } = action;
        const state = store.getState();
        const { page, query, known } = questionOf(action, state);
        // BLOG_LOCAL_SEARCH replaces the slot, so it has to come before the answer that is added
        // to it.
        const begin = known
          ? [
              actionsOf.blogLocalSearch(known, list, relatedPostId),
              actionsOf.blogRequestLoading(list, refresh, userId, true),
            ]
          : [actionsOf.blogRequestLoading(list, refresh, userId, false)];
        // Matches 9 and 7 are sent as exclude, so that the answer does not repeat them. With no
        // matches the parameter is left out.
        const request = () =>
          getApi(state.config)
            .getBlogsFull(known?.length ? { ...query(), exclude: known } : query())
            .then(async ({ data, headers }) => ({ headers, data: await withOwnBookmarks(data, state) }));
        // The failure is handled inside this stream, so a failed request ends this answer and not
        // the epic.
        const answer = defer(() => asObservable(request())).pipe(
          map(({ data, headers }) =>
            actionsOf.blogRequestSuccess(
              action,
              listPageOf({ data: data.map(withSearchContent), headers }, page, PERPAGE),
              known !== undefined,
            ),
          ),
          orFailure(message => actionsOf.blogRequestFail(message, list, userId)),
        );
        // The answer is subscribed to after the begin actions have gone out, and defer holds the
        // request back until then.
        return concat(from(begin), answer);
      },
    ),
  );

/** Years and the first categories; without one of them there is neither. */
export const blogDetails: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(
      action =>
        on('BLOG_DETAILS_REQUEST')(action) ||
        on('BLOG_REQUEST', ({ fetchFilters }) => fetchFilters === true)(action),
    ),
    switchMap(() => {
      // A new trigger drops the answers still awaited from the one before. forkJoin waits for both
      // requests, and the failure of either discards the other's result.
      const api = getApi(store.getState().config);
      const archives = asObservable(api.getBlogCreationTimeData());
      const categories = asObservable(api.getBlogCategories({ per_page: PERPAGE, page: 1 }));
      return concat(
        of(actionsOf.blogDetailsLoading()),
        forkJoin([archives, categories]).pipe(
          map(([years, first]) => actionsOf.blogDetailsSuccess(years.data, first.data)),
          orFailure(actionsOf.blogDetailsFail),
        ),
      );
    }),
  );

export const loadBlogCategories: Epic = (actions, store, dependencies) =>
  createEpic({
    trigger: on('BLOG_CATEGORIES_REQUEST', () => {
      // Details being loaded count as busy too, since they write to the same list. Without this
      // check the same page could be added twice.
      const { loadingState, isLastPage } = getBlogCategoriesListState(store.getState());
      return loadingState === 'idle' && !isLastPage;
    }),
    loadingActionBuilder: actionsOf.blogCategoriesLoading,
    requestPromiseBuilder(action: ActionOf<'BLOG_CATEGORIES_REQUEST'>, state, api) {
      // After the details have loaded page 1 this goes on with page 2. The number is returned with
      // the data because the success action records it.
      const page = action.refresh ? 1 : pageAfter(getBlogCategoriesListState(state));
      return api.getBlogCategories({ per_page: PERPAGE, page }).then(({ data }) => ({ data, page }));
    },
    // A short page is the last. When the final page is exactly full, one more request is needed to
    // find the end.
    successActionBuilder: ({ refresh }, { data, page }) =>
      actionsOf.blogCategoriesSuccess(data, page, data.length < PERPAGE, refresh),
    errorActionBuilder: error => errorToAction(error, actionsOf.blogCategoriesFailure),
  })(actions, store, dependencies);

export const fetchPost = createEpic({
  trigger: on('POST_FETCH_REQUEST'),
  loadingActionBuilder: ({ post }) => actionsOf.postFetchLoading(post),
  requestPromiseBuilder: ({ post }, state, api) =>
    api
      .getPostFull(post.id, { _embed: true })
      .then(async ({ data }) => (await withOwnBookmarks([data], state))[0] ?? data),
  successActionBuilder: (_action, post) => actionsOf.postFetchRequestSuccess(post),
  errorActionBuilder: (error, _state, { post }) =>
    errorToAction(error, message => actionsOf.postFetchFailure(message, post)),
  // Requests share one key whichever post they are for, unlike the member lists below, which are
  // keyed by user and list.
  newestOf: () => 'post',
});

export const loadBlogRelatedPosts = createEpic({
  trigger: on('BLOG_SINGLE_RELATED_POSTS_REQUEST'),
  loadingActionBuilder: actionsOf.blogSingleRelatedPostsLoading,
  requestPromiseBuilder: ({ postId }, state, api) =>
    api.getSingleBlogRelatedPosts(postId, { _embed: true }).then(({ data }) => withOwnBookmarks(data, state)),
  successActionBuilder: ({ postId }, posts) => actionsOf.blogSingleRelatedPostsSuccess(posts, postId),
  errorActionBuilder: error => errorToAction(error, actionsOf.blogSingleRelatedPostsFailure),
  newestOf: () => 'posts',
});

export const loadProfileBlog: Epic = (actions, store, dependencies) =>
  createEpic({
    trigger: on('PROFILE_BLOG_REQUEST', action =>
      nestedListRequestFilter(() => store.getState(), 'profileBlog', action.userId, action),
    ),
    loadingActionBuilder: (action: ActionOf<'PROFILE_BLOG_REQUEST'>) => profileBlogLoading(action),
    requestPromiseBuilder({ filter: list, refresh, userId, subfilters }, state, api) {
      const page = refresh ? 1 : getNestedNextPage(state, 'profileBlog', userId)(list);
      // Subfilters are spread last, so one named like a parameter above, such as search, replaces
      // it.
      const query = getBlogParamFactory({
        per_page: PERPAGE,
        page,
        search: '',
        author: userId,
        ...subfilters,
      });
      return api
        .getBlogsFull(query)
        .then(async ({ data, headers }) =>
          listPageOf({ data: await withOwnBookmarks(data, state), headers }, page, PERPAGE),
        );
    },
    successActionBuilder: (action, answer) => profileBlogSuccess(action, answer),
    errorActionBuilder: (error, _state, action) =>
      errorToAction(error, message => profileBlogFail(action, message)),
    // Two members' lists, or two lists of one member, have different keys, so their requests do
    // not compete.
    newestOf: ({ userId, filter: list }) => `${userId} ${list}`,
  })(actions, store, dependencies);
