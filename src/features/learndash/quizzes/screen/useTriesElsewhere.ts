import { useCallback, useEffect, useRef } from 'react';

import { getApi } from '@/api/getApi';
import { ofThisSession } from '@/api/session';
import { lettersOf } from '@/common/sameLetters';
import { useAppStore } from '@/store/hooks';

import type { QuizPlace } from './useQuizPlace';

/** Tells whether the member has handed in the quiz since the attempt began here: the site lists what it has taken. */
export function useTriesElsewhere({ quizVM, questions }: QuizPlace) {
  const store = useAppStore();
  const name = lettersOf(quizVM.title);
  const count = useCallback(async () => {
    const { auth, config } = store.getState();
    if (!auth.isLoggedIn) return 0; // of guests the site keeps nothing
    const tries = await ofThisSession(getApi(config).getResults().promise);
    return tries.filter(({ quiz }) => lettersOf(quiz.post_title) === name).length;
  }, [store, name]);
  const before = useRef<Promise<number>>(undefined);
  const isUnderWay = questions.length > 0;
  useEffect(() => {
    if (!isUnderWay) return;
    before.current = count();
    before.current.catch(() => undefined); // whoever asks hears of it
  }, [isUnderWay, count]);
  return async () => {
    const known = await before.current;
    return known !== undefined && (await count()) > known;
  };
}
