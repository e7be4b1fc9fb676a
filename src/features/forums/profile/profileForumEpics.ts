/*
 * Loads pages of a member's topics and replies in answer to the two profile request actions. Both
 * epics follow the same path: a filter on the nested list state decides whether a request goes on,
 * the page is fetched, and the answer or error becomes a success or failure action. The reply epic
 * then sends a bulk request for the texts it has loaded.
 */
import { mergeMap } from 'rxjs';

import { errorToAction } from '@/common/errors';
import { bulkRecourcesByUrlRequest } from '@/navigation/links/siteLinkActions';
import { type ActionOf, isAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { nestedListRequestFilter } from '@/store/epicHelpers';
import { getNestedNextPage } from '@/store/listState';
import { on } from '@/store/requests';

import { getTopicsParamFactory, pageOf } from '../lists/listQuery';
import * as actionsOf from './profileForumActions';

const perPage = 15;

export const loadProfileTopics: Epic = (actions, store, dependencies) =>
  createEpic({
    trigger: on('PROFILE_TOPICS_REQUEST', action =>
      nestedListRequestFilter(store.getState, 'profileTopics', action.userId, action),
    ),
    loadingActionBuilder: (action: ActionOf<'PROFILE_TOPICS_REQUEST'>) =>
      actionsOf.profileTopicsLoading(action),
    requestPromiseBuilder(action, state, api) {
      const next = getNestedNextPage(state, 'profileTopics', action.userId)(action.filter);
      // A refresh starts again at page 1. If the next page for this member and filter is 3, a
      // plain request fetches page 3.
      const page = action.refresh ? 1 : next;
      const query = getTopicsParamFactory(page, action);
      return api.fetchTopicsFull(query).then(answer => pageOf(answer, page, query));
    },
    successActionBuilder: actionsOf.profileTopicsSuccess,
    errorActionBuilder: (error, _state, action) =>
      errorToAction(error, message => actionsOf.profileTopicsFail(action, message)),
    // Member and filter together make the key, so two lists of member 7 stay apart as '7 myTopics'
    // and '7 favoriteTopics'.
    newestOf: ({ filter, userId }) => `${userId} ${filter}`,
  })(actions, store, dependencies);

export const loadProfileReplies: Epic = (actions, store, dependencies) =>
  createEpic({
    trigger: on('PROFILE_REPLIES_REQUEST', action =>
      nestedListRequestFilter(store.getState, 'profileReplies', action.userId, action),
    ),
    loadingActionBuilder: (action: ActionOf<'PROFILE_REPLIES_REQUEST'>) =>
      actionsOf.profileRepliesLoading(action),
    requestPromiseBuilder({ filter, refresh, userId }, state, api) {
      const page = refresh ? 1 : getNestedNextPage(state, 'profileReplies', userId)(filter);
      // The same object goes to the server and to pageOf, so the answer is read against the query
      // that was sent.
      const query = {
        _embed: true,
        page,
        per_page: perPage,
        search: '',
        order: 'desc',
        orderby: 'date',
        parent: [],
        advance_filter: 'none',
        author: String(userId),
        hierarchical: 0,
      };
      return api.fetchRepliesFull(query).then(answer => pageOf(answer, page, query));
    },
    successActionBuilder: actionsOf.profileRepliesSuccess,
    errorActionBuilder: (error, _state, action) =>
      errorToAction(error, message => actionsOf.profileRepliesFail(action, message)),
    afterModifications: output =>
      output.pipe(
        mergeMap(action => {
          // The output can also hold functions and other actions, such as loading and failure;
          // these pass through unchanged.
          if (typeof action === 'function' || !isAction(action, 'PROFILE_REPLIES_REQUEST_SUCCESS'))
            return [action];
          // A page without records normalises to empty entities, in which replies is missing.
          const records = Object.values(action.response.entities.replies ?? {});
          const texts = records.map(({ content }) => content?.rendered ?? '').join('');
          // The success action comes first, so the reducers see the records before the follow-up
          // request. With no rendered text at all, it goes out alone.
          return texts ? [action, bulkRecourcesByUrlRequest(texts)] : [action];
        }),
      ),
    // There is one reply list per member, so the id is enough as key.
    newestOf: ({ userId }) => userId,
  })(actions, store, dependencies);
