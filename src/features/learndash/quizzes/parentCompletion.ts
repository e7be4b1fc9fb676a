import { type Id, isSameId } from '@/common/records';
import type { LearnTopicRecord, QuizRecord } from '@/records/learndash';
import type { LessonViewModel, TopicScreenViewModel } from '@/store/viewModels/courses';

import type { LookUpTable } from '../courses/data/courseTree';

interface Situation {
  quizId: Id;
  isPassed: boolean;
  lookUpTable: LookUpTable | undefined;
  lessonVM: LessonViewModel | undefined;
  topicVM: TopicScreenViewModel | undefined;
  topics: readonly LearnTopicRecord[] | undefined;
}

/** The quiz just passed counts at once; of all else the course's plan knows the latest. */
const areQuizzesDone = (
  { quizId, isPassed, lookUpTable }: Situation,
  quizzes: readonly Pick<QuizRecord, 'id' | 'completed'>[] | null,
) =>
  (quizzes ?? []).every(({ id, completed }) =>
    isPassed && isSameId(id, quizId) ? true : (lookUpTable?.quiz.get(id)?.completed ?? completed),
  );

/** Whether what holds the quiz has nothing left but to be completed. */
export function canCompleteParent(situation: Situation): boolean {
  const { lookUpTable, lessonVM, topicVM, topics } = situation;
  if (lessonVM) {
    const isCompleted = lookUpTable?.lesson.get(Number(lessonVM.id))?.completed ?? lessonVM.completed;
    const areTopicsDone =
      topics?.every(({ id, completed }) => lookUpTable?.topic.get(id)?.completed ?? completed) ?? false;
    return !isCompleted && areTopicsDone && areQuizzesDone(situation, lessonVM.lessonQuizzes);
  }
  if (topicVM) return areQuizzesDone(situation, topicVM.quizzes);
  return false;
}
