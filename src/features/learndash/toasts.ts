/*
 * Lists which errors in the learning state become toasts: failed actions go through outcome, while
 * a quiz that couldn't be loaded goes through notLoaded.
 */
import { notLoaded, outcome, type ToastRows } from '@/ui/toasts/toastTable';

export const toasts: ToastRows = {
  assignments: ({ deleteError }) => [outcome(deleteError)],
  courseComments: ({ commentState, deleteState }) => [
    outcome(commentState.error),
    outcome(deleteState.error),
  ],
  singleQuizQuestions: ({ errorCode }) => [outcome(errorCode)],
  singleQuiz: ({ completeErrorCode, errorCode }) => [outcome(completeErrorCode), notLoaded(errorCode)],
};
