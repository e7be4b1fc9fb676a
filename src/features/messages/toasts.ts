/*
 * Turns the results of thread actions and deletions into rows for the toasts.
 */
import { outcome, type ToastKey, type ToastRows } from '@/ui/toasts/toastTable';

/**
 * Keys are the `type` of a finished deletion; any other type gets no success message.
 */
const ends: Readonly<Record<string, ToastKey>> = {
  deleteThread: 'deleteConversationMessage',
  banGroupThread: 'banGroupConversationMessage',
  disabledGroupsMessages: 'disabledGroupsMessages',
};

export const toasts: ToastRows = {
  thread: ({ actionThread, deleteThread: { error, success, data } }) => [
    outcome(actionThread.error),
    {
      ...outcome(error, success ? ends[data?.type ?? ''] : undefined),
      args: { recipient: data?.recipient ?? '' },
    },
  ],
};
