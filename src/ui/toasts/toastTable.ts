import { FeatureManager } from '@/config/features';
import { t } from '@/config/languages/i18n';
import type { RootState } from '@/store/state';

/** What became of one kind of request: keys of the toasts' texts, or the site's own words. */
export interface ToastEntry {
  errorMessage?: unknown;
  successMessage?: unknown;
  warningMessage?: unknown;
  args?: Record<string, string>;
  showDefaultMessage?: boolean; // false: shown as it stands
  isQuietOffline?: boolean; // of a screen that shows by itself that it couldn't load
  place?: string; // the same entry has the same place in every list
}

/** Slices belong to features that a build may lack: whatever isn't there says nothing. */
type Read = (...path: readonly string[]) => unknown;

const reader =
  (slice: unknown): Read =>
  (...path) =>
    path.reduce((value, name) => (value as Record<string, unknown> | null | undefined)?.[name], slice);

type Row = readonly [
  slice: string,
  entries: (read: Read, isOnline: boolean) => ToastEntry | readonly ToastEntry[],
];

const asSent = (errorMessage: unknown, more: ToastEntry = {}): ToastEntry => ({
  errorMessage,
  ...more,
  showDefaultMessage: false,
});
const when = (condition: unknown, key: string) => (condition ? key : undefined);
const at = (slice: string, ...path: readonly string[]): Row => [slice, read => asSent(read(...path))];
const loaded = (slice: string, ...path: readonly string[]): Row => [
  slice,
  read => asSent(read(...path), { isQuietOffline: true }),
];
/** A result that is there counts as success. */
const result = (slice: string, error: string, outcome: string, key: string): Row => [
  slice,
  read => asSent(read(error), { successMessage: when(read(outcome), key) }),
];
/** These succeed in the member's eyes as soon as they are under way, but never without a connection. */
const underWay = (slice: string, part: string, key: string): Row => [
  slice,
  (read, isOnline) =>
    asSent(read(part, 'error'), { successMessage: when(isOnline && read(part, 'loading'), key) }),
];
const done = (slice: string, part: string, key: string): Row => [
  slice,
  read => asSent(read(part, 'error'), { successMessage: when(read(part, 'success'), key) }),
];

function subscriptionEntries(read: Read): ToastEntry[] {
  const types = (read('notificationSubscriptions', 'subscriptionTypes', 'data') ?? []) as { type?: string }[];
  return (Array.isArray(types) ? types : []).map(({ type = '' }) => {
    const list = (...path: string[]) => read('notificationSubscriptions', 'subscriptions', type, ...path);
    const title = String(list('deleteSuccess') ?? list('deleteError') ?? '');
    return {
      errorMessage: when(list('deleteError'), 'unsubscribeNotificationError'),
      successMessage: when(list('deleteSuccess'), 'unsubscribeNotification'),
      args: { title },
    };
  });
}

/** Lists aren't here: they tell by themselves what they couldn't load. */
const core: readonly Row[] = [
  at('user', 'uploadingImageErrorCode'),
  ['user', read => ({ warningMessage: read('coverWarning'), showDefaultMessage: false })],
  at('user', 'viewAsError'),
  [
    'firebase',
    read => ({
      errorMessage: when(read('notificationLoadingError'), 'firebase_error'),
      successMessage: when(read('notificationDataLoading'), 'firebase_loading'),
    }),
  ],
  ['appInitialisation', read => ({ errorMessage: when(read('refreshError'), 'refreshError') })],
  // Its form tells of a failure by itself.
  ['appFeedback', read => ({ successMessage: when(read('success'), 'emailSent') })],
  at('blog', 'comment', 'error'),
  at('blog', 'deleteState', 'error'),
  ['bookmarks', read => ({ errorMessage: when(read('createState', 'error'), 'bookmarkCreateError') })],
  ['bookmarks', read => ({ errorMessage: when(read('deleteState', 'error'), 'bookmarkDeleteError') })],
  ['accountSettings', subscriptionEntries],
];

const moderation = ['open', 'close', 'stick', 'unstick', 'superstick'] as const;
const topicActions = [
  ...moderation.map(action => [action, `${action}TopicSuccess`] as const),
  ['spamTopic', 'spamTopicSuccess'] as const,
  ['unspamTopic', 'unspamTopicSuccess'] as const,
  ['trashTopic', 'trashTopicSuccess'] as const,
];

/** The site was told of something: its kind is named in the member's language. */
function reported(read: Read, type = String(read('successReportResponse', 'item_type'))) {
  if (!read('successReportResponse')) return {};
  const name = t([`toasts:reported_${type}`, 'toasts:reported_item']);
  return { successMessage: 'successMessage', args: { report_type: name } };
}

