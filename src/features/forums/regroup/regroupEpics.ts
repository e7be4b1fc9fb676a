/*
 * Turns requests for regrouping into calls to the site, and the answers into actions. Two epics
 * load related discussions; three others merge, split and move by way of regroup, which sends the
 * change and then reads the discussion that the site names. changeOnce is given both a way to send
 * and a way to look for what an earlier try has done. While the store says that an operation is
 * loading, further requests for it are dropped. When a failure means that something is gone, the
 * destinations are asked for again.
 */
import { filter, map, merge, takeWhile } from 'rxjs';

import type { Cancelable } from '@/api/cancelable';
import { orGone } from '@/api/orGone';
import { decodeHtmlEntities } from '@/common/entities';
import { errorToAction, isGoneError } from '@/common/errors';
import { type Id, isSameId } from '@/common/records';
import type { TopicRecord } from '@/records/forums';
import { type ActionOf, type ActionPayloads, type AnyAction, isAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import type { Dependencies, Thunk } from '@/store/epic';
import { on } from '@/store/requests';
import { changeOnce } from '@/store/sendOnce';
import type { RootState } from '@/store/state';

import {
  relatedTopicsClear,
  relatedTopicsLoading,
  relatedTopicsLoadingFailure,
  relatedTopicsLoadingSuccess,
} from '../topic/relatedTopicActions';
import * as actionsOf from './regroupActions';
import type { MoveReplyArgs } from './regroupActions';

/** One request of a kind at a time: what is asked for meanwhile is dropped. */
const unless =
  <T extends keyof ActionPayloads>(isRunning: (state: RootState) => boolean, type: T) =>
  (action: AnyAction, state: RootState): action is ActionOf<T> & AnyAction =>
    isAction(action, type) && !isRunning(state);

/**
 * Has no check for a running request: when the screen turns to another discussion, its list must
 * be asked for even while the former one is loading.
 */
export const loadDropdownTopics = createEpic({
  trigger: on('DROPDOWN_TOPICS_REQUESTED'),
  loadingActionBuilder: () => actionsOf.dropdownTopicsLoading(),
  requestPromiseBuilder: ({ topicId }, _state, api, token, appId, version) =>
    api.getRelatedTopics(topicId, token, appId, version),
  // Cuts the records down to what a destination needs. The title stays as rendered, so HTML
  // entities are still in it; findNew decodes them for its comparison.
  successActionBuilder: (_action, topics) =>
    actionsOf.dropdownTopicsSuccess(topics.map(({ id, title }) => ({ ID: id, post_title: title.rendered }))),
  errorActionBuilder: error => errorToAction(error, actionsOf.dropdownTopicsError),
  // The key is the same whatever the topicId, so requests for different discussions compete and
  // the newest one counts.
  newestOf: () => 'destinations', // those of a discussion that was left are nobody's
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
  // Lets two actions through at most. The one with index 0 passes the test; the one with index 1
  // fails it, but is still emitted because of the inclusive true, and then the stream completes
  // and lets go of both sources. Without this the listener for TOPIC_MERGE_EXIT would stay on
  // after every request, and one exit would clear the list several times.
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

type Api = ReturnType<Dependencies['getApi']>;
/**
 * The order here is the one getRelatedTopics takes after the id, which is why findNew can spread
 * it.
 */
type Signed = [accessToken: string | null | undefined, appId: string, appVersion: string];

/** Where a first try without a clear end has put a reply: a discussion of that title which wasn't offered before. */
function findNew(api: Api, state: RootState, args: MoveReplyArgs, topicId: Id, signed: Signed) {
  // What was offered before the try tells old from new. If 12 was offered as "News" and the site
  // now lists 12 and 40 under that title, 40 is found. Without an earlier list the title alone
  // decides, and the first match is taken.
  const earlier = state.topicDropdown.dropdownTopicsResult ?? [];
  // Only a new discussion can be recognised in this way. For an existing destination the list
  // shows no sign of the reply, so the result is undefined.
  return api
    .getRelatedTopics(topicId, ...signed)
    .then(topics =>
      args.destinationTopicId === 0
        ? topics.find(
            ({ id, title }) =>
              decodeHtmlEntities(title.rendered) === args.destinationTopicTitle.trim() &&
              !earlier.some(({ ID }) => isSameId(ID, id)),
          )?.id
        : undefined,
    );
}

interface Regrouping {
  kind: 'merge' | 'split' | 'move';
  /**
   * Becomes the JSON text of what is wanted. The same fields in another order would give another
   * text.
   */
  args: object;
  /**
   * Resolves with the id of the discussion that took things in; regroup fetches the record.
   */
  send(): Cancelable<{ id: number }>;
  /**
   * Resolves with the id that an earlier try led to, or with undefined when there is no sign of
   * one.
   */
  find(): Cancelable<number | undefined>;
}

/**
 * The site names the discussion that took things in; the screens go on with its record. When that can't be read, what was
 * done is done all the same: a second try finds it.
 */
function regroup(api: Api, state: RootState, { kind, args, send, find }: Regrouping, signed: Signed) {
  const [token, appId, version] = signed;
  // Mind the order: getTopic takes the token last, while the calls that change something take it
  // first.
  const read = (id: number) => api.getTopic(id, appId, version, token).promise;
  return changeOnce<TopicRecord>({
    state,
    kind,
    wanted: JSON.stringify(args),
    // The reading belongs to the sending: when it fails, the whole promise rejects, and the
    // operation ends as a failure although the site has made the change.
    send: () => send().then(({ id }) => read(id)),
    // undefined is handed on as it is, so that nothing is read for a discussion that wasn't found.
    look: () => find().then(id => (id === undefined ? undefined : read(id))),
  });
}

/** The discussion that was chosen may have gone meanwhile: the choice comes anew. */
const thenOfferAnew =
  (error: unknown, topicId: Id, failure: AnyAction): Thunk =>
  dispatch => {
    // The failure goes first, so that the operation is over in the state before the list starts to
    // load again.
    dispatch(failure);
    // After any other error the list stays, and the choice with it.
    if (isGoneError(error)) dispatch(actionsOf.dropdownTopicsRequested(topicId));
  };

/**
 * Going by mergeLoading, a second press during a merge is dropped and not queued.
 */
export const doMergeEpic = createEpic({
  trigger: unless(state => state.merge.mergeLoading, 'TOPIC_MERGE_REQUESTED'),
  loadingActionBuilder: () => actionsOf.mergeTopicLoading(),
  requestPromiseBuilder({ args }: ActionOf<'TOPIC_MERGE_REQUESTED'>, state, api, token, appId, version) {
    const send = () => api.mergeTopic(token, args, appId, version);
    // A merge makes its source disappear, so the source is what is looked at. If it can still be
    // read, nothing has been merged and the result is undefined; if it is gone, the earlier try
    // worked and the destination is the answer. Number is needed because the result must be a
    // number, whatever form the Id has.
    const find = () =>
      orGone<number | undefined>(
        api.getTopic(args.topicId, appId, version, token).then(() => undefined),
        Number(args.destinationTopicId),
      );
    return regroup(api, state, { kind: 'merge', args, send, find }, [token, appId, version]);
  },
  successActionBuilder: ({ args }, topic) => actionsOf.mergeTopicSuccess(args.topicId, topic),
  // Destinations are listed by the discussion that was to go, so its id is the one to ask with.
  errorActionBuilder: (error, _state, { args }) =>
    thenOfferAnew(error, args.topicId, errorToAction(error, actionsOf.mergeTopicFailure)),
});

export const doSplitEpic = createEpic({
  trigger: unless(state => state.split.splitLoading, 'TOPIC_SPLIT_REQUESTED'),
  loadingActionBuilder: () => actionsOf.splitReplyLoading(),
  // The rest parameter gathers token, appId and version, which are taken apart again because the
  // calls below need them in different places.
  requestPromiseBuilder({ args }: ActionOf<'TOPIC_SPLIT_REQUESTED'>, state, api, ...signed) {
    const [token, appId, version] = signed;
    const send = () => api.splitReply(token, args, appId, version);
    const find = () => findNew(api, state, args, args.topicId, [token, appId, version]);
    // args holds the three flags of Kept too, so a try with another flag counts as another wish.
    return regroup(api, state, { kind: 'split', args, send, find }, [token, appId, version]);
  },
  // The reply's id goes along for other listeners; the reducer keeps the record alone.
  successActionBuilder: ({ args }, topic) => actionsOf.splitReplySuccess(args.sourceReplyId, topic),
  errorActionBuilder: (error, _state, { args }) =>
    thenOfferAnew(error, args.topicId, errorToAction(error, actionsOf.splitReplyFailure)),
});

export const doMoveEpic = createEpic({
  trigger: unless(state => state.move.moveLoading, 'TOPIC_MOVE_REQUESTED'),
  loadingActionBuilder: () => actionsOf.moveReplyLoading(),
  requestPromiseBuilder({ args }: ActionOf<'TOPIC_MOVE_REQUESTED'>, state, api, ...signed) {
    const [token, appId, version] = signed;
    const send = () => api.moveReply(token, args, appId, version);
    // Without a topicId there is no discussion to name, and 0 is asked with.
    const find = () => findNew(api, state, args, args.topicId ?? 0, [token, appId, version]);
    return regroup(api, state, { kind: 'move', args, send, find }, [token, appId, version]);
  },
  successActionBuilder: ({ args }, topic) => actionsOf.moveReplySuccess(args.sourceReplyId, topic),
  // Uses the same 0 as the search above when the topicId is absent.
  errorActionBuilder: (error, _state, { args }) =>
    thenOfferAnew(error, args.topicId ?? 0, errorToAction(error, actionsOf.moveReplyFailure)),
});
