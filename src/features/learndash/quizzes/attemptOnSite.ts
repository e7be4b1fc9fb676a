import { getApi } from '@/api/getApi';
import { ofThisSession } from '@/api/session';
import type { Id } from '@/common/records';
import { lettersOf } from '@/common/sameLetters';
import type { Whereabouts } from '@/kits/courses/useOtherTry';
import type { QuizRecord } from '@/records/learndash';
import type { Thunk } from '@/store/epic';
import type { RootState } from '@/store/state';
import { quizToViewModel } from '@/store/viewModels/quizzes';

import { whereIs } from './otherDevice';
import type { QuizPlace } from './screen/useQuizPlace';

const patience = 4000; // ms; no attempt waits longer for the sake of its number

/**
 * How often the member has handed in a quiz, on whatever device: the site gives attempts no name, and this number tells
 * one from the next. Nothing where the site doesn't say; of guests it keeps none.
 */
export async function countTries(
  { auth, config, singleQuiz }: RootState,
  quizId: Id,
): Promise<number | undefined> {
  const quiz = singleQuiz?.cache.get(String(quizId));
  const name = lettersOf(quizToViewModel((quiz ?? {}) as Partial<QuizRecord>).title);
  if (!auth.isLoggedIn || name === '') return undefined;
  const tired = new Promise<undefined>(resolve => setTimeout(() => resolve(undefined), patience));
  const tries = await Promise.race([getApi(config).getResults().promise, tired]).catch(() => undefined);
  return tries?.filter(each => lettersOf(each.quiz.post_title) === name).length;
}

export interface AttemptOnSite {
  where: Whereabouts;
  record: QuizRecord;
  tries: number | undefined;
}

/**
 * Members go on with a quiz on another device, hand it in there and begin anew. An attempt is this device's only while the
 * site has it as it was left here: whoever saves it, ends it or counts its time any further asks first.
 */
export const askForAttempt =
  (place: QuizPlace): Thunk<Promise<AttemptOnSite>> =>
  async (_dispatch, getState) => {
    const { quizId, quizAssociatedIds: owners, quizAssociatedCookie: cookie } = place;
    const state = getState();
    const asking = getApi(state.config).getQuiz(quizId, { _embed: true, ...owners }, cookie).promise;
    const [record, tries] = await ofThisSession(Promise.all([asking, countTries(state, quizId)]));
    const { questions, saved, sent, tries: before } = getState().singleQuizQuestions ?? {};
    const id = String(quizId);
    const where = whereIs(
      { tries, resume: quizToViewModel(record).quizSavedAnswers },
      {
        tries: before?.get(id),
        questions: questions?.get(id) ?? [],
        saves: [saved?.get(id), sent?.get(id)], // the answer to the latest may have got lost
      },
    );
    return { where, record, tries };
  };
