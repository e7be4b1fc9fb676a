/*
 * Makes the study part known to the app: calling registerStudy enters its screens and epics, whose
 * modules sit behind dynamic imports.
 */
import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { lazyEpics } from '@/store/lazyEpics';

/**
 * lazyScreen is given a module with a default export, so the named export is wrapped as one.
 */
const screens = {
  LessonSingleScreen: lazyScreen(async () => ({
    default: (await import('./screens/LessonSingleScreen')).LessonSingleScreen,
  })),
  LearnTopicSingleScreen: lazyScreen(async () => ({
    default: (await import('./screens/LearnTopicSingleScreen')).LearnTopicSingleScreen,
  })),
};

export function registerStudy() {
  registerScreens(screens, 'learnDash');
  // For the topic epics, the keys are the export names and the values the types those epics filter
  // on; change both sides together.
  registerEpics({
    ...lazyEpics(() => import('./data/topicEpics'), {
      loadSingleTopic: 'SINGLE_TOPIC_LOAD_REQUEST',
      completeTopic: 'SINGLE_TOPIC_COMPLETE_REQUEST',
    }),
    ...lazyEpics(() => import('./data/assignmentEpics'), {
      loadAssignmentsRequest: 'ASSIGNMENT_REQUEST',
      uploadAssignment: 'ASSIGNMENT_UPLOAD_REQUESTED',
      deleteAssignment: 'ASSIGNMENT_DELETE',
    }),
    ...lazyEpics(() => import('./data/commentEpics'), {
      loadCourseSingleComments: 'COURSE_SINGLE_COMMENTS_REQUEST',
      courseComment: 'COURSE_COMMENT',
      deleteCourseComment: 'COURSE_COMMENT_DELETE',
    }),
  });
}
