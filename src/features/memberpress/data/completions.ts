/** Whatever is completed moves the marks, the locks and the progress of its course. */
export const completions = [
  'MP_LMS_SINGLE_QUIZ_SUBMIT_SUCCESS',
  'MP_LMS_SINGLE_LESSON_COMPLETE_REQUEST_SUCCESS',
  'MP_LMS_SINGLE_ASSIGNMENT_COMPLETE_REQUEST_SUCCESS',
] as const;
