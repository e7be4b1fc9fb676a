/*
 * Builds toast rows from two slices of settings state: a row for each notification subscription
 * type, telling how its removal ended, and one for the outcome of an update.
 */
import { outcome, type ToastRows, when } from '@/ui/toasts/toastTable';

export const toasts: ToastRows = {
  accountSettings: ({ notificationSubscriptions: { subscriptionTypes, subscriptions } }) =>
    (subscriptionTypes.data ?? []).map(({ type }) => {
      // A type with no subscription entry falls back to an empty object, so neither message
      // applies.
      const { deleteError, deleteSuccess } = subscriptions[type] ?? {};
      return {
        errorMessage: when(deleteError, 'unsubscribeNotificationError'),
        successMessage: when(deleteSuccess, 'unsubscribeNotification'),
        args: { title: String(deleteSuccess || deleteError || '') },
      };
    }),
  notificationSubscriptions: ({ updateError }) => [outcome(updateError)],
};
