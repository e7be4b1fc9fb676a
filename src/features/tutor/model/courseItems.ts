import type { NavigationAction } from '@react-navigation/native';
import { CommonActions } from '@react-navigation/native';

import { type Id, parseIntSafe } from '@/common/records';
import type { Translate } from '@/common/text';
import { navigateAction } from '@/navigation/navigateAction';
import { dialogs } from '@/platform/dialogs';

import type { CourseItem, NavigationTree } from '../data/tutorSelectors';
import type { TutorCourseViewModel } from './courseViewModel';

interface Navigation {
  dispatch(action: NavigationAction): void;
}
interface Item {
  id: Id;
}

/** A lesson, quiz or assignment that is open already is returned to. */
export const onLessonClick =
  (navigation: Navigation, courseId: Id) =>
  ({ id }: Item) =>
    navigation.dispatch(
      navigateAction({
        name: 'LessonSingleScreen',
        params: { lessonId: id, courseId: String(courseId) },
        key: String(id),
      }),
    );

export const onAssignmentClick =
  (navigation: Navigation, courseId: Id) =>
  ({ id }: Item) =>
    navigation.dispatch(
      navigateAction({
        name: 'TutorAssignmentScreen',
        params: { assignmentId: id, courseId: String(courseId) },
        key: String(id),
      }),
    );

/** The bar with the neighbours names a quiz's parent first; here it has none. */
export const onQuizClick =
  (navigation: Navigation, courseId: Id) =>
  (_parentType?: string, _parentId?: number) =>
  ({ id }: Item) =>
    navigation.dispatch(
      navigateAction({
        name: 'QuizSingleScreen',
        params: { quizId: id, courseId: String(courseId) },
        key: String(id),
      }),
    );

/** Opens an item of any kind; false for a kind that nobody knows. */
export function openCourseItem(
  navigation: Navigation,
  courseId: Id,
  item: { id: Id; type: string } | undefined,
): boolean {
  switch (item?.type) {
    case 'lesson':
      onLessonClick(navigation, courseId)(item);
      return true;
    case 'tutor_quiz':
      onQuizClick(navigation, courseId)()(item);
      return true;
    case 'tutor_assignments':
      onAssignmentClick(navigation, courseId)(item);
      return true;
    default:
      return false;
  }
}

interface Neighbours {
  prevObject?: CourseItem;
  nextObject?: CourseItem;
  current?: CourseItem;
}

/** What stands beside an item in its course. */
export function getNextPrevObject({
  id,
  courseTree,
}: {
  id: Id;
  courseTree?: NavigationTree | null;
}): Neighbours {
  const items = courseTree?.prenext ?? [];
  const at = items.findIndex(item => Number(item.id) === parseIntSafe(id));
  if (at < 0) return {};
  return { prevObject: items[at - 1], nextObject: items[at + 1], current: items[at] };
}

interface Check {
  t: Translate;
  courseVM?: Pick<Partial<TutorCourseViewModel>, 'prerequisites'> | null;
  navigation: Navigation;
  redirect?: boolean; // the alert's button leads back
}

/** Tells the member when another course has to be completed first. */
export function checkIfCourseHasPendingPrerequisites({ t, courseVM, navigation, redirect = true }: Check) {
  const isPending = (courseVM?.prerequisites ?? []).some(({ completed }) => completed === false);
  if (isPending)
    dialogs.alert(t('common:errorAlertTitle'), t('course:prerequisiteAlertMessage'), [
      {
        text: t('common:ok'),
        onPress: () => {
          if (redirect) navigation.dispatch(CommonActions.goBack());
        },
      },
    ]);
  return isPending;
}

interface Tab {
  key: string;
}

/** Tabs that the site doesn't name stand last. */
export const sortByTabsOrder = (order: readonly string[]) => (one: Tab, other: Tab) => {
  const placeOf = ({ key }: Tab) => (order.includes(key) ? order.indexOf(key) : order.length);
  return placeOf(one) - placeOf(other);
};

/** Failed, passed, and what waits for somebody. */
// oxlint-disable-next-line app/no-raw-colors -- made readable where they are drawn
export const TUTOR_COLORS = { danger: '#DB222A', success: '#14B550', warning: '#ED9615' } as const;
