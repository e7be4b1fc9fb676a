/*
 * Describes the requests of the Tutor LMS screens, from the course list to marking notifications
 * as read. Most go to the app's own Tutor routes, a few to the plugin's, and categories and tags
 * to WordPress. Simple entries list their arguments as ids followed by headers; those with a body
 * or an unusual path have a `with` that names each part of the request. Such a function can
 * replace the path: the course list appends its ready-made query text, and marking notifications
 * as read moves to the route of a single notification when the body has an id.
 */
import type { Id } from '@/common/records';
import type { FilePart } from '@/platform/http/types';
import type { CategoryRecord } from '@/records/blog';
import type {
  TutorAnnouncementRecord,
  TutorAssignmentRecord,
  TutorAttemptResultRecord,
  TutorCommentRecord,
  TutorContentRecord,
  TutorCourseRecord,
  TutorFile,
  TutorGradebookRecord,
  TutorLessonRecord,
  TutorNotificationRecord,
  TutorQuestionRecord,
  TutorQuizRecord,
  TutorReviewsRecord,
  TutorSettingsRecord,
} from '@/records/tutor';

import { type Query, routes, wordpress } from '../endpoint';
import { toForm } from '../form';
import type { HeaderValues } from '../request';

/**
 * The body of postCourseReview, sent whole and under these very names, so renaming a field changes
 * what the site receives. That explains the mixed spelling: course_id and user_id sit next to
 * reviewId. The reviewId has a second use, as the id in the path 'reviews/:', and so appears both
 * in the address and in the body.
 */
interface CourseReview {
  /**
   * Passed on as given; no range is checked or rounding done on the way.
   */
  rating: number;
  review: string;
  /**
   * The course is named only here, since the path of a review has room for the review's id and no
   * other.
   */
  course_id: Id;
  user_id: Id;
  /**
   * Missing or null for a first review, in which case the list of ids still has one entry, without
   * a value.
   */
  reviewId?: Id | null; // of the earlier review that this one replaces
}

// Every call ends with the headers of the member's Tutor LMS account, which follow the ids directly.
const headersAfterIds = { haveData: false };
/**
 * The option matters for entries that list their arguments without a `with`: what follows the ids
 * is then taken as headers, not as a query or body. In getTutorLessonComments(8, headers) the 8
 * fills the colon and the second argument is the headers; 'settings' has no colon, so its first
 * argument is already the headers. An entry here that needs data must therefore name it in a
 * `with`, as completeTutorQuiz does with the answers. Moving an entry to a group of routes without
 * the option would change the meaning of its second argument.
 */
const courses = routes('wp-json/fenwix-app/tutor/v1/', headersAfterIds);
/**
 * Serves the announcements, the ratings and the posting of reviews, with the same rule for
 * arguments as `courses`. The two prefixes are close but not interchangeable, as the paths behind
 * them differ. A rating's path has two colons for the same course, so getCourseRating gives its id
 * twice: course 8 asks for 'course-rating/8?id=8'.
 */
const plugin = routes('wp-json/tutor/v1/', headersAfterIds);

