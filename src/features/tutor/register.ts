/*
 * Connects the course feature to the app: its screens, its reducers and its epics. Apart from
 * `saveTutorSecrets`, which is imported directly, the feature's modules are named only within
 * import functions, so that their code can be loaded when it is needed. Control arrives from two
 * sides: navigation asks for a screen by its name, and a dispatched action is matched to epics by
 * its type. Both are plain texts, so a name changed here has to change wherever it is used.
 */
import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { registerLateReducers } from '@/store/lateReducers';
import { lazyEpics } from '@/store/lazyEpics';

import { saveTutorSecrets } from './data/saveTutorSecrets';

/**
 * The keys are the route names that navigate actions carry, such as "LessonSingleScreen" for a
 * lesson in a course, and needn't resemble the component: "TutorDashboardScreen" shows
 * `CourseUpdatesScreen`. The modules export their screens by name, whereas a lazy component
 * expects a `default`, so each import is wrapped to provide one.
 */
const screens = {
  CoursesScreen: lazyScreen(async () => ({ default: (await import('./list/CoursesScreen')).CoursesScreen })),
  CoursesSingleScreen: lazyScreen(async () => ({
    default: (await import('./course/TutorCourseScreen')).TutorCourseScreen,
  })),
  TutorDashboardScreen: lazyScreen(async () => ({
    default: (await import('./list/CourseUpdatesScreen')).CourseUpdatesScreen,
  })),
  CoursesTagsSingleScreen: lazyScreen(async () => ({
    default: (await import('./list/TermScreens')).CoursesByTagScreen,
  })),
  CoursesCategorySingleScreen: lazyScreen(async () => ({
    default: (await import('./list/TermScreens')).CoursesByCategoryScreen,
  })),
  LessonSingleScreen: lazyScreen(async () => ({
    default: (await import('./study/lesson/LessonScreen')).LessonScreen,
  })),
  TutorAssignmentScreen: lazyScreen(async () => ({
    default: (await import('./study/assignment/AssignmentScreen')).AssignmentScreen,
  })),
  QuizSingleScreen: lazyScreen(async () => ({
    default: (await import('./study/quiz/IntroScreen')).IntroScreen,
  })),
  TutorQuizzeScreen: lazyScreen(async () => ({
    default: (await import('./study/quiz/QuizScreen')).QuizScreen,
  })),
  TutorQuizResultScreen: lazyScreen(async () => ({
    default: (await import('./study/quiz/ResultScreen')).ResultScreen,
  })),
  TutorQuizAttemptScreen: lazyScreen(async () => ({
    default: (await import('./study/quiz/AttemptScreen')).AttemptScreen,
  })),
};

/**
 * Has to be called for the feature to exist in the app, since the table of screens alone registers
 * nothing. It returns nothing to wait for; the imports given below run later.
 */