const threadEnds: Readonly<Record<string, string>> = {
  deleteThread: 'deleteConversationMessage',
  banGroupThread: 'banGroupConversationMessage',
  disabledGroupsMessages: 'disabledGroupsMessages',
};

const scheduled = (part: string): Row => [
  'activities',
  read => ({
    successMessage: when(
      read(part, 'success') && read(part, 'data', 'activity_status') === 'scheduled',
      'scheduleActivitySuccess',
    ),
  }),
];

const platform: readonly Row[] = [
  result('move', 'moveErrorMessageCode', 'moveResult', 'moveTopicSuccess'),
  at('media', 'mediaErrorMessageCode', 'errorCode'),
  at('featuredImage', 'activity', 'error', 'errorCode'),
  at('featuredImage', 'group', 'error', 'errorCode'),
  result('merge', 'mergeErrorMessageCode', 'mergeResult', 'mergeTopicSuccess'),
  result('split', 'splitErrorMessageCode', 'splitResult', 'splitTopicSuccess'),
  at('files', 'documentErrorMessageCode'),
  underWay('forums', 'subscribe', 'subscribeForumSuccess'),
  underWay('forums', 'unsubscribe', 'unsubscribeForumSuccess'),
  underWay('topics', 'subscribe', 'subscribeTopicSuccess'),
  underWay('topics', 'unsubscribe', 'unsubscribeTopicSuccess'),
  underWay('topics', 'favorite', 'favoriteTopicSuccess'),
  underWay('topics', 'unfavorite', 'unfavoriteTopicSuccess'),
  [
    'socialGroups',
    read => ({
      errorMessage: read('subscribe', 'errorCode'),
      successMessage: read('subscribe', 'successCode'),
      args: { title: String(read('subscribe', 'title') ?? '') },
    }),
  ],
  at('socialGroups', 'joinError'),
  at('photos', 'updatePhoto', 'error'),
  at('photos', 'deletePhotos', 'error'),
  done('friendRequests', 'create', 'membersFriendRequestCreateSuccess'),
  [
    'friendRequests',
    read =>
      asSent(read('modify', 'acceptError'), {
        successMessage: when(read('modify', 'acceptSuccess'), 'membersFriendAddSuccess'),
      }),
  ],
  [
    'friendRequests',
    read =>
      asSent(read('modify', 'cancelError'), {
        successMessage: when(
          read('modify', 'cancelSuccess'),
          read('modify', 'isRejection')
            ? 'membersFriendRequestRejectSuccess'
            : 'membersFriendRequestCancelSuccess',
        ),
      }),
  ],
  done('friendRequests', 'remove', 'membersFriendRemoveSuccess'),
  loaded('userProfile', 'topicLoading', 'errorCode'),
  [
    'members',
    read => {
      const success = read('follow', 'success');
      return asSent(read('follow', 'error'), {
        successMessage:
          when(success === 'follow', 'membersFriendFollowSuccess') ??
          when(success === 'unfollow', 'membersFriendUnfollowSuccess'),
      });
    },
  ],
  at('polls', 'error'),
  [
    'documents',
    read =>
      asSent(read('updatePost', 'error'), {
        successMessage: when(read('updatePost', 'success') && read('movingPath'), 'moveDocumentSuccess'),
      }),
  ],
  [
    'documents',
    read => ({
      successMessage: when(read('updatePost', 'success') && !read('movingPath'), 'updateDocumentSuccess'),
    }),
  ],
  done('documents', 'createPost', 'createDocumentSuccess'),
  at('documents', 'deleteState', 'error'),
  ['reportUser', read => reported(read, 'member')],
  [
    'activities',
    read => {
      const status = read('deleteState', 'lastDeleted', 'activity_status');
      const type = read('deleteState', 'lastDeleted', 'type');
      return {
        errorMessage:
          when(status === 'scheduled', 'scheduleActivityDeleteSuccess') ??
          when(
            status === 'published',
            type === 'activity_comment' ? 'commentDeleteSuccess' : 'activityDeleteSuccess',
          ),
        isQuietOffline: true, // no failure at all
      };
    },
  ],
  at('activities', 'deleteState', 'error'),
  at('activities', 'createPost', 'error'),
  at('activities', 'editPost', 'error'),
  scheduled('createPost'),
  scheduled('editPost'),
  at('activities', 'reply', 'error'),
  at('activities', 'favorite', 'error'),
  ['activities', read => ({ errorMessage: when(read('pin', 'error'), 'pinActivityError') })],
  ['activities', read => ({ errorMessage: read('notificationStatus', 'error') })],
  [
    'activities',
    read => ({
      successMessage: read('notificationStatus', 'success') && read('notificationStatus', 'data'),
    }),
  ],
  at('activities', 'commentStatus', 'error'),
  [
    'activities',
    read => ({ successMessage: read('commentStatus', 'success') && read('commentStatus', 'data') }),
  ],
  ...topicActions.map(([action, key]) =>
    result('singleTopic', `${action}ErrorMessageCode`, `${action}Result`, key),
  ),
  at('singleTopic', 'newReplyErrorMessageCode'),
  at('singleTopic', 'spamReplyErrorMessageCode'),
  at('singleTopic', 'unspamReplyErrorMessageCode'),
  at('singleTopic', 'trashReplyErrorMessageCode'),
  done('blockUser', 'blocking', 'blockUserSuccess'),
  done('blockUser', 'unblocking', 'unblockUserSuccess'),
  at('singleForum', 'newTopicErrorMessageCode'),
  loaded('singleForum', 'errorCode'),
  result('singleGroup', 'updatingErrorCode', 'updated', 'groupUpdated'),
  done('groupInvites', 'create', 'groupInviteSuccess'),
  at('groupInvites', 'modify', 'acceptError'),
  [
    'groupInvites',
    read =>
      asSent(read('modify', 'cancelError'), {
        successMessage: when(
          read('modify', 'cancelSuccess'),
          read('modify', 'isRejection') ? 'groupInviteRejectSuccess' : 'groupInviteCancelSuccess',
        ),
      }),
  ],
  at('groupRequests', 'createError'),
  at('groupRequests', 'modifyError'),
  ['reportContentRequest', read => reported(read)],
  at('thread', 'actionThread', 'error'),
  [
    'thread',
    read =>
      asSent(read('deleteThread', 'error'), {
        successMessage: threadEnds[String(read('deleteThread', 'data', 'type'))],
        args: { recipient: String(read('deleteThread', 'data', 'recipient') ?? '') },
      }),
  ],
  at('notifications', 'notificationChangeErrorMessageCode'),
  at('notificationSubscriptions', 'updateError'),
];

