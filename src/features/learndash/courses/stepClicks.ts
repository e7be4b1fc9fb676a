/*
 * Builds the press handlers that open a lesson, topic or quiz. Each factory takes the navigation
 * and course first and returns a function for the step. That function either refuses with a dialog
 * or navigates to the step's page, with the step id as route key. Topics and quizzes call load
 * before they navigate, while a lesson travels whole in the params.
 */
import { fromPhp, type Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { navigateAction } from '@/navigation/navigateAction';
import type { RouteName } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import { dialogs } from '@/platform/dialogs';
import type { TreeLesson, TreeQuiz } from '@/records/learndash';

/** What opening a lesson, topic or quiz reads of it. */
export type OpenedStep = Pick<TreeLesson, 'id' | 'has_content_access' | 'error_message'> &
  Partial<Pick<TreeQuiz, 'title' | 'completed' | 'has_course_access' | 'can_take_again'>>;

const loadingTime = 1; // ms in which the request for the step reaches the store

/** Says why a step is closed. */
export function refuse({ error_message: reason }: Pick<OpenedStep, 'error_message'>): void {
  // The reason may come without a message, in which case the general text for a locked step is
  // shown.
  dialogs.alert(fromPhp(reason).message || t('course:locked'));
}

export const onLessonClick =
  (
    navigation: ScreenNavigation,
    courseId: Id,
    isShowingOpenCourseForGuestUser: boolean,
    courseRouteName: RouteName = 'CoursesSingleScreen',
  ) =>
  (lesson: OpenedStep): void => {
    // When the course is open to guests, access isn't checked at all; otherwise the lesson needs
    // content access.
    if (!isShowingOpenCourseForGuestUser && !lesson.has_content_access) return refuse(lesson);
    const params = { courseId, lesson, lessonId: lesson.id, courseRouteName };
    const route = navigateAction({ name: 'LessonSingleScreen', params, key: String(lesson.id) });
    requestAnimationFrame(() => navigation.dispatch(route));
  };

/** `load` asks for the whole topic. */
export const onTopicClick =
  <T extends OpenedStep>(
    navigation: ScreenNavigation,
    load: (topic: T & { lesson: Id | undefined }) => void,
    courseId: Id,
    isShowingOpenCourseForGuestUser: boolean,
  ) =>
  (topic: T, lessonId: Id | undefined): void => {
    if (!isShowingOpenCourseForGuestUser && !topic.has_content_access) return refuse(topic);
    // Loading comes before the delayed navigation, so the request is under way when the page
    // opens. The lesson id is added because the topic alone doesn't carry it here.
    load({ ...topic, lesson: lessonId });
    const params = { id: topic.id, courseId, lessonId };
    const route = navigateAction({ name: 'LearnTopicSingleScreen', params, key: String(topic.id) });
    setTimeout(() => navigation.dispatch(route), loadingTime);
  };

/** First told what the quiz hangs on. `load` asks for the whole quiz. */
export const onQuizClick =
  <T extends OpenedStep>(
    navigation: ScreenNavigation,
    load: (quiz: T, parent: string | undefined, parentId: Id | undefined) => void,
    courseId: Id,
    isShowingOpenCourseForGuestUser: boolean,
  ) =>
  (parent: string | undefined, parentId: Id | undefined) =>
  (quiz: T): void => {
    // Access to the course or to the content is enough, but the quiz must also allow another
    // attempt. With access and can_take_again false it is refused, unless the course is open to
    // guests.
    const hasAccess = quiz.has_course_access || quiz.has_content_access;
    if (!isShowingOpenCourseForGuestUser && !(hasAccess && quiz.can_take_again)) return refuse(quiz);
    load(quiz, parent, parentId);
    const params = { courseId, parentId, quizId: quiz.id, parent };
    const route = navigateAction({ name: 'QuizSingleScreen', params, key: String(quiz.id) });
    setTimeout(() => navigation.dispatch(route), loadingTime);
  };
