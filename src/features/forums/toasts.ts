/*
 * Tells for parts of the state which toasts they call for. A row gets its part and returns one
 * entry for each thing that can be told, built from an error code and, where success is announced,
 * a key that counts only under a condition. Merging, splitting, moving and the actions on a single
 * topic wait for a result. Subscriptions and favourites need only be loading while there is a
 * connection.
 */
import type { SimpleLoadingState } from '@/store/simpleLoadingReducer';
import { notLoaded, outcome, type ToastKey, type ToastRows, when } from '@/ui/toasts/toastTable';

/** These succeed in the member's eyes as soon as they are under way, but never without a connection. */
const underWay = ({ error, loading }: SimpleLoadingState, isOnline: boolean, key: ToastKey) =>
  outcome(error, when(isOnline && loading, key));

/**
 * The names on the left are also the beginnings of field names: open leads to openErrorMessageCode
 * and openResult. A new action needs both fields in the singleTopic state.
 */
const topicActions = {
  open: 'openTopicSuccess',
  close: 'closeTopicSuccess',
  stick: 'stickTopicSuccess',
  unstick: 'unstickTopicSuccess',
  superstick: 'superstickTopicSuccess',
  spamTopic: 'spamTopicSuccess',
  unspamTopic: 'unspamTopicSuccess',
  trashTopic: 'trashTopicSuccess',
} as const;
/**
 * Object.keys gives plain strings; the cast brings back the names from which the fields are put
 * together.
 */
const topicActionNames = Object.keys(topicActions) as (keyof typeof topicActions)[];

export const toasts: ToastRows = {
  move: ({ moveErrorMessageCode, moveResult }) => [
    outcome(moveErrorMessageCode, when(moveResult, 'moveTopicSuccess')),
  ],
  merge: ({ mergeErrorMessageCode, mergeResult }) => [
    outcome(mergeErrorMessageCode, when(mergeResult, 'mergeTopicSuccess')),
  ],
  split: ({ splitErrorMessageCode, splitResult }) => [
    outcome(splitErrorMessageCode, when(splitResult, 'splitTopicSuccess')),
  ],
  // Without a connection the success key is held back even while loading is set, but an error is
  // still passed on.
  forums: ({ subscribe, unsubscribe }, isOnline) => [
    underWay(subscribe, isOnline, 'subscribeForumSuccess'),
    underWay(unsubscribe, isOnline, 'unsubscribeForumSuccess'),
  ],
  topics: ({ subscribe, unsubscribe, favorite, unfavorite }, isOnline) => [
    underWay(subscribe, isOnline, 'subscribeTopicSuccess'),
    underWay(unsubscribe, isOnline, 'unsubscribeTopicSuccess'),
    underWay(favorite, isOnline, 'favoriteTopicSuccess'),
    underWay(unfavorite, isOnline, 'unfavoriteTopicSuccess'),
  ],
  // Gives twelve entries in the same order each time: eight for the actions above, then four for
  // replies. Those four have no key, so only their failures are told here.
  singleTopic: topic => [
    ...topicActionNames.map(action =>
      outcome(topic[`${action}ErrorMessageCode`], when(topic[`${action}Result`], topicActions[action])),
    ),
    outcome(topic.newReplyErrorMessageCode),
    outcome(topic.spamReplyErrorMessageCode),
    outcome(topic.unspamReplyErrorMessageCode),
    outcome(topic.trashReplyErrorMessageCode),
  ],
  // Two separate errors: a new discussion that failed, and a forum that couldn't be loaded, which
  // goes through notLoaded.
  singleForum: ({ newTopicErrorMessageCode, errorCode }) => [
    outcome(newTopicErrorMessageCode),
    notLoaded(errorCode),
  ],
};
