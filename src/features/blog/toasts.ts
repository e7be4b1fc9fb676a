/*
 * Turns failed comment, deletion and bookmark requests into toast rows, one for each request,
 * built from its error.
 */
import { outcome, type ToastRows, when } from '@/ui/toasts/toastTable';

export const toasts: ToastRows = {
  blog: ({ comment, deleteState }) => [outcome(comment.error), outcome(deleteState.error)],
  bookmarks: ({ createState, deleteState }) => [
    { errorMessage: when(createState.error, 'bookmarkCreateError') },
    { errorMessage: when(deleteState.error, 'bookmarkDeleteError') },
  ],
};
