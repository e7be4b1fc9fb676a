/*
 * Runs the side effects for topics: loading pages of lists, refreshing a single topic, and opening
 * the topic and composer screens. The list epics work out the page and the query from the state,
 * ask the api and answer with loading, success or failure actions, which the list and cache
 * reducers pick up. The navigation epics look in the caches first and ask the site only for what
 * is missing there. They use `switchMap`, so a newer navigation takes the place of one that is
 * still waiting.
 */
import { filter, forkJoin, mergeMap, type Observable, of, switchMap, tap } from 'rxjs';

import { errorToAction } from '@/common/errors';
import { toAddTopicScreen, toTopicSingleScreen } from '@/navigation/links/shortcuts';
import type { TopicRecord } from '@/records/forums';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { nestedListRequestFilter } from '@/store/epicHelpers';
import { getNestedNextPage } from '@/store/listState';
import { on } from '@/store/requests';

import { singleForumLoadingSuccess } from './forumActions';
import { getForumsMap } from './forumsCache';
import { getTopicsParamFactory, pageOf, withPageSize } from './listQuery';
import { singleForumRequestObservable, singleTopicRequestObservable } from './singleRequests';
import { tagTopicsFail, tagTopicsLoading, tagTopicsSuccess } from './tagTopicActions';
import * as actionsOf from './topicActions';
import { getTopicsMap } from './topicCache';

/**
 * Loads the topics of one forum, or of the whole site under owner 0. `nestedListRequestFilter`
 * judges each request by the state of the list that belongs to this forum and filter.
 */
export const loadTopics: Epic = (actions, store, dependencies) =>
  createEpic({
    trigger: on('TOPICS_REQUESTED', action =>
      nestedListRequestFilter(store.getState, 'topics', action.forumId, action),
    ),
    loadingActionBuilder: (action: ActionOf<'TOPICS_REQUESTED'>) =>
      actionsOf.topicsLoading(action.filter, action.refresh, action.forumId),
    requestPromiseBuilder(action, state, api) {
      // A refresh starts again at page 1; otherwise the state of this owner's list tells which
      // page comes next.
      const next = getNestedNextPage(state, 'topics', action.forumId)(action.filter);
      const page = action.refresh ? 1 : next;
      // The page size is set after the factory has run, so the site's setting replaces the
      // factory's value: with a setting of 20, a `per_page` of 15 becomes 20. The same query goes
      // to `pageOf`, which has to know the size that was really asked for.
      const query = withPageSize(state, 'TOPICS_PER_PAGE', getTopicsParamFactory(page, action));
      return api.fetchTopicsFull(query).then(answer => pageOf(answer, page, query));
    },
    successActionBuilder: actionsOf.topicsLoadingSuccess,
    errorActionBuilder: (error, _state, { filter: list, forumId }) =>
      errorToAction(error, message => actionsOf.topicsLoadingFailure(message, list, forumId)),
    // Owner and filter both belong in the key: `5 all` and `0 all` are different lists, and
    // neither should count as a newer request for the other.
    newestOf: ({ filter: list, forumId }) => `${forumId} ${list}`,
  })(actions, store, dependencies);

/**
 * Differs from `loadTopics` in its query: the page size is the one that `getTopicsParamFactory`
 * returns, and the tag travels as `tag`.
 */
export const loadTagTopics: Epic = (actions, store, dependencies) =>
  createEpic({
    trigger: on('TAG_TOPICS_REQUEST'),
    loadingActionBuilder: (action: ActionOf<'TAG_TOPICS_REQUEST'>) => tagTopicsLoading(action),
    requestPromiseBuilder(action, state, api) {
      const next = getNestedNextPage(state, 'tagTopics', action.tagId)(action.filter);
      const page = action.refresh ? 1 : next;
      const query = getTopicsParamFactory(page, action);
      return api.fetchTopicsFull(query).then(answer => pageOf(answer, page, query));
    },
    successActionBuilder: tagTopicsSuccess,
    errorActionBuilder: (error, _state, action) =>
      errorToAction(error, message => tagTopicsFail(action, message)),
    newestOf: ({ filter: list, tagId }) => `${tagId} ${list}`,
  })(actions, store, dependencies);

