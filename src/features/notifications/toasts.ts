/*
 * Maps fields of the state to toast rows: loading and its failure under firebase, the error code
 * of a change under notifications.
 */
import { outcome, type ToastRows, when } from '@/ui/toasts/toastTable';

export const pushToasts: ToastRows = {
  firebase: ({ notificationLoadingError, notificationDataLoading }) => [
    {
      errorMessage: when(notificationLoadingError, 'firebase_error'),
      successMessage: when(notificationDataLoading, 'firebase_loading'),
    },
  ],
};

export const communityToasts: ToastRows = {
  notifications: ({ notificationChangeErrorMessageCode }) => [outcome(notificationChangeErrorMessageCode)],
};
