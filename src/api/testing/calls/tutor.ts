/*
 * Gives one example call for each Tutor method, with the request expected from it. Each takes
 * extra headers as its last argument, and `Authorization` is expected back in lower case, as Node
 * reports it. Comments and assignments are sent as multipart forms, the other bodies as JSON.
 */
import { type Calls, picture } from '../call';

/**
 * Ids that go into the path aren't taken out of the body: an answer with `courseId: 3` and
 * `questionId: 7` goes to `courses/3/questions/7/answers` and still holds both. A reply names its
 * parent, so 4 and 9 give `lessons/4` and `parent=9`; without a parent the form has `id=4`
 * instead. The courses query is passed as ready text and must arrive unchanged, colon included.
 * The `[]` in the field name of the attachments makes PHP collect repeated fields into a list. A
 * review without `reviewId` goes to the bare `reviews/`, which creates one.
 */
export const tutorCalls = {
  enrollTutorCourse: {
    args: [3, { Authorization: 'Basic x' }],
    sends: 'POST fenwix-app/tutor/v1/courses/3/enroll',
    headers: { authorization: 'Basic x' },
    checks: 'record',
  },
  getTutorCourses: {
    args: ['page=2&search=a:b', { Authorization: 'Basic x' }],
    sends: 'GET fenwix-app/tutor/v1/courses/?page=2&search=a:b',
    headers: { authorization: 'Basic x' },
    gives: 'response',
  },
  getCourseRating: {
    args: [5, { Authorization: 'Basic x' }],
    sends: 'GET tutor/v1/course-rating/5?id=5',
    headers: { authorization: 'Basic x' },
    checks: 'record',
  },
  postCourseReview: {
    args: [{ rating: 4, review: 'Good', course_id: 3, user_id: 5 }, { Authorization: 'Basic x' }],
    sends: 'POST tutor/v1/reviews/',
    body: { rating: 4, review: 'Good', course_id: 3, user_id: 5 },
    headers: { authorization: 'Basic x' },
    checks: 'record',
  },
  postTutorLessonComment: {
    args: [4, 'Nice', 9, { Authorization: 'Basic x' }],
    sends: 'POST fenwix-app/tutor/v1/lessons/4/comments',
    body: ['parent=9', 'content=Nice'],
    headers: { authorization: 'Basic x' },
  },
  completeTutorQuiz: {
    args: [4, { 1: 'a' }, { Authorization: 'Basic x' }],
    sends: 'POST fenwix-app/tutor/v1/quiz/4/complete',
    body: { 1: 'a' },
    headers: { authorization: 'Basic x' },
    checks: 'record',
  },
  postTutorAssignment: {
    args: [4, 8, 'Done', [{ uri: picture, type: 'image/png', name: 'a.png' }], { Authorization: 'Basic x' }],
    sends: 'POST fenwix-app/tutor/v1/assignments/4/submit/8',
    body: ['content=Done', 'attached_assignment_files[]=a.png (image/png)'],
    headers: { authorization: 'Basic x' },
  },
  deleteAssignmentAttachment: {
    args: [4, 8, { file_name: 'a.png' }, { Authorization: 'Basic x' }],
    sends: 'POST fenwix-app/tutor/v1/assignments/4/delete-attachment/8',
    body: { file_name: 'a.png' },
    headers: { authorization: 'Basic x' },
  },
  postCourseQnAQuestion: {
    args: [{ question: 'Why?', courseId: 3 }, { Authorization: 'Basic x' }],
    sends: 'POST fenwix-app/tutor/v1/courses/3/questions',
    body: { question: 'Why?', courseId: 3 },
    headers: { authorization: 'Basic x' },
    checks: 'record',
  },
  postCourseQnAAnwser: {
    args: [{ answer: 'So', courseId: 3, questionId: 7 }, { Authorization: 'Basic x' }],
    sends: 'POST fenwix-app/tutor/v1/courses/3/questions/7/answers',
    body: { answer: 'So', courseId: 3, questionId: 7 },
    headers: { authorization: 'Basic x' },
    checks: 'record',
  },
  getTutorNotifications: {
    args: [{ page: 2 }, { Authorization: 'Basic x' }],
    sends: 'GET fenwix-app/tutor/v1/notifications?page=2',
    headers: { authorization: 'Basic x' },
  },
  tutorMarkNotificationsRead: {
    args: [{ id: 12 }, { Authorization: 'Basic x' }],
    sends: 'POST fenwix-app/tutor/v1/notifications/12/read',
    body: { id: 12 },
    headers: { authorization: 'Basic x' },
  },
} satisfies Calls;
