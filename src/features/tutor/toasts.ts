import { outcome, type ToastRows } from '@/ui/toasts/toastTable';

export const toasts: ToastRows = {
  tutorLMS: ({ singleCourse, reviews: { error }, quizzes, assignment, qna, lessons }) => [
    outcome(singleCourse.errorMessage), // also of joining: offline courses don't load
    outcome(typeof error === 'string' ? undefined : error?.message), // a text: the reviews didn't load
    quizzes.isToldOnPage ? {} : outcome(quizzes.errorMessage),
    outcome(assignment.errorMessage, assignment.successMessage),
    outcome(qna.postError),
    outcome(lessons.commentPostError),
  ],
};
