import { type ToastRows, when } from '@/ui/toasts/toastTable';

export const toasts: ToastRows = {
  // The form tells of a failure by itself.
  appFeedback: ({ success }) => [{ successMessage: when(success, 'emailSent') }],
};
