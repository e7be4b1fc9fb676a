import { filter, map, merge, takeWhile } from 'rxjs';

import { errorToAction } from '@/common/errors';
import { type ActionOf, type ActionPayloads, type AnyAction, isAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import { on } from '@/store/requests';
import type { RootState } from '@/store/state';

import {
  relatedTopicsClear,
  relatedTopicsLoading,
  relatedTopicsLoadingFailure,
  relatedTopicsLoadingSuccess,
} from '../topic/relatedTopicActions';
import * as actionsOf from './regroupActions';

/** One request of a kind at a time: what is asked for meanwhile is dropped. */
const unless =
  <T extends keyof ActionPayloads>(isRunning: (state: RootState) => boolean, type: T) =>
  (action: AnyAction, state: RootState): action is ActionOf<T> & AnyAction =>
    isAction(action, type) && !isRunning(state);

export const loadDropdownTopics = createEpic({
  trigger: unless(state => state.topicDropdown.dropdownTopicsLoading, 'DROPDOWN_TOPICS_REQUESTED'),
  loadingActionBuilder: () => actionsOf.dropdownTopicsLoading(),
  requestPromiseBuilder: (
    { topicId }: ActionOf<'DROPDOWN_TOPICS_REQUESTED'>,
    _state,
    api,
    token,
    appId,
    version,
  ) => api.getRelatedTopics(topicId, token, appId, version),
  successActionBuilder: (_action, topics) =>
    actionsOf.dropdownTopicsSuccess(topics.map(({ id, title }) => ({ ID: id, post_title: title.rendered }))),
  errorActionBuilder: error => errorToAction(error, actionsOf.dropdownTopicsError),
});

/** For customers' screens. The screen that merges discussions ends it when it closes. */
export const loadRelatedTopicsForTopic = createEpic({
  trigger: unless(state => state.singleTopic.isRelatedTopicsLoading, 'RELATED_TOPICS_REQUESTED'),
  loadingActionBuilder: () => relatedTopicsLoading(),
  requestPromiseBuilder: (
    { currentTopic }: ActionOf<'RELATED_TOPICS_REQUESTED'>,
    _state,
    api,
    token,
    appId,
    version,
  ) => api.getRelatedTopics(currentTopic.id, token, appId, version),
  successActionBuilder: (_action, topics) => relatedTopicsLoadingSuccess(topics),
  errorActionBuilder: error => errorToAction(error, relatedTopicsLoadingFailure),
  afterModifications: (output, actions) =>
    merge(
      output,
      actions.pipe(
        filter(on('TOPIC_MERGE_EXIT')),
        map(() => relatedTopicsClear()),
      ),
    ).pipe(
      takeWhile((_action, index) => index === 0, true), // after the first only its end, whichever comes
    ),
});

// The site names the discussion that took things in; the screens go on with its record.

export const doMergeEpic = createEpic({
  trigger: unless(state => state.merge.mergeLoading, 'TOPIC_MERGE_REQUESTED'),
  loadingActionBuilder: () => actionsOf.mergeTopicLoading(),
  requestPromiseBuilder: ({ args }: ActionOf<'TOPIC_MERGE_REQUESTED'>, _state, api, token, appId, version) =>
    api
      .mergeTopic(token, args, appId, version)
      .then(({ id }) => api.getTopic(id, appId, version, token).promise),
  successActionBuilder: ({ args }, topic) => actionsOf.mergeTopicSuccess(args.topicId, topic),
  errorActionBuilder: error => errorToAction(error, actionsOf.mergeTopicFailure),
});

export const doSplitEpic = createEpic({
  trigger: unless(state => state.split.splitLoading, 'TOPIC_SPLIT_REQUESTED'),
  loadingActionBuilder: () => actionsOf.splitReplyLoading(),
  requestPromiseBuilder: ({ args }: ActionOf<'TOPIC_SPLIT_REQUESTED'>, _state, api, token, appId, version) =>
    api
      .splitReply(token, args, appId, version)
      .then(({ id }) => api.getTopic(id, appId, version, token).promise),
  successActionBuilder: ({ args }, topic) => actionsOf.splitReplySuccess(args.sourceReplyId, topic),
  errorActionBuilder: error => errorToAction(error, actionsOf.splitReplyFailure),
});

export const doMoveEpic = createEpic({
  trigger: unless(state => state.move.moveLoading, 'TOPIC_MOVE_REQUESTED'),
  loadingActionBuilder: () => actionsOf.moveReplyLoading(),
  requestPromiseBuilder: ({ args }: ActionOf<'TOPIC_MOVE_REQUESTED'>, _state, api, token, appId, version) =>
    api
      .moveReply(token, args, appId, version)
      .then(({ id }) => api.getTopic(id, appId, version, token).promise),
  successActionBuilder: ({ args }, topic) => actionsOf.moveReplySuccess(args.sourceReplyId, topic),
  errorActionBuilder: error => errorToAction(error, actionsOf.moveReplyFailure),
});
