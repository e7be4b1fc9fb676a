import { useMemo } from 'react';

import type { AccessRecord } from '@/api/records/common';
import type { SettingsRecord } from '@/api/records/settings';
import { fromPhp, type Id } from '@/common/records';
import { useLearnDashLabels } from '@/kits/courses/labels';
import { getAccess, PAGES } from '@/navigation/access/records';
import type { ActiveNavigation } from '@/navigation/screens/focus/withActiveCallBacks';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { getLearnDashCourse } from '../../courses/data/courseSelectors';
import { getPreNext, shouldShowCourseContentForGuestUser } from '../../courses/data/courseTree';
import { requestSingleTopic } from '../../courses/data/topicActions';
import { onLessonClick, onQuizClick, onTopicClick } from '../../courses/stepClicks';
import { quizLoadRequested } from '../../quizzes/quizActions';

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
  const itemId = topicId ?? lessonId;
  const dispatch = useAppDispatch();
  const { labels } = useLearnDashLabels();
  const course = useAppSelector(state => getLearnDashCourse(state, courseId));
  const courseTree = useAppSelector(state => state.singleCourse?.courseTree.get(String(courseId)));
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  const settings = useAppSelector(state => state.settings.settings);
  const neighbours = useAppSelector(state => getPreNext(state, { courseId, itemId }));
  const isOpenToGuest = shouldShowCourseContentForGuestUser(course, isLoggedIn);
  const clicks = useMemo(
    () => ({
      onLessonClick: onLessonClick(navigation, courseId, isOpenToGuest),
      onTopicClick: onTopicClick(
        navigation,
        topic => dispatch(requestSingleTopic(topic, courseId)),
        courseId,
        isOpenToGuest,
      ),
      onQuizClick: onQuizClick(
        navigation,
        (quiz, parent, parentId) => {
          const isOfTopic = parent === 'topic';
          const lesson = isOfTopic && String(parentId) === String(topicId) ? lessonId : undefined;
          dispatch(
            quizLoadRequested(
              quiz,
              courseId,
              parent === 'lesson' ? parentId : lesson,
              isOfTopic ? parentId : undefined,
            ),
          );
        },
        courseId,
        isOpenToGuest,
      ),
    }),
    [navigation, courseId, lessonId, topicId, isOpenToGuest, dispatch],
  );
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

export type StudyPlace = ReturnType<typeof useStudyPlace>;
