/*
 * Gives a study screen its place in the course: the course, the neighbouring items and the
 * handlers that open them, all worked out from the store on each render. Opening the screen is a
 * separate step that loads its content and then checks the prerequisites, once per mount. Access
 * is judged by the item's own record together with the site's settings.
 */
import { useEffect } from 'react';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { getAccess, PAGES } from '@/navigation/access/records';
import type { ScreenNavigation } from '@/navigation/types';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { AccessRecord } from '@/records/common';
import type { SettingsRecord } from '@/records/settings';
import { useAppSelector } from '@/store/hooks';

import { getCourseById, getCourseTree } from '../data/tutorSelectors';
import {
  checkIfCourseHasPendingPrerequisites,
  getNextPrevObject,
  onAssignmentClick,
  onLessonClick,
  onQuizClick,
} from '../model/courseItems';
import { tutorCourseToWidgetItemVM } from '../model/courseViewModel';

export type StudyNavigation = ScreenNavigation & {
  isFocused(): boolean;
  setParams(params: object): void;
  setOptions(options: object): void;
};

/** Where a lesson, quiz or assignment stands in its course, and the ways from there. */
export function useCourseItem(navigation: StudyNavigation, courseId: Id, itemId: Id) {
  // The view model is made outside the selector, so the store's comparison sees what was selected
  // and not the result of the conversion.
  const courseVM = tutorCourseToWidgetItemVM(useAppSelector(state => getCourseById(state)(courseId)));
  const courseTree = useAppSelector(state => getCourseTree(courseId, state));
  return {
    courseId,
    courseVM,
    items: courseTree.prenext,
    ...getNextPrevObject({ id: itemId, courseTree }),
    clicks: {
      onQuizClick: onQuizClick(navigation, courseId),
      onLessonClick: onLessonClick(navigation, courseId),
      onAssignmentClick: onAssignmentClick(navigation, courseId),
    },
  };
}

export type CourseItemPlace = ReturnType<typeof useCourseItem>;

/** Loads what the screen shows once it stands, and tells of courses that have to be completed first. */
export function useOpening(
  navigation: StudyNavigation,
  courseVM: CourseItemPlace['courseVM'],
  load: () => void,
) {
  // Lets the effect below run once and still call the `load` and `courseVM` of the latest render.
  const begin = useEffectEvent(() => {
    load();
    checkIfCourseHasPendingPrerequisites({ t, navigation, courseVM });
  });
  useEffect(() => {
    // Waits for the next frame, and a screen that is gone before then loads nothing.
    const frame = requestAnimationFrame(() => begin());
    return () => cancelAnimationFrame(frame);
  }, []);
}

export const useItemAccess = (access: AccessRecord | undefined): AccessRecord =>
  getAccess(access, useAppSelector(state => state.settings.settings) as SettingsRecord, PAGES.course);
