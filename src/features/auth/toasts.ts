/*
 * Gives the toast table the image, cover and view-as results from the user state.
 */
import { outcome, type ToastRows } from '@/ui/toasts/toastTable';

export const toasts: ToastRows = {
  user: ({ uploadingImageErrorCode, coverWarning, viewAsError }) => [
    outcome(uploadingImageErrorCode),
    { warningMessage: coverWarning, showDefaultMessage: false },
    outcome(viewAsError),
  ],
};
