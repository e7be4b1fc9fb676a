/*
 * Sends one answer to the site and keeps its verdict along with the question it belongs to. The
 * caller gets both, plus the state that was sent, and can so store exactly what was judged. If the
 * request fails, a toast tells why, the earlier verdict stays and onVerdict isn't called.
 */
import { useState } from 'react';

import { getApi } from '@/api/getApi';
import { ofThisSession } from '@/api/session';
import { messageToShow } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import type { QuizQuestionRecord, QuizVerdictRecord } from '@/records/learndash';
import { useAppStore } from '@/store/hooks';
import { tell } from '@/ui/toasts/tell';

import type { QuestionState } from '../types';
import type { QuizPlace } from './useQuizPlace';

interface Verdict {
  result: QuizVerdictRecord;
  question: QuizQuestionRecord;
}

/** Lets the site judge an answer before the member goes on. */
export function useCheck(
  { quizId, courseId, quizAssociatedCookie }: QuizPlace,
  onVerdict: (verdict: Verdict, state: QuestionState) => void,
) {
  const store = useAppStore();
  const [isChecking, setChecking] = useState(false);
  const [verdict, setVerdict] = useState<Verdict | null>(null);
  const check = async (question: QuizQuestionRecord, state: QuestionState) => {
    setChecking(true);
    // The config is read from the store at the moment of the call, not at render.
    const request = getApi(store.getState().config).checkAnswer(
      quizId,
      question.index,
      state.apiAnswer,
      undefined,
      courseId,
      quizAssociatedCookie,
    );
    try {
      const { data: result } = await ofThisSession(request.promise);
      setVerdict({ result, question });
      onVerdict({ result, question }, state);
    } catch (error) {
      tell(messageToShow(error, t), 'error');
    }
    // Stands after the catch, so it runs on success and on failure; otherwise a failed check would
    // keep the attempt busy and block its saving.
    setChecking(false);
  };
  return { isChecking, verdict, check };
}