const learnDash: readonly Row[] = [
  at('courseComments', 'commentState', 'error'),
  at('courseComments', 'deleteState', 'error'),
  at('singleQuizQuestions', 'errorCode'),
  at('singleQuiz', 'completeErrorCode'),
  loaded('singleQuiz', 'errorCode'),
];

const tutor: readonly Row[] = [
  at('tutorLMS', 'singleCourse', 'errorMessage'), // also of joining: offline courses don't load
  at('tutorLMS', 'reviews', 'error', 'message'),
  ['tutorLMS', read => (read('quizzes', 'isToldOnPage') ? {} : asSent(read('quizzes', 'errorMessage')))],
  [
    'tutorLMS',
    read =>
      asSent(read('assignment', 'errorMessage'), { successMessage: read('assignment', 'successMessage') }),
  ],
];

const memberPress: readonly Row[] = [
  at('mplms', 'singleCourse', 'errorMessage'), // also of starting: offline courses don't load
  at('mplms', 'quiz', 'untold'),
  ['mplms', read => ({ successMessage: read('singleAssignment', 'successMessage') })],
  loaded('mplms', 'settings', 'errorMessage'),
];

const rows: readonly Row[] = [
  ...core,
  ...(FeatureManager.getIsPlatformEnabled() ? platform : []),
  ...(FeatureManager.getIsLearnDashEnabled() ? learnDash : []),
  ...(FeatureManager.getIsTutorLMSEnabled() ? tutor : []),
  ...(FeatureManager.getIsMemberPressEnabled() ? memberPress : []),
];
const slices = [...new Set([...rows.map(([slice]) => slice), 'network'])];

let last: { inputs: unknown[]; entries: readonly ToastEntry[] } | undefined;

/** The very same list while none of its slices has changed. */
export function toastsStateSelector(state: RootState): readonly ToastEntry[] {
  const all = state as unknown as Record<string, unknown>;
  const inputs = slices.map(slice => all[slice]);
  if (last?.inputs.every((input, index) => input === inputs[index])) return last.entries;
  const entries = rows.flatMap(([slice, read], row) =>
    [read(reader(all[slice]), state.network.online)]
      .flat()
      .map((entry, at) => ({ ...entry, place: `${row}.${at}` })),
  );
  last = { inputs, entries };
  return entries;
}
