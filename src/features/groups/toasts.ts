/*
 * Maps slices of the store to the toasts they call for, each slice through a function that turns
 * its error and success fields into rows.
 */
import { outcome, type ToastRows, when } from '@/ui/toasts/toastTable';

export const toasts: ToastRows = {
  socialGroups: ({ subscribe: { errorCode, successCode, title }, joinError }) => [
    { errorMessage: errorCode, successMessage: successCode, args: { title } },
    outcome(joinError),
  ],
  singleGroup: ({ updatingErrorCode, updated }) => [
    outcome(updatingErrorCode, when(updated, 'groupUpdated')),
  ],
  // The same cancelSuccess stands for two events; isRejection decides which message is shown.
  groupInvites: ({ create, modify }) => [
    outcome(create.error, when(create.success, 'groupInviteSuccess')),
    outcome(modify.acceptError),
    outcome(
      modify.cancelError,
      when(
        modify.cancelSuccess,
        modify.isRejection ? 'groupInviteRejectSuccess' : 'groupInviteCancelSuccess',
      ),
    ),
  ],
  groupRequests: ({ createError, modifyError, isSettled }) => [
    outcome(createError),
    outcome(modifyError),
    { warningMessage: when(isSettled, 'groupRequestSettled') },
  ],
};
