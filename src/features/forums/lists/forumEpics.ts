/*
 * Answers the forum actions with calls to the site and turns the results into further actions.
 * Lists and subscriptions go through createEpic, which is given the trigger, the request and the
 * actions for each outcome. Single forums are loaded by a shared observable that three epics start
 * for different reasons: to open a forum, to fill a customer's screen, or to bring a record up to
 * date. In each of these the loading action goes out before the request.
 */
import { concat, filter, map, mergeMap, type Observable, of, takeUntil, tap } from 'rxjs';

import { errorToAction } from '@/common/errors';
import { type Id, parseIntSafe } from '@/common/records';
import { toForumSingleScreen } from '@/navigation/links/shortcuts';
import type { ForumRecord } from '@/records/forums';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { listRequestFilter } from '@/store/epicHelpers';
import { getNextPage } from '@/store/listState';
import { newestOf, on } from '@/store/requests';
import { changeOnce } from '@/store/sendOnce';
import type { RootState } from '@/store/state';

import * as actionsOf from './forumActions';
import { getForumsMap } from './forumsCache';
import { getForumsParamFactory, pageOf, withPageSize } from './listQuery';
import { singleForumRequestObservable } from './singleRequests';

export const loadForums: Epic = (actions, store, dependencies) =>
  createEpic({
    trigger: on('FORUMS_REQUESTED', action => listRequestFilter(store.getState, 'forums', action)),
    loadingActionBuilder: (action: ActionOf<'FORUMS_REQUESTED'>) =>
      actionsOf.forumsLoading(action.filter, action.refresh),
    requestPromiseBuilder(action, state, api) {
      // A refresh starts again at page 1; otherwise the next page of this filter's own list is
      // asked for.
      const page = action.refresh ? 1 : getNextPage(state, 'forums')(action.filter);
      const asked = getForumsParamFactory(store.getState, page, action);
      // The query with the page size is needed twice: for the call, and for pageOf to interpret
      // the answer.
      const query = withPageSize(state, 'FORUMS_PER_PAGE', asked);
      return api.fetchForumsFull(query).then(answer => pageOf(answer, page, query));
    },
    successActionBuilder: (action, answer) => actionsOf.forumsLoadingSuccess(action, answer),
    errorActionBuilder: (error, _state, action) =>
      errorToAction(error, message => actionsOf.forumsLoadingFailure(message, action.filter)),
    // The filter is the key, so requests for different lists are told apart.
    newestOf: ({ filter: list }) => list,
  })(actions, store, dependencies);

/** The site has one switch for both ways. */
const createSubscriptionEpic = (
  type: string,
  slice: 'subscribe' | 'unsubscribe',
  loading: (forum: ForumRecord) => AnyAction,
  success: (forum: ForumRecord) => AnyAction,
  failure: (forum: ForumRecord, errorCode: string) => AnyAction,
): Epic =>
  createEpic({
    // There is one loading state for each direction, not for each forum. While one subscription is
    // under way, a request to subscribe to any other forum is dropped too, though unsubscribing
    // isn't held up by it.
    trigger: (action: AnyAction & { forum: ForumRecord }, { forums }: RootState) =>
      action.type === type && !forums[slice].loading,
    loadingActionBuilder: ({ forum }) => loading(forum),
    requestPromiseBuilder({ forum }, state, api, token, appId, appVersion) {
      // Missing action_states count as not subscribed, which is what 'unsubscribe' wants. That is
      // why the sending step checks for them separately.
      const isAsWanted = (now: ForumRecord) =>
        Boolean(now.action_states?.subscribed) === (slice === 'subscribe');
      // The call flips the state and doesn't say which way. If subscribing was wanted and the
      // answer says unsubscribed, a second call flips it back. An answer without action_states
      // can't be judged and is taken as it is.
      const turn = () => api.subscribeForum(token, forum.id, appId, appVersion);
      return changeOnce({
        state,
        kind: 'forum',
        place: forum.id,
        wanted: slice,
        // Where the member's other device was quicker, the first press takes that back.
        send: () => turn().then(now => (!now.action_states || isAsWanted(now) ? now : turn())),
        // Only reads the forum. It gives the record if the wanted state already holds, otherwise
        // undefined.
        look: () =>
          api
            .fetchForum(token, { forumId: forum.id, _embed: true }, appId, appVersion)
            .then(now => (isAsWanted(now) ? now : undefined)),
      });
    },
    successActionBuilder: (_action, forum) => success(forum),
    errorActionBuilder: (error, _state, { forum }) =>
      errorToAction(error, message => failure(forum, message)),
  });