export function register() {
  // Hands over the whole table at once, under the feature's name.
  registerScreens(screens, 'tutor');
  // Passes a function rather than a promise, which leaves it to the store when the slices are
  // fetched.
  registerLateReducers(() => import('./lateSlices'));
  // Each name stands beside the action type, or types, that the epic answers to. One action may
  // concern several: "TUTOR_SINGLE_COURSE_REQUEST" is listed for the settings, the course and its
  // content, and a completed lesson for the content and the lesson itself, which are thereby
  // loaded again. All groups are spread into one object, so a name used twice would silently
  // replace the earlier epic. Spellings such as "ANNCOUNCEMENT" and "QAN" belong to the types and
  // must match those of the dispatched actions.
  registerEpics({
    saveTutorSecrets,
    ...lazyEpics(() => import('./data/listEpics'), {
      loadTutorCourses: 'TUTOR_COURSES_REQUEST',
      tutorLoadCoursesByCategoryRequest: 'TUTOR_COURSES_BY_CATEGORY_REQUEST',
      tutorLoadCoursesByTagRequest: 'TUTOR_COURSES_BY_TAG_REQUEST',
      tutorLoadCategory: 'TUTOR_CATEGORY_REQUEST',
      tutorLoadTag: 'TUTOR_TAG_REQUEST',
    }),
    ...lazyEpics(() => import('./data/courseEpics'), {
      loadTutorSettings: [
        'APP_INITIALISATION_FINISHED',
        'TUTOR_COURSES_REQUEST',
        'TUTOR_SINGLE_COURSE_REQUEST',
      ],
      loadSingleTutorCourse: [
        'TUTOR_SINGLE_COURSE_REQUEST',
        'TUTOR_COURSE_COMPLETE_SUCCESS',
        'TUTOR_COURSE_ENROLL_SUCCESS',
      ],
      enrollTutorCourse: 'TUTOR_COURSE_ENROLL_REQUEST',
      completeTutorCourse: 'TUTOR_COURSE_COMPLETE_REQUEST',
      resetTutorCourse: 'TUTOR_COURSE_RESET_REQUEST',
      loadSingleTutorCourseContent: [
        'TUTOR_SINGLE_COURSE_REQUEST',
        'TUTOR_COURSE_ENROLL_SUCCESS',
        'TUTOR_SINGLE_LESSON_COMPLETE_SUCCESS',
      ],
      loadCourseAnnouncement: 'TUTOR_COURSE_ANNCOUNCEMENT_REQUEST',
      loadCourseRating: 'TUTOR_COURSE_RATING_REQUEST',
      postCourseReview: 'TUTOR_COURSE_RATING_POST_REQUEST',
      courseWishlist: 'TUTOR_COURSE_WISHLIST_REQUEST',
    }),
    ...lazyEpics(() => import('./data/pageEpics'), {
      getCourseResources: 'TUTOR_COURSE_RESOURCES_REQUEST',
      getTutorCourseGrade: 'TUTOR_COURSE_GRADE_REQUEST',
      tutorCourseQnAQuestions: 'TUTOR_COURSE_QnA_QUESTIONS_REQUEST',
      tutorCourseQnAAnswers: 'TUTOR_COURSE_QAN_ANSWER_REQUEST',
      tutorCoursePostQnAQuestion: 'TUTOR_COURSE_QnA_POST_REQUEST',
      tutorCoursePostQnAAnswer: 'TUTOR_COURSE_QnA_ANSWER_POST_REQUEST',
      tutorNotifications: 'TUTOR_COURSE_NOTIFICATIONS_REQUEST',
      tutorNotificationsMarkRead: 'TUTOR_COURSE_NOTIFICATIONS_MARK_READ_REQUEST',
      tutorNotificationsMarkUnRead: 'TUTOR_COURSE_NOTIFICATIONS_MARK_ALL_UNREAD_REQUEST',
    }),
    ...lazyEpics(() => import('./data/studyEpics'), {
      singleLessonDetail: ['TUTOR_SINGLE_LESSON_REQUEST', 'TUTOR_SINGLE_LESSON_COMPLETE_SUCCESS'],
      tutorCompleteSingleLesson: 'TUTOR_SINGLE_LESSON_COMPLETE_REQUEST',
      tutorLessonComments: ['TUTOR_LESSON_COMMENTS_REQUEST', 'TUTOR_LESSON_COMMENTS_POST_SUCCESS'],
      postTutorLessonComments: 'TUTOR_LESSON_COMMENTS_POST_REQUEST',
      tutorQuizDetail: ['TUTOR_SINGLE_QUIZ_REQUEST', 'TUTOR_QUIZ_RESULT_REQUEST'],
      tutorQuizStart: 'TUTOR_QUIZ_START_REQUEST',
      tutorQuizComplete: 'TUTOR_QUIZ_COMPLETE_REQUEST',
      tutorAttemptDetails: 'TUTOR_ATTEMPT_DETAILS_REQUEST',
      tutorSingleAssignmentDetail: 'TUTOR_ASSIGNMENT_REQUEST',
      tutorStartAssignment: 'TUTOR_ASSIGNMENT_START_REQUEST',
      tutorSubmitAssignment: 'TUTOR_ASSIGNMENT_SUBMIT_REQUEST',
      tutorAssignmentDeleteAttachment: 'TUTOR_ASSIGNMENT_ATTACHMENT_DELETE_REQUEST',
    }),
  });
}
