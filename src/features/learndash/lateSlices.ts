import { registerCourseCards, registerCoursesMap } from '@/kits/courses/coursesMap';
import { registerToasts } from '@/ui/toasts/toastTable';

import { courseToViewModel } from './courses/courseViewModel';
import {
  courseCategories,
  courses,
  coursesByCategory,
  groupCourses,
  profileCourses,
} from './courses/data/courseLists';
import { coursesCache } from './courses/data/coursesCache';
import { singleCourse, singleCourseTransform } from './courses/data/singleCourse';
import { singleLearnTopic, singleLearnTopicTransform } from './courses/data/singleLearnTopic';
import { singleLesson, singleLessonTransform } from './courses/data/singleLesson';
import { singleQuizQuestions } from './quizzes/questionsSlice';
import { persistorTransform as singleQuizTransform, singleQuiz } from './quizzes/quizSlice';
import { assignments } from './study/data/assignments';
import { courseComments, courseSingleComments, courseSingleCommentsCache } from './study/data/courseComments';
import { toasts } from './toasts';

export const reducers = {
  singleQuiz,
  singleQuizQuestions,
  courses,
  courseCategories,
  coursesByCategory,
  profileCourses,
  groupCourses,
  coursesCache,
  singleCourse,
  singleLesson,
  singleLearnTopic,
  assignments,
  courseComments,
  courseSingleComments,
  courseSingleCommentsCache,
};

export const persistorTransforms = {
  singleQuiz: singleQuizTransform,
  singleCourse: singleCourseTransform,
  singleLesson: singleLessonTransform,
  singleLearnTopic: singleLearnTopicTransform,
};

export function connect() {
  registerToasts(toasts);
  registerCoursesMap('learnDash', state => state.coursesCache?.byId);
  registerCourseCards('learnDash', courseToViewModel);
}
