import { getMimeType } from '@/common/files';
import type { Id } from '@/common/records';
import type { HttpRequest } from '@/platform/http/types';
import type { CommentRecord } from '@/records/blog';
import type { DeletedRecord } from '@/records/common';
import type {
  AssignmentRecord,
  CertificateRecord,
  CourseCategoryRecord,
  CourseRecord,
  CourseTreeRecord,
  LeaderboardRecord,
  LearnTopicRecord,
  LessonRecord,
  QuizAttemptRecord,
  QuizQuestionRecord,
  QuizRecord,
  QuizResultRecord,
  QuizUploadRecord,
  QuizVerdictRecord,
} from '@/records/learndash';
import type { MemberRecord } from '@/records/members';

import { type Query, type QueryWith, type Token, routes } from '../endpoint';
import { toForm } from '../form';
import { formText } from '../formText';
import type { HeaderValues } from '../request';

type OnProgress = HttpRequest['onUpload'];
type Completion = 'complete' | 'incomplete';
type Cookie = string | null; // what the member has watched and waited for, as LearnDash notes it

/** The course, lesson and topic that a quiz hangs on. */
interface QuizOwners {
  course_id?: Id;
  lesson_id?: Id | null;
  topic_id?: Id | null;
}

interface PickedFile {
  uri: string;
  name?: string;
  type?: string;
}

const learn = routes('wp-json/fenwix-app/learndash/v1/');
const withCookie = (cookie?: Cookie) => (cookie ? { Cookie: cookie } : {});

