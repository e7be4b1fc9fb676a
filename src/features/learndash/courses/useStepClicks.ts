import { useMemo } from 'react';

import { type Id, isSameId } from '@/common/records';
import type { RouteName } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import type { CourseTreeRecord } from '@/records/learndash';
import { useAppDispatch, useAppStore } from '@/store/hooks';

import { quizLoadRequested } from '../quizzes/quizActions';
import { requestSingleTopic } from './data/topicActions';
import { onLessonClick, onQuizClick, onTopicClick } from './stepClicks';

/** What a quiz hangs on, for the site to judge whether it is open. */
function holdersIn(tree: CourseTreeRecord | undefined, parent: string | undefined, id: Id | undefined) {
  if (parent === 'lesson') return [id] as const;
  if (parent !== 'topic') return [] as const;
  const isHolder = (topic: { id: number }) => isSameId(topic.id, id);
  return [tree?.lessons.find(({ topics }) => topics?.some(isHolder))?.id, id] as const;
}

/** The ways to the steps of a course, from wherever in it the member is. */
export function useStepClicks(
  navigation: ScreenNavigation,
  courseId: Id,
  isOpenToGuest: boolean,
  courseRouteName?: RouteName,
) {
  const dispatch = useAppDispatch();
  const { getState } = useAppStore();
  return useMemo(
    () => ({
      onLessonClick: onLessonClick(navigation, courseId, isOpenToGuest, courseRouteName),
      onTopicClick: onTopicClick(
        navigation,
        topic => dispatch(requestSingleTopic(topic, courseId)),
        courseId,
        isOpenToGuest,
      ),
      onQuizClick: onQuizClick(
        navigation,
        (quiz, parent, parentId) => {
          const tree = getState().singleCourse?.courseTree.get(String(courseId));
          dispatch(quizLoadRequested(quiz, courseId, ...holdersIn(tree, parent, parentId)));
        },
        courseId,
        isOpenToGuest,
      ),
    }),
    [navigation, courseId, isOpenToGuest, courseRouteName, dispatch, getState],
  );
}
