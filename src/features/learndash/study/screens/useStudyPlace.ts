/*
 * Gathers in one hook what a lesson or topic page needs from the store: course, course tree,
 * previous and next steps, login state, access, and click handlers. The ids and the navigation
 * come from the caller and go back out with the rest, so one object can be handed down. The guest
 * rule is worked out before the click handlers because they take it as an argument.
 */
import { fromPhp, type Id } from '@/common/records';
import type { ActiveNavigation } from '@/frame/focus/withActiveCallBacks';
import { useLearnDashLabels } from '@/kits/courses/labels';
import { getAccess, PAGES } from '@/navigation/access/records';
import type { ScreenNavigation } from '@/navigation/types';
import type { AccessRecord } from '@/records/common';
import type { SettingsRecord } from '@/records/settings';
import { useAppSelector } from '@/store/hooks';

import { getLearnDashCourse } from '../../courses/data/courseSelectors';
import { getPreNext, shouldShowCourseContentForGuestUser } from '../../courses/data/courseTree';
import { useStepClicks } from '../../courses/useStepClicks';

export type StudyNavigation = ScreenNavigation & ActiveNavigation & { isFocused(): boolean };

interface Request {
  courseId: Id;
  lessonId: Id;
  topicId?: Id; // of the lesson, when it is the topic that is open
  navigation: StudyNavigation;
  access?: AccessRecord; // of the lesson or topic
}

/** What a lesson or topic has around it: its course, its neighbours, and the ways there. */
export function useStudyPlace({ courseId, lessonId, topicId, navigation, access }: Request) {
  // An open topic wins over its lesson: lesson 5 with topic 9 gives 9, lesson 5 alone gives 5. The
  // neighbours are looked up for this id.
  const itemId = topicId ?? lessonId;
  const { labels } = useLearnDashLabels();
  const course = useAppSelector(state => getLearnDashCourse(state, courseId));
  // The trees are keyed by string, so a numeric id has to be converted or the lookup misses.
  // Without singleCourse in the state the result is undefined.
  const courseTree = useAppSelector(state => state.singleCourse?.courseTree.get(String(courseId)));
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  const settings = useAppSelector(state => state.settings.settings);
  const neighbours = useAppSelector(state => getPreNext(state, { courseId, itemId }));
  const isOpenToGuest = shouldShowCourseContentForGuestUser(course, isLoggedIn);
  const clicks = useStepClicks(navigation, courseId, isOpenToGuest);
  return {
    ...neighbours,
    courseId,
    itemId,
    navigation,
    labels,
    course,
    courseTree,
    clicks,
    isLoggedIn,
    isOpenToGuest,
    courseError: fromPhp(course?.error_message).message,
    mayUndo: Boolean(settings.learndash?.is_course_mark_incomplete_enabled),
    accessObject: getAccess(access, settings as SettingsRecord, PAGES.course),
  };
}

/**
 * Derived from the hook, so a field added to its result reaches the users of this type without a
 * second edit.
 */
export type StudyPlace = ReturnType<typeof useStudyPlace>;
