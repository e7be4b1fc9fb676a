/*
 * Hooks the course part of the app into its registries: screens, reducers and epics. The screen
 * table is built on import, while the registering itself happens when the exported function is
 * called, which first lets the quiz and study parts do theirs. Screens, slices and epics are
 * handed over as functions around `import()`, so their modules load on demand. Epics are tied to
 * the action types that wake them, so a renamed action has to be changed here as well.
 */
import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { registerLateReducers } from '@/store/lateReducers';
import { lazyEpics } from '@/store/lazyEpics';

import { registerQuizzes } from './quizzes/register';
import { registerStudy } from './study/register';

/**
 * Four list screens share this loader. A module is evaluated once however often it is imported, so
 * whichever of them opens first brings in the code of the others.
 */
const lists = () => import('./courses/list/CourseListScreens');

/**
 * The keys are what the registry gets, and they may differ from the component:
 * `CoursesCategorySingleScreen` opens `CoursesByCategoryScreen`. Each loader wraps a named export
 * as `default`, so renaming an export means changing its loader but not its key.
 */
const screens = {
  CoursesScreen: lazyScreen(async () => ({ default: (await lists()).CoursesScreen })),
  CoursesCategorySingleScreen: lazyScreen(async () => ({ default: (await lists()).CoursesByCategoryScreen })),
  GroupCourses: lazyScreen(async () => ({ default: (await lists()).GroupCourses })),
  ProfileCourses: lazyScreen(async () => ({ default: (await lists()).ProfileCourses })),
  CourseCategoriesScreen: lazyScreen(async () => ({
    default: (await import('./courses/list/CourseCategoriesScreen')).CourseCategoriesScreen,
  })),
  CoursesSingleScreen: lazyScreen(async () => ({
    default: (await import('./courses/screen/CoursesSingleScreen')).CoursesSingleScreen,
  })),
  MyLibraryScreen: lazyScreen(async () => ({
    default: (await import('./courses/library/MyLibraryScreen')).MyLibraryScreen,
  })),
  DownloadedCoursesScreen: lazyScreen(async () => ({
    default: (await import('./courses/library/DownloadedCoursesScreen')).DownloadedCoursesScreen,
  })),
  ProfileCertificates: lazyScreen(async () => ({
    default: (await import('./courses/side/CertificatesScreen')).Certificates,
  })),
  QuizDetails: lazyScreen(async () => ({
    default: (await import('./courses/side/QuizDetails')).QuizDetails,
  })),
  CourseSectionScreen: lazyScreen(async () => ({
    default: (await import('./courses/side/CourseSectionScreen')).CourseSectionScreen,
  })),
  CourseQuizzesScreen: lazyScreen(async () => ({
    default: (await import('./courses/side/CourseQuizzesScreen')).CourseQuizzesScreen,
  })),
  CourseMaterialsScreen: lazyScreen(async () => ({
    default: (await import('./courses/side/CourseMaterialsScreen')).CourseMaterialsScreen,
  })),
};

/**
 * `as const` keeps the literal action names when these groups are spread into the trigger lists
 * below; without it they would widen to plain strings.
 */
const newCourse = ['SINGLE_COURSE_LOAD_SUCCESS', 'SINGLE_COURSE_ENROLL_SUCCESS'] as const;
/**
 * One group for what moves a member forward: a lesson, a topic or a quiz completed. With the
 * course group and its own request, `coursesDetails` answers to six action types.
 */
const newProgress = [
  'LESSON_COMPLETE_REQUEST_SUCCESS',
  'SINGLE_TOPIC_COMPLETE_SUCCESS',
  'QUIZ_COMPLETE_REQUEST_SUCCESS',
] as const;
/**
 * Content blocks can bring in authors too, so both results wake the author epic along with the
 * course actions.
 */
const widgets = ['BLOCK_CONTENT_DATA_SUCCESS', 'GROUP_BLOCK_CONTENT_DATA_SUCCESS'] as const;

/**
 * The three epic groups are spread into one object, so an epic name has to be unique among them:
 * of two equal keys the later would silently win.
 */
export function register() {
  registerQuizzes();
  registerStudy();
  registerScreens(screens, 'learnDash');
  registerLateReducers(() => import('./lateSlices'));
  registerEpics({
    ...lazyEpics(() => import('./courses/data/listEpics'), {
      loadCoursesOnRequest: 'COURSES_REQUEST',
      loadCoursesByCategoryOnRequest: 'COURSES_BY_CATEGORY_REQUEST',
      loadCoursesWithCategoriesOnRequest: 'COURSE_CATEGORIES_REQUEST',
      loadGroupCourses: 'GROUP_COURSES_REQUEST',
      loadProfileCourses: 'PROFILE_COURSES_REQUEST',
    }),
    ...lazyEpics(() => import('./courses/data/courseEpics'), {
      loadSingleCourse: ['SINGLE_COURSE_LOAD_REQUEST', 'LESSON_COMPLETE_REQUEST_SUCCESS'],
      loadSingleCourseMembers: 'SINGLE_COURSE_LOAD_SUCCESS',
      coursesDetails: ['SINGLE_COURSE_DETAILS_REQUEST', ...newCourse, ...newProgress],
      enrollCourse: 'SINGLE_COURSE_ENROLL_REQUEST',
      completeLesson: 'LESSON_COMPLETE_REQUEST',
      loadSingleLessonWithTopics: 'SINGLE_LESSON_LOAD_REQUEST',
    }),
    ...lazyEpics(() => import('./courses/data/authorEpic'), {
      loadUsersToCache: [
        'SINGLE_COURSE_LOAD_REQUEST',
        'SINGLE_COURSE_LOAD_SUCCESS',
        'COURSES_REQUEST_SUCCESS',
        ...widgets,
      ],
    }),
  });
}