export const subscribeForum = createSubscriptionEpic(
  'FORUM_SUBSCRIBE_REQUESTED',
  'subscribe',
  actionsOf.subscribeForumLoading,
  actionsOf.subscribeForumSuccess,
  actionsOf.subscribeForumFailure,
);
export const unsubscribeForum = createSubscriptionEpic(
  'FORUM_UNSUBSCRIBE_REQUESTED',
  'unsubscribe',
  actionsOf.unsubscribeForumLoading,
  actionsOf.unsubscribeForumSuccess,
  actionsOf.unsubscribeForumFailure,
);

export const navigateToSubforum: Epic = (actions, store, dependencies) => {
  let newest: Id | undefined; // the others load, too, but don't open
  return actions.pipe(
    filter(on('NAVIGATE_TO_FORUM')),
    mergeMap(({ forumId }): Observable<AnyAction> => {
      // Set before the lookup, so that a forum which is already loaded counts as well. If A is
      // still loading and B is known, B opens at once, and A's answer later is passed on without
      // opening A over it.
      newest = forumId;
      const open = (forum: ForumRecord) => toForumSingleScreen(dependencies.navigationService, forum);
      // A known forum opens without a request.
      const known = getForumsMap(store.getState()).get(String(forumId));
      if (known) {
        open(known);
        return of(actionsOf.navigateToForumSuccess(known));
      }
      return concat(
        of(actionsOf.singleForumLoading(forumId)),
        singleForumRequestObservable(store, dependencies, forumId).pipe(
          tap(action => {
            // tap runs before the action is passed on, so the screen is opened with the record
            // from the action and not from the store.
            if (newest === forumId && isAction(action, 'SINGLE_FORUM_LOADING_SUCCESS')) open(action.forum);
          }),
        ),
      );
    }),
  );
};

/** For customers' forum screens that know no more than the entry in another forum's list. */
export const loadForumFromSubForum: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(on('SINGLE_FORUM_STARTED', ({ forum }) => !forum && !store.getState().singleForum.currentForum)),
    mergeMap(({ subForum, forumId }) => {
      // The entry's id goes first, and forumId serves only without an entry. The same id decides
      // which stopped action ends the load: one for another subforum leaves it running.
      const id = subForum?.id ?? forumId;
      return concat(
        of(actionsOf.singleForumLoading(id)),
        singleForumRequestObservable(store, dependencies, id),
      ).pipe(takeUntil(actions.pipe(filter(on('SINGLE_FORUM_STOPPED', left => left.subForum?.id === id)))));
    }),
  );

/** The list that has come anew holds more or fewer discussions than the line above it says. */
function isMiscounted({ forumId, count, searchTerm }: ActionOf<'TOPICS_LOADING_SUCCESS'>, state: RootState) {
  // A stored total of 12 against a new count of 13 gives true, and 12 against 12 gives false.
  // Search results count only the hits, so they say nothing about the total. A forum that isn't in
  // the store has no line to correct.
  const forum = getForumsMap(state).get(String(forumId));
  return forum !== undefined && !searchTerm && parseIntSafe(forum.total_topic_count) !== count;
}

/** Who joins or leaves a group has other rights in its forum. A group without one names 0. */
function wantedForum(action: AnyAction, state: RootState): Id | undefined {
  const isWanted =
    isAction(action, 'SINGLE_FORUM_REQUEST', 'SOCIAL_GROUP_JOIN_SUCCESS') ||
    (isAction(action, 'TOPICS_LOADING_SUCCESS') && action.refresh === true && isMiscounted(action, state));
  // Turns 0 into undefined, which loadSingleForum filters out, so nothing is requested for a group
  // without a forum.
  return isWanted ? action.forumId || undefined : undefined;
}

/**
 * The key is made with String, so 5 and '5' count as the same forum.
 */
export const loadSingleForum: Epic = (actions, store, dependencies) =>
  actions.pipe(
    map(action => wantedForum(action, store.getState())),
    filter(forumId => forumId !== undefined),
    newestOf(String, forumId =>
      concat(
        of(actionsOf.singleForumLoading(forumId)),
        singleForumRequestObservable(store, dependencies, forumId),
      ),
    ),
  );
