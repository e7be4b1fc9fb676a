/*
 * Finds the way through a course: which screen an item opens, what comes before and after it, and
 * how much is done. The sections are flattened into one row first, so the last lesson of a section
 * is followed by the first of the next one.
 */
import { type Id, isSameId } from '@/common/records';
import { navigateAction } from '@/navigation/navigateAction';
import type { RouteRequest, ScreenNavigation } from '@/navigation/types';
import type { MpCurriculumItem, MpSectionsRecord } from '@/records/memberpress';

import type { MpCourseViewModel } from './viewModels';

type Sections = MpSectionsRecord['sections'];

/**
 * A section without lessons adds nothing.
 */
const itemsOf = (sections: Sections): MpCurriculumItem[] => sections.flatMap(({ lessons }) => lessons ?? []);

type Opened = { courseId: Id; screenTitle: string; retake?: boolean };

/**
 * One route for each type of item; the record type makes the compiler ask for an entry when a type
 * is added.
 */
const routes: Readonly<
  Record<MpCurriculumItem['type'], (item: MpCurriculumItem, opened: Opened) => RouteRequest>
> = {
  lesson: ({ id }, opened) => ({ name: 'LessonSingleScreen', params: { ...opened, lessonId: id } }),
  quiz: ({ id, completed }, opened) => ({
    name: completed ? 'QuizResults' : 'QuizSingleScreen',
    params: { ...opened, quizId: id },
  }),
  assignment: ({ id }, opened) => ({
    name: 'AssignmentSingleScreen',
    params: { ...opened, assignmentId: id },
  }),
};

/** Opens an item of a course; a quiz that is done shows its result. */
export const handleCurriculumItemClick =
  (navigation: ScreenNavigation, courseId: Id, options?: { retake: boolean }) => (item: MpCurriculumItem) => {
    // The type comes with the site's data. One without a route is ignored, where calling it would
    // throw.
    if (!Object.hasOwn(routes, item.type)) return;
    const route = routes[item.type](item, { courseId, screenTitle: item.title, ...options });
    navigation.dispatch(navigateAction({ ...route, key: String(item.id) }));
  };

/** Where an item stands in its course. Without a place in it, the first item is the next one. */
export function getCurriculumPrevNextObject(sections: Sections = [], currentId?: Id) {
  const items = itemsOf(sections);
  // The index is -1 when no id matches. Then `next` is `items[0]`, while `prev` at -2 and
  // `currentItem` at -1 are undefined. On the first item `prev` is undefined in the same way.
  const currentItemIndex = items.findIndex(({ id }) => isSameId(id, currentId));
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

/**
 * An empty course gives 0 of 0, so a caller who works out a share has to expect a total of zero.
 */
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
