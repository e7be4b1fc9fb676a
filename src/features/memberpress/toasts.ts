/*
 * Names the messages of courses, quizzes, assignments and settings that become toasts, and whether
 * as an outcome or a failed load.
 */
import { notLoaded, outcome, type ToastRows } from '@/ui/toasts/toastTable';

export const toasts: ToastRows = {
  mplms: ({ singleCourse, quiz, singleAssignment, settings }) => [
    outcome(singleCourse.errorMessage), // also of starting: offline courses don't load
    outcome(quiz.untold),
    outcome(singleAssignment.untold, singleAssignment.successMessage),
    notLoaded(settings.errorMessage),
  ],
};
