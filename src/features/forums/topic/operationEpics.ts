/*
 * Turns each named operation on a topic or reply into an epic with the same life cycle. A request
 * action starts it unless that operation is already running; then come an in-progress action, a
 * call to the site and a success or failure action. The action types and the key that holds the
 * record come from the operations table, so reducers must use the same prefix and key.
 */
import { errorToAction } from '@/common/errors';
import type { ReplyRecord, TopicRecord } from '@/records/forums';
import type { AnyAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import type { RootState } from '@/store/state';

import { type OperationName, operations, wantedState } from './operations';

/**
 * The flags live in two places: subscribing has its own entries under topics, the others a flag in
 * singleTopic, so close reads closeLoading.
 */
const isRunning = ({ topics, singleTopic }: RootState, name: OperationName): boolean =>
  name === 'subscribe' || name === 'unsubscribe' ? topics[name].loading : singleTopic[`${name}Loading`];

/** One request of a kind at a time. What is asked for is the opposite of the record that the member saw. */
function createOperationEpic(name: OperationName): Epic {
  // kind is both the key of the record in the actions and the choice of endpoint below.
  const { record: kind, prefix, action: word } = operations[name];
  const recordOf = (action: AnyAction) => action[kind] as TopicRecord | ReplyRecord;
  return createEpic({
    // A request made while the same operation runs is dropped, not queued.
    trigger: (action: AnyAction, state: RootState) =>
      action.type === `${prefix}_REQUESTED` && !isRunning(state, name),
    loadingActionBuilder: action => ({ type: `${prefix}_IN_PROGRESS`, [kind]: recordOf(action) }),
    requestPromiseBuilder(action, _state, api) {
      const record = recordOf(action);
      const change = { id: record.id, action: word, value: wantedState(name, record) };
      return kind === 'topic' ? api.topicAction(change) : api.replyAction(change);
    },
    // Carries the record that the site answered with, not the one from the request.
    successActionBuilder: (_action, record: TopicRecord | ReplyRecord) => ({
      type: `${prefix}_SUCCESS`,
      [kind]: record,
    }),
    // Carries the record as it was before the request, so a reducer can tell which item failed.
    errorActionBuilder: (error, _state, action) =>
      errorToAction(error, errorCode => ({
        type: `${prefix}_FAILURE`,
        [kind]: recordOf(action),
        errorCode,
      })),
  });
}

/**
 * Running is checked by name, so closing and sticking may overlap, while a second close has to
 * wait for the first to end.
 */
export const subscribeTopic = createOperationEpic('subscribe');
export const unsubscribeTopic = createOperationEpic('unsubscribe');
export const favoriteTopic = createOperationEpic('favourite');
export const unfavoriteTopic = createOperationEpic('unfavourite');
export const closeTopic = createOperationEpic('close');
export const openTopic = createOperationEpic('open');
export const stickTopic = createOperationEpic('stick');
export const unstickTopic = createOperationEpic('unstick');
export const superstickTopic = createOperationEpic('superstick');
export const spamTopic = createOperationEpic('spamTopic');
export const unspamTopic = createOperationEpic('unspamTopic');
export const trashTopic = createOperationEpic('trashTopic');
export const spamReply = createOperationEpic('spamReply');
export const unspamReply = createOperationEpic('unspamReply');
/**
 * Also serves restoring: the reply menu sends trashReply in both directions, and wantedState sets
 * the value from the record.
 */
export const trashReply = createOperationEpic('trashReply');
