/*
 * Derives the toasts of the activity feature from its slice of the state. The function under
 * activities takes the request records of that slice and returns a fixed series of rows, in which
 * a message is filled only when its condition holds.
 */
import type { ActivityRecord } from '@/records/activity';
import { outcome, type ToastKey, type ToastRows, when } from '@/ui/toasts/toastTable';

/**
 * A missing post counts as not scheduled.
 */
const isScheduled = (post: ActivityRecord | null) => post?.activity_status === 'scheduled';

/**
 * Any other status finds nothing here and so gives no message.
 */
const deletions: Readonly<Record<string, ToastKey>> = {
  scheduled: 'scheduleActivityDeleteSuccess',
  published: 'activityDeleteSuccess',
};

export const toasts: ToastRows = {
  activities({
    deleteState: { lastDeleted, error },
    createPost,
    editPost,
    reply,
    favorite,
    pin,
    notificationStatus,
    commentStatus,
  }) {
    // Before any deletion lastDeleted is empty: status becomes '', which has no entry in
    // deletions, and the first row stays without a message.
    const { activity_status: status = '', type } = lastDeleted ?? {};
    // Comments are told apart by type, since a published post has the same status.
    const isComment = status === 'published' && type === 'activity_comment';
    return [
      {
        errorMessage: isComment ? 'commentDeleteSuccess' : deletions[status],
        isQuietOffline: true, // no failure at all
      },
      outcome(error),
      outcome(createPost.error),
      outcome(editPost.error),
      {
        successMessage: when(
          createPost.success,
          isScheduled(createPost.data) ? 'scheduleActivitySuccess' : 'newActivitySuccess', // below a pinned one
        ),
      },
      { successMessage: when(editPost.success && isScheduled(editPost.data), 'scheduleActivitySuccess') },
      outcome(reply.error),
      outcome(favorite.error),
      { errorMessage: when(pin.error, 'pinActivityError') },
      { errorMessage: notificationStatus.error },
      { successMessage: notificationStatus.success && notificationStatus.data },
      outcome(commentStatus.error),
      { successMessage: commentStatus.success && commentStatus.data },
    ];
  },
};
