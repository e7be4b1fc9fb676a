/*
 * Makes the course feature known to the app: its screens, its reducers and its epics. `register`
 * hands all three over together, and their modules are reached through dynamic imports, so
 * registering does not itself load them. Only the list of completions is imported directly,
 * because the table of epics needs its value at once.
 */
import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { registerLateReducers } from '@/store/lateReducers';
import { lazyEpics } from '@/store/lazyEpics';

import { completions } from './data/completions';

/**
 * Four screens live in this one module. Repeated imports yield the same loaded module, so the
 * second screen costs no further download.
 */
const lists = () => import('./lists/CourseListScreens');

/**
 * The keys are the route names that navigation uses, for example when an item of the curriculum is
 * pressed, so renaming one breaks those calls. The modules export their screens by name, hence the
 * wrapping into an object with `default`.
 */
const screens = {
  CoursesScreen: lazyScreen(async () => ({ default: (await lists()).CoursesScreen })),
  CoursesCategorySingleScreen: lazyScreen(async () => ({
    default: (await lists()).CoursesByCategoryScreen,
  })),
  GroupCourses: lazyScreen(async () => ({ default: (await lists()).GroupCourses })),
  ProfileCourses: lazyScreen(async () => ({ default: (await lists()).ProfileCourses })),
  CoursesSingleScreen: lazyScreen(async () => ({
    default: (await import('./course/CourseScreen')).CourseScreen,
  })),
  LessonSingleScreen: lazyScreen(async () => ({
    default: (await import('./study/LessonScreen')).LessonScreen,
  })),
  AssignmentSingleScreen: lazyScreen(async () => ({
    default: (await import('./study/assignment/AssignmentScreen')).AssignmentScreen,
  })),
  QuizSingleScreen: lazyScreen(async () => ({
    default: (await import('./study/quiz/QuizScreen')).QuizScreen,
  })),
  QuizResults: lazyScreen(async () => ({
    default: (await import('./study/quiz/ResultScreen')).ResultScreen,
  })),
};

export function register() {
  registerScreens(screens, 'memberPress');
  registerLateReducers(() => import('./lateSlices'));
  // The four tables are merged into one object, so an epic's name has to be unique across them: a
  // later entry would silently replace an earlier one. The values are the action types that
  // concern each epic. Both refetching epics share `completions`, which is how finishing an item
  // renews the curriculum as well as the course, and products follow the success of a course, not
  // its request.
  registerEpics({
    ...lazyEpics(() => import('./data/listEpics'), {
      loadMpSettings: ['SETTINGS_LOADING_SUCCESS', 'SETTINGS_LOADED_FROM_CACHE', 'MP_LMS_COURSES_REQUEST'],
      mpFetchCourse: 'MP_LMS_COURSES_REQUEST',
      mpFetchCourseByCategory: 'MP_COURSES_BY_CATEGORY_REQUEST',
      mpFetchCourseCategories: 'MP_LMS_COURSES_CATEGORIES_REQUEST_REQUEST',
      mpFetchCourseAuthor: 'MP_LMS_COURSES_AUTHOR_REQUEST',
      mpFetchGorupCourse: 'MP_LMS_GROUP_COURSES_REQUEST',
      mpFetchProfileCourse: 'MP_LMS_PROFILE_COURSES_REQUEST',
    }),
    ...lazyEpics(() => import('./data/courseEpics'), {
      mpFetchSingleCourse: 'MP_LMS_FETCH_SINGLE_COURSE_REQUEST',
      mpFetchCourseTree: 'MP_LMS_FETCH_COURSE_TREE_REQUEST',
      mpReFetchCourseTreeForCompleteAction: completions,
      mpReFetchSingleCourseForCompleteAction: completions,
      mpStartCourse: 'MP_LMS_START_COURSE_REQUEST',
      mpCompleteCourse: 'MP_LMS_COMPLETE_COURSE_REQUEST',
      mpFetchCourseGroups: 'MP_LMS_FETCH_COURSE_GROUPS_REQUEST',
      mpFetchQuizGrade: 'MP_LMS_QUIZ_GRADE_REQUEST',
      mpFetchAssignmentGrade: 'MP_LMS_ASSIGNMENT_GRADE_REQUEST',
    }),
    ...lazyEpics(() => import('./data/productEpic'), {
      loadMPInAppProducts: 'MP_LMS_FETCH_SINGLE_COURSE_SUCCESS',
    }),
    ...lazyEpics(() => import('./data/studyEpics'), {
      mpFetchSingleLesson: 'MP_LMS_FETCH_SINGLE_LESSON_REQUEST',
      mpSingleLessonStart: 'MP_LMS_SINGLE_LESSON_START_REQUEST',
      mpSingleLessonComplete: 'MP_LMS_SINGLE_LESSON_COMPLETE_REQUEST',
      mpFetchSingleAssignment: 'MP_LMS_FETCH_SINGLE_ASSIGNMENT_REQUEST',
      mpSingleAssignmentStart: 'MP_LMS_SINGLE_ASSIGNMENT_START_REQUEST',
      mpSingleAssignmentComplete: 'MP_LMS_SINGLE_ASSIGNMENT_COMPLETE_REQUEST',
      deleteAssignmentSubmission: 'MP_LMS_SINGLE_ASSIGNMENT_SUBMISSION_DELETE_REQUEST',
      mpFetchSingleQuiz: 'MP_LMS_SINGLE_QUIZ_REQUEST',
      mpSubmitQuiz: 'MP_LMS_SINGLE_QUIZ_SUBMIT_REQUEST',
    }),
  });
}
