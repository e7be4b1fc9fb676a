import { getApi } from '@/api/getApi';
import { ofThisSession } from '@/api/session';
import { type Id, isSameId } from '@/common/records';
import type { Whereabouts } from '@/kits/courses/useOtherTry';
import type { QuizRecord, QuizResumeRecord } from '@/records/learndash';
import type { Thunk } from '@/store/epic';
import type { RootState } from '@/store/state';
import { quizToViewModel } from '@/store/viewModels/quizzes';

import { whereIs } from './otherDevice';
import { quizLoadSuccess, quizTriesCounted } from './quizActions';
import type { QuizPlace } from './screen/useQuizPlace';

const patience = 1000; // ms; the list of all results may be long, and most members have one device

/**
 * How often the member has handed in a quiz, on whatever device. Titles don't tell: every lesson may end with a "Quiz".
 * Nothing where the site doesn't answer; of guests it keeps none.
 */
async function countTries({ auth, config }: RootState, quizId: Id): Promise<number | undefined> {
  if (!auth.isLoggedIn) return undefined;
  const tries = await getApi(config)
    .getResults()
    .promise.catch(() => undefined);
  return tries?.filter(({ quiz }) => isSameId(quiz?.ID, quizId)).length;
}

/** The same, as far as the site tells it soon. */
export const countTriesSoon = (state: RootState, quizId: Id): Promise<number | undefined> =>
  Promise.race([
    countTries(state, quizId),
    new Promise<undefined>(resolve => setTimeout(() => resolve(undefined), patience)),
  ]);

/** Remembers how often the quiz was handed in before the attempt that has just begun, which doesn't wait for it. */
export const noteTries =
  (quizId: Id): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    const readAttempt = () => getState().singleQuizQuestions?.questions.get(String(quizId));
    const begun = readAttempt();
    const tries = await countTries(getState(), quizId);
    if (tries !== undefined && readAttempt() === begun) dispatch(quizTriesCounted(quizId, tries));
  };

/** Whether the quiz has been handed in since the attempt began here. */
const isHandedIn =
  (quizId: Id): Thunk<Promise<boolean>> =>
  async (_dispatch, getState) => {
    const before = getState().singleQuizQuestions?.tries.get(String(quizId));
    if (before === undefined) return false;
    const now = await ofThisSession(countTriesSoon(getState(), quizId));
    return now !== undefined && now > before;
  };

const askForQuiz =
  ({
    quizId,
    quizAssociatedIds: owners,
    quizAssociatedCookie: cookie,
  }: QuizPlace): Thunk<PromiseLike<QuizRecord>> =>
  (_dispatch, getState) =>
    ofThisSession(getApi(getState().config).getQuiz(quizId, { _embed: true, ...owners }, cookie).promise);

const longestWait = 4000; // ms that a member waits for the questions on its account

/** The newest record tells what another device has begun or handed in since the page was drawn. */
export const renewQuiz =
  (place: QuizPlace): Thunk<Promise<void>> =>
  async dispatch => {
    const tired = new Promise<undefined>(resolve => setTimeout(() => resolve(undefined), longestWait));
    const record = await Promise.race([dispatch(askForQuiz(place)), tired]).catch(() => undefined);
    if (record) dispatch(quizLoadSuccess(record));
  };

/** Where the attempt that the site has saved goes on, by what this device knows of it. */
export function whereIsSaved(
  { singleQuizQuestions: attempts }: RootState,
  quizId: Id,
  saved: Partial<QuizResumeRecord>,
) {
  const id = String(quizId);
  return whereIs(saved, {
    questions: attempts?.questions.get(id) ?? [],
    places: attempts?.places.get(id) ?? [],
  });
}

export interface AttemptOnSite {
  where: Whereabouts;
  record: QuizRecord;
}

/**
 * Members go on with a quiz on another device, hand it in there and begin anew. An attempt is this device's only while the
 * site has it as it was left here: whoever saves it, ends it or counts its time any further asks first. The quiz itself
 * tells, if it is one that saves answers; only what it leaves open takes the list of results.
 */
export const askForAttempt =
  (place: QuizPlace, { isSave = false } = {}): Thunk<Promise<AttemptOnSite>> =>
  async (dispatch, getState) => {
    const { quizId, quizVM } = place;
    const record = quizVM.quizSaving ? await dispatch(askForQuiz(place)) : (place.quiz as QuizRecord);
    const known = getState().singleQuizQuestions?.places.get(String(quizId)) ?? [];
    const where = whereIsSaved(getState(), quizId, quizToViewModel(record).quizSavedAnswers);
    const isClear = where === 'here' || (where === 'unsaved' && isSave && known.length === 0);
    if (!isClear && (await dispatch(isHandedIn(quizId)))) return { where: 'over', record };
    return { where: where === 'unsaved' ? 'here' : where, record };
  };
