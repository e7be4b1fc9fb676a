import type { ActivityRecord } from '@/api/records/activity';
import type { SimpleLoadingState } from '@/store/simpleLoadingReducer';
import { outcome, type ToastEntry, type ToastKey, type ToastRows, when } from '@/ui/toasts/toastTable';

type Sent = Pick<SimpleLoadingState<ActivityRecord>, 'success' | 'data'>;

const scheduled = ({ success, data }: Sent): ToastEntry => ({
  successMessage: when(success && data?.activity_status === 'scheduled', 'scheduleActivitySuccess'),
});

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
    const { activity_status: status = '', type } = lastDeleted ?? {};
    const isComment = status === 'published' && type === 'activity_comment';
    return [
      {
        errorMessage: isComment ? 'commentDeleteSuccess' : deletions[status],
        isQuietOffline: true, // no failure at all
      },
      outcome(error),
      outcome(createPost.error),
      outcome(editPost.error),
      scheduled(createPost),
      scheduled(editPost),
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
