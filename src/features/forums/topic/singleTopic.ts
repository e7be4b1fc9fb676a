/*
 * Holds the state of the open discussion: the ids of its replies with the range of loaded pages,
 * the outcome of requests about it, and related discussions. A request for replies first settles
 * whose list this is and empties it if that changes; loading, success and failure then move the
 * loading states and page bounds, from which it is decided whether more may be loaded. Operations
 * are handled by a table from action type to a small state change, built from their prefixes, so a
 * new one needs no branch in the reducer.
 */
import { List } from 'immutable';
import { createSelector } from 'reselect';

import type { Id } from '@/common/records';
import type { ReplyRecord, TopicRecord } from '@/records/forums';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import type { LoadingState } from '@/store/listState';
import type { RootState } from '@/store/state';

import { type OperationName, operations } from './operations';
import type { Direction } from './singleTopicActions';

/** The loaded part of a discussion's replies, which grows at both ends from the page where it began. */
interface Replies {
  topicId: string; // whose replies these are; empty before the first request
  topLastLoadedReplyPage: number; // from 1; 0: none yet
  /**
   * Also from 1; together with the top bound it encloses the loaded pages, both ends included.
   */
  lastLoadedReplyPage: number;
  /**
   * Learned from loads at the bottom; a page added at the top leaves it alone.
   */
  isLastPage: boolean;
  /**
   * Ids in reading order. Null means that no page has come yet, an empty list that the discussion
   * has no replies.
   */
  replies: List<number> | null;
  repliesLoadingErrorCode: string | null;
  /**
   * One state for each end, so that a load at the top doesn't hold up one at the bottom.
   */
  topLoadingState: LoadingState;
  bottomLoadingState: LoadingState;
}

type Field = Exclude<OperationName, 'subscribe' | 'unsubscribe'> | 'newReply'; // those two belong to the lists
/**
 * For trashReply this gives trashReplyLoading, trashReplyErrorMessageCode and trashReplyResult,
 * which holds a reply because the name ends in Reply. For close, closeResult holds a discussion.
 */
type Outcomes = Readonly<Record<`${Field}Loading`, boolean>> &
  Readonly<Record<`${Field}ErrorMessageCode`, string | null>> & {
    readonly [F in Field as `${F}Result`]: (F extends `${string}Reply` ? ReplyRecord : TopicRecord) | null;
  };

/** For customers' screens; the app's own shows no related discussions. */
interface RelatedTopics {
  isRelatedTopicsLoading: boolean;
  relatedTopics: List<TopicRecord> | null;
  relatedTopicsLoadingErrorCode: string | null;
}

export interface SingleTopicState extends Readonly<Replies>, Readonly<RelatedTopics>, Outcomes {
  readonly goneId?: Id; // the discussion that the site has no more
  readonly resultForPendingId?: Id; // the reply for whose sake the last page was loaded
}

declare module '@/store/state' {
  interface RootState {
    singleTopic: SingleTopicState;
  }
}

/**
 * Without topicId, so spreading this empties the list but leaves it with its discussion.
 */
const noReplies: Omit<Replies, 'topicId'> = {
  topLastLoadedReplyPage: 0,
  lastLoadedReplyPage: 0,
  isLastPage: false,
  replies: null,
  repliesLoadingErrorCode: null,
  topLoadingState: 'idle',
  bottomLoadingState: 'idle',
};

/**
 * TypeScript doesn't follow keys put together at run time, hence the cast: a misspelt suffix here
 * wouldn't be reported.
 */
const outcome = (field: Field, loading: boolean, result: unknown, error: string | null) =>
  ({
    [`${field}Loading`]: loading,
    [`${field}Result`]: result,
    [`${field}ErrorMessageCode`]: error,
  }) as Partial<Outcomes>;

/**
 * Leaves out the same two names as the Field type; the two must be changed together.
 */
const { subscribe: _subscribe, unsubscribe: _unsubscribe, ...ownOperations } = operations;
const fields: readonly { field: Field; prefix: string; record: 'topic' | 'reply' }[] = [
  ...Object.entries(ownOperations).map(([field, operation]) => ({ field: field as Field, ...operation })),
  { field: 'newReply', prefix: 'NEW_REPLY', record: 'reply' },
];

const noRelated: RelatedTopics = {
  isRelatedTopicsLoading: false,
  relatedTopics: null,
  relatedTopicsLoadingErrorCode: null,
};

/**
 * Built from the fields, so that the keys of each operation exist from the start, as false, null
 * and null.
 */
const initial = {
  topicId: '',
  ...noReplies,
  ...noRelated,
  ...Object.assign({}, ...fields.map(({ field }) => outcome(field, false, null, null))),
} as SingleTopicState;

type Step = (state: SingleTopicState, action: AnyAction) => Partial<SingleTopicState>;

/**
 * The start of a request clears what the previous one left. After that, success leaves the error
 * as it is and failure the result. The record's kind is also the name of the payload's property,
 * action.topic or action.reply.
 */
const stepsOf = ({ field, prefix, record }: (typeof fields)[number]): [type: string, step: Step][] => [
  [`${prefix}_IN_PROGRESS`, () => outcome(field, true, null, null)],
  [
    `${prefix}_SUCCESS`,
    (state, action) => outcome(field, false, action[record], state[`${field}ErrorMessageCode`]),
  ],
  [
    `${prefix}_FAILURE`,
    (state, { errorCode }) => outcome(field, false, state[`${field}Result`], errorCode as string),
  ],
];

/**
 * A further success adds to the discussions that are there. They go with RELATED_TOPICS_CLEAR or a
 * reset of the whole state, not when replies of another discussion are asked for.
 */