/**
 * Returns an array so that `mergeMap` can filter and map in one step: one id is passed on, and an
 * empty array emits nothing for other actions.
 */
const topicIdOf = (action: AnyAction) => {
  if (isAction(action, 'SINGLE_TOPIC_STARTED')) return [action.topic.id];
  return isAction(action, 'REPLIES_REFRESH_REQUEST') ? [action.currentTopic.id] : [];
};

/** Links know a discussion in outline only, and others answer, close and delete it. */
export const fetchTopic: Epic = (actions, store, dependencies) =>
  actions.pipe(
    mergeMap(topicIdOf),
    switchMap(id => singleTopicRequestObservable(store, dependencies, id)),
  );

export const navigateToTopic: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(on('NAVIGATE_TO_TOPIC')),
    switchMap(({ topicId, replyId }): Observable<AnyAction> => {
      // Captures `replyId`, so the screen opens at the same reply whether the topic was cached or
      // had to be loaded.
      const open = (topic: TopicRecord) =>
        toTopicSingleScreen(dependencies.navigationService, topic, replyId);
      const known = getTopicsMap(store.getState()).get(String(topicId));
      // A cached topic opens at once, without waiting for the site.
      if (known) {
        open(known);
        return of(actionsOf.navigateToTopicSuccess(known, replyId));
      }
      // The request's own action is passed on, so a loaded topic also reaches the cache. `tap`
      // opens the screen just before that; after a failure no screen opens, and the failure action
      // goes out alone.
      return singleTopicRequestObservable(store, dependencies, topicId).pipe(
        tap(action => {
          if (isAction(action, 'SINGLE_TOPIC_REQUEST_SUCCESS')) open(action.topic);
        }),
      );
    }),
  );

/** Opens the composer once the discussion and its forum are both known. */
export const navigateToAddTopic: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(on('NAVIGATE_TO_ADD_TOPIC')),
    switchMap(({ topicId, forumId, onActionComplete, action }) => {
      const knownTopic = getTopicsMap(store.getState()).get(String(topicId));
      const knownForum = getForumsMap(store.getState()).get(String(forumId));
      // A cached record is wrapped in the action that a request would give, so the code below
      // handles both cases alike. If both are missing, the two requests run side by side.
      const topics = knownTopic
        ? of(actionsOf.topicRequestSuccess(knownTopic))
        : singleTopicRequestObservable(store, dependencies, topicId);
      const forums = knownForum
        ? of(singleForumLoadingSuccess(knownForum))
        : singleForumRequestObservable(store, dependencies, forumId);
      // `forkJoin` waits for both sources to complete and takes the last value of each. This works
      // because a cached record is a single value that completes, and a failed request arrives as
      // an action, not as an error that would cut off the other.
      return forkJoin([topics, forums]).pipe(
        mergeMap(([ofTopic, ofForum]): AnyAction[] => {
          // The forum is checked first, so if both requests fail only the forum's failure goes
          // out.
          if (!isAction(ofForum, 'SINGLE_FORUM_LOADING_SUCCESS')) return [ofForum]; // its message is shown
          if (!isAction(ofTopic, 'SINGLE_TOPIC_REQUEST_SUCCESS')) return [ofTopic];
          const { topic } = ofTopic;
          const { forum } = ofForum;
          // The composer gets full records along with the callback and the `action` text from the
          // request, so it need not look anything up.
          toAddTopicScreen(dependencies.navigationService, { topic, forum, onActionComplete, action });
          return [actionsOf.navigateToAddTopicSuccess(topic, forum)];
        }),
      );
    }),
  );
