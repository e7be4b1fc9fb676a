/*
 * Maps the documents' request states to toasts. A successful update counts as a move when
 * movingPath is set, so it gets one success message, not two.
 */
import { outcome, type ToastRows, when } from '@/ui/toasts/toastTable';

export const toasts: ToastRows = {
  documents: ({ updatePost, movingPath, createPost, deleteState }) => [
    outcome(updatePost.error, when(updatePost.success && movingPath, 'moveDocumentSuccess')),
    { successMessage: when(updatePost.success && !movingPath, 'updateDocumentSuccess') },
    outcome(createPost.error, when(createPost.success, 'createDocumentSuccess')),
    outcome(deleteState.error),
  ],
};
