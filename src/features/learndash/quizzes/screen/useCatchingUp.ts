import { useEffect, useState } from 'react';

import { getApi } from '@/api/getApi';
import { ofThisSession } from '@/api/session';
import { t } from '@/config/languages/i18n';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { QuizQuestionRecord } from '@/records/learndash';
import { useAppStore } from '@/store/hooks';
import { quizToViewModel } from '@/store/viewModels/quizzes';
import { useLatest } from '@/ui/sharedHooks/useLatest';
import { tell } from '@/ui/toasts/tell';

import { isSavedElsewhere, mergeAttempts } from '../otherDevice';
import { quizAnswerStateChanged, quizLoadSuccess, quizStartSuccess } from '../quizActions';
import type { QuizFormValues } from '../types';
import type { QuizPlace } from './useQuizPlace';

interface Attempt {
  card: number;
  readForm(): QuizFormValues | null;
  isBusy: boolean; // something writes an answer by the number of its question
  /** Once what the site has is drawn. */
  onTaken(taken: Taken): void;
}

interface Taken {
  shown: QuizQuestionRecord | undefined; // the question that the member was at
  isShownNews: boolean;
  hasOwn: boolean; // answers that the site doesn't have yet
  hasNews: boolean;
}

/**
 * Members go on with a quiz on another device, and the site keeps what is saved last. So before this one saves, it looks
 * whether the attempt is still as it left it, and takes over what it doesn't know.
 */
export function useCatchingUp(place: QuizPlace, attempt: Attempt) {
  const { quizId, quizAssociatedIds: owners, quizAssociatedCookie: cookie } = place;
  const store = useAppStore();
  const latest = useLatest(attempt);
  const [taken, setTaken] = useState<Taken | null>(null);
  const arrive = useEffectEvent((news: Taken) => {
    attempt.onTaken(news);
    if (news.hasNews) tell(t('quiz:wentOnElsewhere'));
  });
  useEffect(() => {
    if (taken) arrive(taken);
  }, [taken]);

  /** False: nothing may be saved yet. */
  return async (isRunning: () => boolean): Promise<boolean> => {
    if (attempt.isBusy) return false;
    const api = getApi(store.getState().config);
    const record = await ofThisSession(api.getQuiz(quizId, { _embed: true, ...owners }, cookie).promise);
    const id = String(quizId);
    const here = () => {
      const { questions, questionsState, saved } = store.getState().singleQuizQuestions ?? {};
      const states = questionsState?.get(id);
      return states && { states, questions: questions?.get(id) ?? [], saved: saved?.get(id) ?? {} };
    };
    const {
      quizSavedAnswers: now,
      quizSavedQuestionOrder: order,
      questionRandom: isShuffled,
    } = quizToViewModel(record);
    const { saved, questions } = here() ?? {};
    if (!saved || !questions || !isRunning()) return false;
    if (!isSavedElsewhere(now, place.quizVM.quizSavedAnswers, saved, questions)) return true;

    const start = {
      form: attempt.readForm(),
      random_order: isShuffled && order.length === 0 ? questions.map(question => question.id) : order,
    };
    const theirs = await ofThisSession(api.startQuiz(quizId, start, owners, cookie).promise);
    const before = here();
    if (!before || theirs.length === 0 || latest.current.isBusy || !isRunning()) return false;
    const merged = mergeAttempts(theirs, before);
    store.dispatch(quizLoadSuccess(record));
    store.dispatch(
      quizStartSuccess(
        quizId,
        merged.map(({ question }) => question),
      ),
    );
    for (const { question, own } of merged)
      if (own) store.dispatch(quizAnswerStateChanged(quizId, question.index, own, place.courseId));
    const shown = merged.find(
      ({ question }) => question.id === before.questions[latest.current.card - 1]?.id,
    );
    setTaken({
      shown: shown?.question,
      isShownNews: shown?.isNews ?? false,
      hasOwn: merged.some(({ isNewer }) => isNewer),
      hasNews: merged.some(({ isNews }) => isNews),
    });
    return false;
  };
}
