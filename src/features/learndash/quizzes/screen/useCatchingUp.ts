import { useEffect, useRef, useState } from 'react';

import { getApi } from '@/api/getApi';
import { ofThisSession } from '@/api/session';
import { t } from '@/config/languages/i18n';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppStore } from '@/store/hooks';
import { quizToViewModel } from '@/store/viewModels/quizzes';
import { useLatest } from '@/ui/sharedHooks/useLatest';
import { tell } from '@/ui/toasts/tell';

import type { AttemptOnSite } from '../attemptOnSite';
import { mergeAttempts } from '../otherDevice';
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
  card: number; // of the question that the member was at, or of an earlier one that they haven't seen
  isShownNews: boolean;
  hasOwn: boolean; // answers that the site doesn't have yet
  hasNews: boolean;
}

/**
 * Takes over what was answered on another device, and tells whether there was any. What was answered here since the last
 * save stays.
 */
export function useCatchingUp(place: QuizPlace, attempt: Attempt) {
  const { quizId, quizAssociatedIds: owners, quizAssociatedCookie: cookie } = place;
  const store = useAppStore();
  const latest = useLatest(attempt);
  const isOpen = useRef(true);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);
  const [taken, setTaken] = useState<Taken | null>(null);
  const arrive = useEffectEvent((news: Taken) => {
    attempt.onTaken(news);
    if (news.hasNews) tell(t('quiz:wentOnElsewhere'));
  });
  useEffect(() => {
    if (taken) arrive(taken);
  }, [taken]);

  /** The attempt as it stands here; nothing while it must stay as it is. */
  const read = () => {
    const { singleQuiz, singleQuizQuestions: attempts } = store.getState();
    const id = String(quizId);
    const states = attempts?.questionsState.get(id);
    if (!isOpen.current || latest.current.isBusy || !states || singleQuiz?.completing === id)
      return undefined;
    return { states, questions: attempts?.questions.get(id) ?? [], saved: attempts?.saved.get(id) ?? {} };
  };

  return async ({ record }: AttemptOnSite): Promise<boolean> => {
    const { quizSavedQuestionOrder: order, questionRandom: isShuffled } = quizToViewModel(record);
    const { questions } = read() ?? {};
    if (!questions) return false;
    const start = {
      form: attempt.readForm(),
      random_order: isShuffled && order.length === 0 ? questions.map(({ id }) => id) : order,
    };
    const api = getApi(store.getState().config);
    const theirs = await ofThisSession(api.startQuiz(quizId, start, owners, cookie).promise);
    const before = read();
    if (!before || theirs.length === 0) return false;
    const merged = mergeAttempts(theirs, before);
    const together = merged.map(({ question }) => question);
    store.dispatch(quizLoadSuccess(record));
    const tries = store.getState().singleQuizQuestions?.tries.get(String(quizId));
    store.dispatch(quizStartSuccess(quizId, together, { questions: together, record, tries }));
    for (const { question, own } of merged)
      if (own) store.dispatch(quizAnswerStateChanged(quizId, question.index, own, place.courseId));
    const at = latest.current.card - 1;
    const shown = merged.find(({ question }) => question.id === before.questions[at]?.id);
    // The other device may have got another order, and some quizzes have no way back.
    const isUnseen = (id: number) => before.questions.findIndex(question => question.id === id) > at;
    const unseen = merged
      .slice(0, shown ? merged.indexOf(shown) : 0)
      .find(({ question, isNews }) => !isNews && isUnseen(question.id));
    const hasNews = merged.some(({ isNews }) => isNews);
    setTaken({
      card: (unseen ?? shown)?.question.index ?? 0,
      isShownNews: shown?.isNews ?? false,
      hasOwn: merged.some(({ isNewer }) => isNewer),
      hasNews,
    });
    return hasNews;
  };
}