/** LearnDash: courses, lessons, topics, assignments, quizzes. */
export const learndash = {
  getCoursesFull: learn.get<[query: Query]>('courses').listFull<CourseRecord>(),
  getCourses: learn.get<[query: Query]>('courses').list<CourseRecord>(),
  getMyCourses: learn
    .get('courses')
    .with((accessToken: Token, query: Query, appId: string, appVersion: string) => ({
      data: { mycourses: 1, ...query },
      as: { accessToken, appId, appVersion },
    }))
    .list<CourseRecord>(),
  getCategoriesWithCoursesFull: learn
    .get<[query: Query]>('course-categories')
    .listFull<CourseCategoryRecord>(),
  getCategoriesWithCourses: learn.get<[query: Query]>('course-categories').list<CourseCategoryRecord>(),
  getSingleCourse: learn.get<[courseId: Id, query?: Query]>('courses/:').record<CourseRecord>(),
  getCourseDetails: learn
    .get('courses/:/details')
    .with((courseId: Id, cookie?: Cookie) => ({
      ids: [courseId],
      data: { course_quiz: true },
      headers: withCookie(cookie),
    }))
    .record<CourseTreeRecord>(),
  getCourseMembers: learn.get<[courseId: Id, query?: Query]>('courses/:/members').list<MemberRecord>(),
  enrollCourse: learn
    .post('courses/:/enroll')
    .with((courseId: Id) => ({ ids: [courseId], data: '' }))
    .record<object>(),
  getMyCertificates: learn
    .get('certificates')
    .with((accessToken: Token, query: Query, appId: string, appVersion: string) => ({
      data: query,
      as: { accessToken, appId, appVersion },
    }))
    .list<CertificateRecord>(),
  getResults: learn.get('quiz/user_quizdata').list<QuizAttemptRecord>(),

  getLessons: learn.get<[query: Query]>('lessons').list<LessonRecord>(),
  getLessonsOfCourse: learn
    .get('lessons')
    .with((courseId: Id) => ({ data: { course_id: courseId, per_page: 100 } }))
    .list<LessonRecord>(),
  getLesson: learn
    .get('lessons/:')
    .with((lessonId: Id, query?: Query, cookie?: Cookie) => ({
      ids: [lessonId],
      data: query,
      headers: withCookie(cookie),
    }))
    .record<LessonRecord>(),
  completeLesson: learn
    .post('lessons/:/:?_embed=1&course_id=:')
    .with((lessonId: Id, courseId: Id, action: Completion, headers?: HeaderValues) => ({
      ids: [lessonId, action, courseId],
      data: '',
      headers,
    }))
    .record<LessonRecord>(),
  getTopics: learn.get<[query: Query]>('topics').list<LearnTopicRecord>(),
  loadTopicsOfLesson: learn
    .get<[lessonId: Id, courseId: Id, query?: Query]>('topics/?lesson_id=:&course_id=:&orderby=id&order=asc')
    .list<LearnTopicRecord>(),
  getSingleTopic: learn
    .get('topics/:')
    .with((topicId: Id, query: Query = { _embed: true }, cookie?: Cookie) => ({
      ids: [topicId],
      data: query,
      headers: withCookie(cookie),
    }))
    .record<LearnTopicRecord>(),
  completeTopic: learn
    .post('topics/:/:?_embed=1&lesson_id=:&course_id=:')
    .with((topicId: Id, lessonId: Id, courseId: Id, action: Completion, headers?: HeaderValues) => ({
      ids: [topicId, action, lessonId, courseId],
      data: '',
      headers,
    }))
    .record<LearnTopicRecord>(),

  fetchAssignments: learn
    .get('assignments/:')
    .with(
      (
        accessToken: Token,
        { lesson_topic_id, ...query }: QueryWith<'lesson_topic_id'>,
        appId: string,
        appVersion: string,
      ) => ({ ids: [lesson_topic_id], data: query, as: { accessToken, appId, appVersion } }),
    )
    .list<AssignmentRecord>(),
  uploadAssignment: learn
    .post('assignments/:/upload')
    .with((file: { uri: string; name: string }, lessonTopicId: Id, onUpload?: OnProgress) => ({
      ids: [lessonTopicId],
      data: toForm({ attachment: { ...file, type: getMimeType(file.name.split('/').pop())?.toLowerCase() } }),
      onUpload,
    }))
    .recordFull<AssignmentRecord>(),
  deleteAssignment: learn
    .delete('assignments/:/:')
    .with((assignmentId: Id, lessonTopicId: Id) => ({ ids: [lessonTopicId, assignmentId] }))
    .record<DeletedRecord<AssignmentRecord>>('deleted', 'previous'),
  getAssignmentSingleComments: learn
    .get('assignments/:/comments/:')
    .with(({ lesson_topic_id, assignment_id, ...query }: QueryWith<'lesson_topic_id' | 'assignment_id'>) => ({
      ids: [lesson_topic_id, assignment_id],
      data: query,
    }))
    .listFull<CommentRecord>(),
  createAssignmentComment: learn
    .post('assignments/:/comments/:')
    .with(
      ({ lesson_topic_id, assignment_id, ...comment }: QueryWith<'lesson_topic_id' | 'assignment_id'>) => ({
        ids: [lesson_topic_id, assignment_id],
        data: comment,
      }),
    )
    .record<CommentRecord>(),
  deleteAssignmenComment: learn
    .delete('assignments/:/comments/:/:')
    .with((comment: { lesson_topic_id: Id; assignment_id: Id; comment_id: Id }) => ({
      ids: [comment.lesson_topic_id, comment.assignment_id, comment.comment_id],
    }))
    .done<DeletedRecord<CommentRecord> | CommentRecord>(),

  getQuiz: learn
    .get('quiz/:')
    .with((quizId: Id, query?: Query, cookie?: Cookie) => ({
      ids: [quizId],
      data: query,
      headers: withCookie(cookie),
    }))
    .record<QuizRecord>(),
  startQuiz: learn
    .post('quiz/:/start')
    .with((quizId: Id, body: object, owners: QuizOwners, cookie?: Cookie, guest?: object) => ({
      path: `quiz/:/start?${formText({
        course: owners.course_id,
        lesson: owners.lesson_id || undefined,
        topic: owners.topic_id || undefined,
      })}`,
      ids: [quizId],
      data: { ...body, ...guest },
      headers: withCookie(cookie),
    }))
    .list<QuizQuestionRecord>(),
  checkAnswer: learn
    .post('quiz/:/check?course_id=:')
    .with(
      (
        quizId: Id,
        questionIndex: number,
        answer: unknown,
        guest: object | null | undefined,
        courseId: Id,
        cookie?: Cookie,
      ) => ({
        ids: [quizId, courseId],
        data: formText({ answer: { [questionIndex]: answer }, ...guest }),
        headers: withCookie(cookie),
      }),
    )
    .recordFull<QuizVerdictRecord>(),
  saveQuiz: learn
    .post('quiz/:/cookies?course_id=:')
    .with((quizId: Id, courseId: Id, results: unknown) => ({
      ids: [quizId, courseId],
      data: { results, quiz_started: Date.now() },
    }))
    .recordFull<object>(),
  completeQuiz: learn
    .post('quiz/:/save')
    .with((quizId: Id, answers: unknown, form: unknown, owners: QuizOwners, guest?: object) => ({
      ids: [quizId],
      data: formText({ answer: answers, form, ...owners, ...guest }),
    }))
    .recordFull<QuizResultRecord>('answers', 'result'),
  uploadQuestionFile: learn
    .post('quiz/:/upload?question_id=:')
    .with((file: PickedFile, quizId: Id, questionId: Id) => {
      const kind = file.type?.split('/').pop();
      return {
        ids: [quizId, questionId],
        data: toForm({
          attachment: { uri: file.uri, type: getMimeType(kind) ?? file.type, name: file.name || kind || '' },
        }),
      };
    })
    .recordFull<QuizUploadRecord>('filelink'),
  getLeaderBoard: learn.get<[quizId: Id]>('quiz/:/leaderboard').list<LeaderboardRecord>(),
  getSendResult: learn
    .post('quiz/:/leaderboard')
    .with((quizId: Id, point: number, result: number) => ({ ids: [quizId], data: { point, result } }))
    .done<unknown>(),
};