/** Tutor LMS: courses, lessons, quizzes, assignments, questions, notifications. */
export const tutor = {
  getTutorSettings: courses.get<[headers?: HeaderValues]>('settings').any<TutorSettingsRecord>(),
  getTutorCourses: courses
    .get('courses/')
    .with((query: string, headers?: HeaderValues) => ({ path: `courses/?${query}`, headers }))
    .anyFull<TutorCourseRecord[]>(),
  getSingleTutorCourses: courses
    .get<[courseId: Id, headers?: HeaderValues]>('courses/:?_embed=true')
    .any<TutorCourseRecord>(),
  enrollTutorCourse: courses
    .post<[courseId: Id, headers?: HeaderValues]>('courses/:/enroll')
    .record<object>(),
  completeTutorCourse: courses
    .post<[courseId: Id, headers?: HeaderValues]>('courses/:/complete')
    .record<object>(),
  resetTutorCourse: courses.post<[courseId: Id, headers?: HeaderValues]>('courses/:/reset').record<object>(),
  getTutorCourseContent: courses
    .get<[courseId: Id, headers?: HeaderValues]>('courses/:/content')
    .any<Partial<TutorContentRecord>>(),
  getTutorCourseResources: courses
    .get<[courseId: Id, headers?: HeaderValues]>('courses/:/resources')
    .any<TutorFile[]>(),
  getTutorCourseCategory: wordpress
    .get<[query: Query, headers?: HeaderValues]>('course-category')
    .any<CategoryRecord[]>(),
  getTutorCourseTag: wordpress
    .get<[query: Query, headers?: HeaderValues]>('course-tag')
    .any<CategoryRecord[]>(),
  getTutorCourseGrade: courses
    .get<[courseId: Id, headers?: HeaderValues]>('courses/:/gradebook')
    .any<TutorGradebookRecord>(),
  getTutorCourseAnnouncement: plugin
    .get<[courseId: Id, headers?: HeaderValues]>('course-announcement/:')
    .record<{ data: TutorAnnouncementRecord[] }>(),
  getCourseRating: plugin
    .get('course-rating/:?id=:')
    .with((courseId: Id, headers?: HeaderValues) => ({ ids: [courseId, courseId], headers }))
    .record<TutorReviewsRecord>(),
  postCourseReview: plugin
    .post('reviews/:')
    .with((review: CourseReview, headers?: HeaderValues) => ({
      ids: [review.reviewId],
      data: review,
      headers,
    }))
    .record<object>(),

  getTutorSingleLesson: courses
    .get<[lessonId: Id, headers?: HeaderValues]>('lessons/:')
    .record<TutorLessonRecord>(),
  completeTutorSingleLesson: courses
    .post<[lessonId: Id, headers?: HeaderValues]>('lessons/:/complete')
    .record<object>(),
  getTutorLessonComments: courses
    .get<[lessonId: Id, headers?: HeaderValues]>('lessons/:/comments')
    .any<TutorCommentRecord[]>(),
  postTutorLessonComment: courses
    .post('lessons/:/comments')
    .with((lessonId: Id, content: string, parent?: Id | null, headers?: HeaderValues) => ({
      ids: [lessonId],
      data: toForm({ ...(parent ? { parent } : { id: lessonId }), content }),
      headers,
    }))
    .done<TutorCommentRecord>(),
  getTutorSingleQuiz: courses.get<[quizId: Id, headers?: HeaderValues]>('quiz/:').record<TutorQuizRecord>(),
  startTutorQuiz: courses
    .post<[quizId: Id, headers?: HeaderValues]>('quiz/:/start')
    .record<TutorQuizRecord>(),
  completeTutorQuiz: courses
    .post('quiz/:/complete')
    .with((quizId: Id, answers: object, headers?: HeaderValues) => ({
      ids: [quizId],
      data: answers,
      headers,
    }))
    .record<object>(),
  getTutorAttemptDetails: courses
    .get<[attemptId: Id, headers?: HeaderValues]>('attempt/:/result')
    .any<TutorAttemptResultRecord[]>(),

  getTutorSingleAssignment: courses
    .get<[assignmentId: Id, headers?: HeaderValues]>('assignments/:')
    .any<TutorAssignmentRecord>(),
  getTutorStartAssignment: courses
    .post<[assignmentId: Id, headers?: HeaderValues]>('assignments/:/start')
    .record<TutorAssignmentRecord>(),
  postTutorAssignment: courses
    .post('assignments/:/submit/:')
    .with(
      (
        assignmentId: Id,
        submittingId: Id,
        content: string,
        files?: readonly FilePart[] | null,
        headers?: HeaderValues,
      ) => ({
        ids: [assignmentId, submittingId],
        data: toForm({ content, 'attached_assignment_files[]': [...(files ?? [])] }),
        headers,
      }),
    )
    .record<TutorAssignmentRecord>(),
  deleteAssignmentAttachment: courses
    .post('assignments/:/delete-attachment/:')
    .with((assignmentId: Id, submittingId: Id, body: { file_name: string }, headers?: HeaderValues) => ({
      ids: [assignmentId, submittingId],
      data: body,
      headers,
    }))
    .done<unknown>(),

  getTutorCourseQnAQuestions: courses
    .get<[courseId: Id, headers?: HeaderValues]>('courses/:/questions')
    .any<TutorQuestionRecord[]>(),
  getTutorCourseQnAAnswers: courses
    .get<[courseId: Id, questionId: Id, headers?: HeaderValues]>('courses/:/questions/:/answers')
    .any<TutorQuestionRecord[]>(),
  postCourseQnAQuestion: courses
    .post('courses/:/questions')
    .with((question: { question: string; courseId: Id }, headers?: HeaderValues) => ({
      ids: [question.courseId],
      data: question,
      headers,
    }))
    .record<TutorQuestionRecord>(),
  postCourseQnAAnwser: courses
    .post('courses/:/questions/:/answers')
    .with((answer: { answer: string; courseId: Id; questionId: Id }, headers?: HeaderValues) => ({
      ids: [answer.courseId, answer.questionId],
      data: answer,
      headers,
    }))
    .record<TutorQuestionRecord>(),
  getTutorNotifications: courses
    .get('notifications')
    .with((query?: Query, headers?: HeaderValues) => ({ data: query, headers }))
    .any<TutorNotificationRecord[]>(),
  tutorMarkNotificationsRead: courses
    .post('notifications/mark-all-read')
    .with((body: { id?: Id | null }, headers?: HeaderValues) =>
      body.id
        ? { path: 'notifications/:/read', ids: [body.id], data: body, headers }
        : { data: body, headers },
    )
    .done<unknown>(),
  tutorMarkNotificationsUnRead: courses
    .post<[headers?: HeaderValues]>('notifications/mark-all-unread')
    .done<unknown>(),
};
