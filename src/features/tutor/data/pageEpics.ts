/*
 * Epics for the resources, marks, questions and answers of a course and for the member's
 * notifications. Each names the request it listens to, the call to the site and the actions for
 * loading, success and failure; the builders join these parts. Actions about questions carry the
 * course's id and those about answers the question's id, so their state can be kept by that id.
 * Posting goes through `sendOnce`, which gets both a way to send and a way to look at what the
 * site has.
 */
import type { TutorQuestionRecord } from '@/records/tutor';
import { sendOnce } from '@/store/sendOnce';

import { courseResourcesFailure, courseResourcesLoading, courseResourcesSuccess } from './courseActions';
import * as actionsOf from './studyActions';
import { createIdEpic, createTutorEpic } from './tutorRequest';

/**
 * For requests that need nothing but an id. The call is given by the name of the api's method.
 */
export const getCourseResources = createIdEpic(
  ['TUTOR_COURSE_RESOURCES_REQUEST'],
  'getTutorCourseResources',
  courseResourcesLoading,
  courseResourcesSuccess,
  courseResourcesFailure,
);

export const getTutorCourseGrade = createIdEpic(
  ['TUTOR_COURSE_GRADE_REQUEST'],
  'getTutorCourseGrade',
  actionsOf.tutorCourseGradeLoading,
  actionsOf.tutorCourseGradeSuccess,
  actionsOf.tutorCourseGradeFailure,
);

export const tutorCourseQnAQuestions = createTutorEpic(['TUTOR_COURSE_QnA_QUESTIONS_REQUEST'], {
  call: (api, { courseId }, headers) => api.getTutorCourseQnAQuestions(courseId, headers),
  loading: ({ courseId }) => actionsOf.courseQnAQuestionsLoading(courseId),
  success: ({ courseId }, questions) => actionsOf.courseQnAQuestionsSuccess(courseId, questions),
  failure: ({ courseId }, message) => actionsOf.courseQnAQuestionsFailure(courseId, message),
});

export const tutorCourseQnAAnswers = createTutorEpic(['TUTOR_COURSE_QAN_ANSWER_REQUEST'], {
  // The site needs the course and the question, but the actions below carry the question's id
  // alone.
  call: (api, { courseId, questionId }, headers) =>
    api.getTutorCourseQnAAnswers(courseId, questionId, headers),
  loading: ({ questionId }) => actionsOf.courseQnAAnswersLoading(questionId),
  success: ({ questionId }, answers) => actionsOf.courseQnAAnswersSuccess(questionId, answers),
  failure: ({ questionId }, message) => actionsOf.courseQnAAnswersFailure(questionId, message),
});

/**
 * Brings questions and answers into one shape to look through. Both use the same record type with
 * the text in different fields, so the question's text is taken unless it is null or undefined,
 * and then the answer's. The place comes from the request and not from the record, and the whole
 * record goes along so that it isn't lost.
 */
const madeAt = (place: unknown) => (all: readonly TutorQuestionRecord[]) =>
  all.map(record => ({
    author: record.user_id,
    place,
    text: record.question_content ?? record.answer_content,
    date: record.created_at_gmt,
    record,
  }));

export const tutorCoursePostQnAQuestion = createTutorEpic(['TUTOR_COURSE_QnA_POST_REQUEST'], {
  call: (api, { text: question, courseId }, headers, state) =>
    sendOnce({
      state,
      kind: 'question',
      place: courseId,
      text: question,
      send: () => api.postCourseQnAQuestion({ question, courseId }, headers),
      // The place is the same `courseId` as above, and `madeAt` uses the same names `place` and
      // `text`, so a listed question can be held against the one to send. Change both sides
      // together. Being a function, it costs a request only when called.
      look: () => api.getTutorCourseQnAQuestions(courseId, headers).then(madeAt(courseId)),
    }),
  loading: ({ courseId }) => actionsOf.courseQnAPostLoading(courseId),
  success: ({ courseId }, question) => actionsOf.courseQnAPostSuccess(courseId, question),
  failure: ({ courseId }, message) => actionsOf.courseQnAPostFailure(courseId, message),
});

export const tutorCoursePostQnAAnswer = createTutorEpic(['TUTOR_COURSE_QnA_ANSWER_POST_REQUEST'], {
  // Here the place is the question and not the course: the same words under two questions are two
  // different answers.
  call: (api, { text: answer, courseId, questionId }, headers, state) =>
    sendOnce({
      state,
      kind: 'answer',
      place: questionId,
      text: answer,
      send: () => api.postCourseQnAAnwser({ answer, courseId, questionId }, headers),
      // Asks for the answers to this question only, and gives them the same place as the answer to
      // send.
      look: () => api.getTutorCourseQnAAnswers(courseId, questionId, headers).then(madeAt(questionId)),
    }),
  loading: ({ questionId }) => actionsOf.courseQnAAnswerPostLoading(questionId),
  success: ({ questionId }, answer) => actionsOf.courseQnAAnswerPostSuccess(questionId, answer),
  failure: ({ questionId }, message) => actionsOf.courseQnAAnswerPostFailure(questionId, message),
});

export const tutorNotifications = createTutorEpic(['TUTOR_COURSE_NOTIFICATIONS_REQUEST'], {
  call: (api, _action, headers) => api.getTutorNotifications({}, headers),
  loading: actionsOf.tutorNotificationsLoading,
  success: (_action, updates) => actionsOf.tutorNotificationsSuccess(updates),
  failure: (_action, message) => actionsOf.tutorNotificationsFailure(message),
});

export const tutorNotificationsMarkRead = createTutorEpic(['TUTOR_COURSE_NOTIFICATIONS_MARK_READ_REQUEST'], {
  // Without an id an empty object is sent, and the id in the success action is undefined too, on
  // which the reducer marks the whole list. With id 12 both the site and the reducer deal with
  // that one only.
  call: (api, { id }, headers) => api.tutorMarkNotificationsRead(id ? { id } : {}, headers),
  loading: ({ id }) => actionsOf.tutorMarkNotificationReadLoading(id),
  // The answer of the site isn't used. The id from the request tells the reducer what to mark, so
  // it must be passed on.
  success: ({ id }) => actionsOf.tutorMarkNotificationReadSuccess(id),
  failure: ({ id }, message) => actionsOf.tutorMarkNotificationReadFailure(id, message),
});

export const tutorNotificationsMarkUnRead = createTutorEpic(
  ['TUTOR_COURSE_NOTIFICATIONS_MARK_ALL_UNREAD_REQUEST'],
  {
    // There is no form for a single notification here: the call takes only the headers, and on
    // success the reducer turns the whole list to unread.
    call: (api, _action, headers) => api.tutorMarkNotificationsUnRead(headers),
    loading: actionsOf.tutorMarkNotificationUnReadLoading,
    success: actionsOf.tutorMarkNotificationUnReadSuccess,
    failure: (_action, message) => actionsOf.tutorMarkNotificationUnReadFalure(message),
  },
);
