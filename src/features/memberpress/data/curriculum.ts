import type { MpCurriculumItem, MpSectionsRecord } from '@/api/records/memberpress';
import type { Id } from '@/common/records';
import { navigateAction } from '@/navigation/navigateAction';
import type { RouteName } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';

import type { MpCourseViewModel } from './viewModels';

type Sections = MpSectionsRecord['sections'];

const itemsOf = (sections: Sections): MpCurriculumItem[] => sections.flatMap(({ lessons }) => lessons ?? []);

const screens: Readonly<Record<MpCurriculumItem['type'], [name: RouteName, field: string]>> = {
  lesson: ['LessonSingleScreen', 'lessonId'],
  quiz: ['QuizSingleScreen', 'quizId'],
  assignment: ['AssignmentSingleScreen', 'assignmentId'],
};

/** Opens an item of a course; a quiz that is done shows its result. */
export const handleCurriculumItemClick =
  (navigation: ScreenNavigation, courseId: Id, options?: { retake: boolean }) =>
  ({ id, title, type, completed }: MpCurriculumItem) => {
    if (!Object.hasOwn(screens, type)) return;
    const [name, field] = screens[type];
    navigation.dispatch(
      navigateAction({
        name: type === 'quiz' && completed ? 'QuizResults' : name,
        params: { courseId, [field]: id, screenTitle: title, ...options },
        key: String(id),
      }),
    );
  };

/** Where an item stands in its course. Without a place in it, the first item is the next one. */
export function getCurriculumPrevNextObject(sections: Sections = [], currentId?: Id) {
  const items = itemsOf(sections);
  const currentItemIndex = items.findIndex(({ id }) => String(id) === String(currentId));
  const next = items[currentItemIndex + 1];
  return {
    prev: items[currentItemIndex - 1],
    next,
    currentItem: items[currentItemIndex],
    currentItemIndex,
    linearCompleteItem: items.find(({ completed }) => !completed),
    nextAvailable: Boolean(next?.id),
  };
}

export function getSectionsPregress(sections: Sections) {
  const items = itemsOf(sections);
  return { completed: items.filter(({ completed }) => completed).length, total: items.length };
}

export const backToCourse = (navigation: ScreenNavigation, course: MpCourseViewModel) =>
  navigation.dispatch(
    navigateAction({
      name: 'CoursesSingleScreen',
      params: { id: course.id, course },
      key: String(course.id),
    }),
  );
