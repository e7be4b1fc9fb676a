import { useMemo } from 'react';

import type { Id } from '@/common/records';
import { useAppSelector } from '@/store/hooks';

import { getTutor } from '../../data/tutorSlice';
import { tutorTopicQuizToWidgetItemVM } from '../../model/studyViewModels';

/** A quiz as it was last loaded, with the state of all quizzes' requests. */
export function useQuiz(quizId: Id) {
  const { byId, ...requests } = useAppSelector(state => getTutor(state).quizzes);
  const record = byId.get(String(quizId));
  const quiz = useMemo(() => tutorTopicQuizToWidgetItemVM(record), [record]);
  return { ...requests, quiz, access: record?.fx_access };
}
