import { filter, forkJoin, map, mergeMap, type Observable, of, switchMap, takeUntil, tap } from 'rxjs';

import type { ForumRecord, TopicRecord } from '@/api/records/forums';
import { errorToAction } from '@/common/errors';
import { getCountFromHeaders } from '@/common/records';
import { toAddTopicScreen, toTopicSingleScreen } from '@/navigation/links/shortcuts';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';
import { createEpic } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { createRequestObservableCancel, nestedListRequestFilter } from '@/store/epicHelpers';
import { getNestedLastLoadedPage } from '@/store/listState';
import { on } from '@/store/requests';

import { getForumsMap } from './forumsCache';
import { getTopicsParamFactory, pageSizeOf } from './listQuery';
import { singleForumRequestObservable, singleTopicRequestObservable } from './singleRequests';
import { tagTopicsFail, tagTopicsLoading, tagTopicsSuccess } from './tagTopicActions';
import * as actionsOf from './topicActions';
import { getTopicsMap } from './topicCache';

export const loadTopics: Epic = (actions, store, dependencies) =>
  createEpic({
    trigger: on('TOPICS_REQUESTED', action =>
      nestedListRequestFilter(store.getState, 'topics', action.forumId, action),
    ),
    loadingActionBuilder: (action: ActionOf<'TOPICS_REQUESTED'>) =>
      actionsOf.topicsLoading(action.filter, action.refresh, action.forumId),
    requestPromiseBuilder(action, state, api) {
      const last = getNestedLastLoadedPage(state, 'topics', action.forumId)(action.filter);
      const page = action.refresh ? 1 : last + 1;
      const per_page = pageSizeOf(state, 'TOPICS_PER_PAGE');
      const query = { ...getTopicsParamFactory(page, action), per_page };
      return api.fetchTopicsFull(query).then(({ data, headers }) => ({ data, headers, page, per_page }));
    },
    successActionBuilder(action, { data, headers, page, per_page }) {
      const { filter: list, refresh, forumId, searchTerm } = action;
      const isLastPage = data.length < per_page;
      const count = getCountFromHeaders(headers);
      return actionsOf.topicsLoadingSuccess(
        data,
        list,
        page,
        isLastPage,
        refresh,
        count,
        forumId,
        searchTerm,
      );
    },
    errorActionBuilder: (error, _state, { filter: list, forumId }) =>
      errorToAction(error, message => actionsOf.topicsLoadingFailure(message, list, forumId)),
    afterModifications: output =>
      output.pipe(takeUntil(createRequestObservableCancel(actions, ActionTypes.TOPICS_REQUESTED))),
  })(actions, store, dependencies);

export const loadTagTopics: Epic = (actions, store, dependencies) =>
  createEpic({
    trigger: on('TAG_TOPICS_REQUEST'),
    loadingActionBuilder: (action: ActionOf<'TAG_TOPICS_REQUEST'>) =>
      tagTopicsLoading(action.filter, action.refresh, action.tagId),
    requestPromiseBuilder(action, state, api) {
      const last = getNestedLastLoadedPage(state, 'tagTopics', action.tagId)(action.filter);
      const page = action.refresh ? 1 : last + 1;
      const query = getTopicsParamFactory(page, action);
      return api.fetchTopicsFull(query).then(({ data, headers }) => ({
        data,
        count: getCountFromHeaders(headers),
        page,
        isLastPage: data.length < Number(query.per_page),
      }));
    },
    successActionBuilder: ({ filter: list, refresh, tagId, searchTerm }, { data, page, isLastPage, count }) =>
      tagTopicsSuccess(data, list, page, isLastPage, refresh, count, tagId, searchTerm),
    errorActionBuilder: (error, _state, { filter: list, tagId }) =>
      errorToAction(error, message => tagTopicsFail(message, list, tagId)),
    afterModifications: output =>
      output.pipe(takeUntil(createRequestObservableCancel(actions, ActionTypes.TAG_TOPICS_REQUEST))),
  })(actions, store, dependencies);

/** Links and notifications know a discussion without its author and forum. */
export const fetchTopic: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(on('SINGLE_TOPIC_STARTED')),
    switchMap(({ topic }) =>
      topic._embedded ? [] : singleTopicRequestObservable(store, dependencies, topic.id),
    ),
  );

export const navigateToTopic: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(on('NAVIGATE_TO_TOPIC')),
    switchMap(({ topicId, replyId }): Observable<AnyAction> => {
      const open = (topic: TopicRecord) =>
        toTopicSingleScreen(dependencies.navigationService, topic, replyId);
      const known = getTopicsMap(store.getState()).get(String(topicId));
      if (known) {
        open(known);
        return of(actionsOf.navigateToTopicSuccess(known, replyId));
      }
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
      const topics: Observable<TopicRecord | undefined> = knownTopic
        ? of(knownTopic)
        : singleTopicRequestObservable(store, dependencies, topicId).pipe(
            map(answer => (isAction(answer, 'SINGLE_TOPIC_REQUEST_SUCCESS') ? answer.topic : undefined)),
          );
      const forums: Observable<ForumRecord | undefined> = knownForum
        ? of(knownForum)
        : singleForumRequestObservable(store, dependencies, forumId).pipe(
            map(answer => (isAction(answer, 'SINGLE_FORUM_LOADING_SUCCESS') ? answer.forum : undefined)),
          );
      return forkJoin([topics, forums]).pipe(
        mergeMap(([topic, forum]) => {
          if (!topic || !forum) return [];
          toAddTopicScreen(dependencies.navigationService, { topic, forum, onActionComplete, action });
          return [actionsOf.navigateToAddTopicSuccess(topic, forum)];
        }),
      );
    }),
  );
