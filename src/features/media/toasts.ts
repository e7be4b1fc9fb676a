/*
 * Offers the errors of photo updates and deletions as toasts.
 */
import { outcome, type ToastRows } from '@/ui/toasts/toastTable';

export const toasts: ToastRows = {
  photos: ({ updatePhoto, deletePhotos }) => [outcome(updatePhoto.error), outcome(deletePhotos.error)],
};