const relatedSteps: readonly [type: string, step: Step][] = [
  ['RELATED_TOPICS_LOADING', () => ({ isRelatedTopicsLoading: true })],
  [
    'RELATED_TOPICS_LOADING_SUCCESS',
    ({ relatedTopics }, action) => ({
      ...noRelated,
      relatedTopics: (relatedTopics ?? List()).concat(action.relatedTopics as readonly TopicRecord[]),
    }),
  ],
  [
    'RELATED_TOPICS_LOADING_FAILURE',
    (_state, { errorCode }) => ({
      isRelatedTopicsLoading: false,
      relatedTopicsLoadingErrorCode: errorCode as string,
    }),
  ],
  ['RELATED_TOPICS_CLEAR', () => noRelated],
];

/** How requests begin and end, by the types of their actions. */
const steps = new Map([...fields.flatMap(stepsOf), ...relatedSteps]);

const loadingStateOf = (direction: Direction) =>
  direction === 'bottom' ? 'bottomLoadingState' : 'topLoadingState';

/**
 * Puts a loaded page in its place. If pages 3 and 4 are known and page 2 comes at the top, its ids
 * go in front and the bounds become 2 and 4; page 5 at the bottom goes behind and makes them 3 and
 * 5. A refresh drops the known ids and sets both bounds to its own page.
 */
function withPage(state: SingleTopicState, action: ActionOf<'REPLIES_LOADING_SUCCESS'>): SingleTopicState {
  const { response, direction, isRefresh, isLastPage, page, pendingReplyId } = action;
  const known = state.replies ?? List<number>();
  const isTop = direction === 'top' && !isRefresh;
  // An ordinary page has no pendingReplyId, so it also wipes the mark that an earlier one left.
  const base = {
    ...state,
    repliesLoadingErrorCode: null,
    [loadingStateOf(direction)]: 'idle',
    isLastPage: direction === 'bottom' ? isLastPage : state.isLastPage,
    resultForPendingId: pendingReplyId,
  };
  if (isRefresh)
    return {
      ...base,
      replies: List(response.result),
      topLastLoadedReplyPage: page,
      lastLoadedReplyPage: page,
    };
  // Pages shift when replies come or go between two loads, so a page can repeat known ids; those
  // keep their old place.
  const added = response.result.filter(id => !known.includes(id));
  // A bound of 0 gives way to the page, so a first load of page 3 sets both to 3.
  return {
    ...base,
    replies: isTop ? List(added).concat(known) : known.concat(added),
    topLastLoadedReplyPage: isTop ? page : state.topLastLoadedReplyPage || page,
    lastLoadedReplyPage: isTop ? state.lastLoadedReplyPage || page : page,
  };
}

const resets: readonly string[] = ['CHANGE_URL', 'SINGLE_TOPIC_EXIT', 'LOGOUT_SUCCESS'];

/** The open discussion: its replies, and how the latest requests about it ended. */
export function singleTopic(state = initial, action: AnyAction): SingleTopicState {
  if (resets.includes(action.type)) return initial;
  if (isAction(action, 'REPLIES_REQUESTED', 'REPLIES_REFRESH_REQUEST')) {
    // Compared as text, the form in which the state holds it. The same discussion keeps its pages,
    // or asking for more would empty the list.
    const topicId = String(action.currentTopic.id);
    return topicId === state.topicId ? state : { ...state, ...noReplies, topicId };
  }
  if (isAction(action, 'REPLIES_LOADING'))
    return { ...state, [loadingStateOf(action.direction)]: action.isRefresh ? 'refreshing' : 'loading' };
  if (isAction(action, 'REPLIES_LOADING_FAILURE'))
    return {
      ...state,
      repliesLoadingErrorCode: action.errorCode,
      [loadingStateOf(action.direction)]: 'idle',
    };
  if (isAction(action, 'REPLIES_LOADING_SUCCESS')) return withPage(state, action);
  // Forgets the last reply and error, so that a newly opened composer doesn't take them for its
  // own.
  if (isAction(action, 'NEW_REPLY_START', 'NEW_REPLY_LOADING_STOPPED'))
    return { ...state, ...outcome('newReply', false, null, null) };
  // This stays until a reset, even if another discussion is opened, so readers must compare it
  // with their own id.
  if (isAction(action, 'SINGLE_TOPIC_REQUEST_FAILURE'))
    return action.isGone ? { ...state, goneId: action.topicId } : state;
  const step = steps.get(action.type);
  if (!step) return state;
  // After a new reply topicId survives the emptying; refreshRepliesForTopic needs it to see that
  // the open discussion was answered.
  const next = { ...state, ...step(state, action) };
  // The list begins anew, with the page of what was written.
  return isAction(action, 'NEW_REPLY_SUCCESS') ? { ...next, ...noReplies } : next;
}

/** Whether there is another page at that end, and no request for it yet. */
export function isLoadingAllowed(state: SingleTopicState, direction: Direction): boolean {
  // At the top, 1 is the first page and 0 means that nothing is loaded, so neither allows a
  // request.
  return direction === 'bottom'
    ? state.bottomLoadingState === 'idle' && !state.isLastPage
    : state.topLoadingState === 'idle' && state.topLastLoadedReplyPage > 1;
}

/**
 * One shared array, so that a missing list gives the same reference each time and readers see no
 * change.
 */
const noIds: readonly number[] = [];

/** Each reply once, though it may have moved onto the next page while somebody answered. */
export const getReplyIds = createSelector([({ singleTopic: { replies } }: RootState) => replies], replies =>
  replies ? [...new Set(replies)] : noIds,
);
