import type { SimpleLoadingState } from '@/store/simpleLoadingReducer';
import { notLoaded, outcome, type ToastRows, when } from '@/ui/toasts/toastTable';

/** These succeed in the member's eyes as soon as they are under way, but never without a connection. */
const underWay = ({ error, loading }: SimpleLoadingState, isOnline: boolean, key: string) =>
  outcome(error, when(isOnline && loading, key));

const topicActions = [
  'open',
  'close',
  'stick',
  'unstick',
  'superstick',
  'spamTopic',
  'unspamTopic',
  'trashTopic',
] as const;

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
  singleTopic: topic => [
    ...topicActions.map(action =>
      outcome(
        topic[`${action}ErrorMessageCode`],
        when(
          topic[`${action}Result`],
          action.endsWith('Topic') ? `${action}Success` : `${action}TopicSuccess`,
        ),
      ),
    ),
    outcome(topic.newReplyErrorMessageCode),
    outcome(topic.spamReplyErrorMessageCode),
    outcome(topic.unspamReplyErrorMessageCode),
    outcome(topic.trashReplyErrorMessageCode),
  ],
  singleForum: ({ newTopicErrorMessageCode, errorCode }) => [
    outcome(newTopicErrorMessageCode),
    notLoaded(errorCode),
  ],
};
