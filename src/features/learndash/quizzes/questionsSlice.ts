/*
 * Keeps attempts at quizzes in the store, under the quiz's id as a string. A successful start
 * fills in the questions, the restored answers and what the site has; then answers change one at a
 * time, while saves move the site's side along. The difference between the two sides tells other
 * code what is still unsent.
 */
import { Map, Set } from 'immutable';

import { fromPhp, type Id } from '@/common/records';
import type { QuizQuestionRecord } from '@/records/learndash';
import { type AnyAction, isAction } from '@/store/actions';

import { attemptToSave, type PlaceOnSite, placeOnSite, type SavedAttempt } from './autosave';
import { type QuestionStates, restoreAnswers } from './savedAnswers';

/** The attempt under way: its questions and the member's answers, by quiz. */
export interface QuizQuestionsState {
  /**
   * noteTries compares this list by identity to see whether its attempt still runs, so a changed
   * answer must leave it alone.
   */
  questions: Map<string, readonly QuizQuestionRecord[]>;
  /**
   * The inner key is a question's index, counted from 1, not its id.
   */
  questionsState: Map<string, QuestionStates>;
  saved: Map<string, SavedAttempt>; // what the site has of it
  places: Map<string, readonly PlaceOnSite[]>; // where this device has found it or saved it
  /**
   * While undefined, isHandedIn answers no without asking the site.
   */
  tries: Map<string, number | undefined>; // handed in before it began
  loading: Set<string>;
  errorCode: string | null;
}

declare module '@/store/state' {
  interface RootState {
    singleQuizQuestions?: QuizQuestionsState;
  }
}

const initial: QuizQuestionsState = {
  questions: Map(),
  questionsState: Map(),
  saved: Map(),
  places: Map(),
  tries: Map(),
  loading: Set(),
  errorCode: null,
};

/** A save may arrive after its quiz was left and begun again: what was sent stays known. */
const withPlace = ({ places }: QuizQuestionsState, id: string, main: Partial<SavedAttempt>) => {
  // A lastQuestion of null still makes a place, as after a save at the introduction; only when
  // both questions are undefined does the list stay as it was.
  const place = placeOnSite(main);
  return place ? places.set(id, [...(places.get(id) ?? []), place]) : places;
};

/** Attempts at other quizzes may be under way on the screens below. */
function without(state: QuizQuestionsState, quizId: Id): QuizQuestionsState {
  const id = String(quizId);
  return {
    questions: state.questions.delete(id),
    questionsState: state.questionsState.delete(id),
    saved: state.saved.delete(id),
    places: state.places.delete(id),
    tries: state.tries.delete(id),
    loading: state.loading.delete(id),
    errorCode: null,
  };
}

export const singleQuizQuestions = (
  state: QuizQuestionsState = initial,
  action: AnyAction,
): QuizQuestionsState => {
  if (isAction(action, 'QUIZ_START_LOADING'))
    return { ...state, errorCode: null, loading: state.loading.add(String(action.id)) };
  if (isAction(action, 'QUIZ_START_SUCCESS')) {
    const id = String(action.id);
    const { questions, onSite } = action;
    const main = fromPhp(fromPhp(fromPhp(onSite.record?.quiz_resume_activity).data).main);
    // Restored apart from the questions below, which may carry answers left on this device: a
    // completed one that the site lacks is then in questionsState but not in saved, and counts as
    // unsent.
    const states = restoreAnswers(onSite.questions);
    // Card 0 matches no question, so this holds answers but no position; that comes from main.
    const saved = attemptToSave({ questions: onSite.questions, states, card: 0, reviewBox: [] });
    return {
      ...state,
      questions: state.questions.set(id, questions),
      questionsState: state.questionsState.set(id, restoreAnswers(questions)),
      saved: state.saved.set(id, saved),
      places: withPlace(state, id, main),
      tries: state.tries.set(id, onSite.tries),
      loading: state.loading.delete(id),
    };
  }
  if (isAction(action, 'QUIZ_START_FAILURE'))
    return { ...without(state, action.id), errorCode: action.errorCode };
  // Noted at the request, since the site may take a save whose reply gets lost. Data with
  // randomOrder tells only the order, no position or answers.
  if (isAction(action, 'QUIZ_SAVE_REQUEST') && !('randomOrder' in action.data))
    return { ...state, places: withPlace(state, String(action.quizId), { ...action.data }) };
  // Replaces the whole record, as a save carries all answers given so far.
  if (isAction(action, 'QUIZ_SAVE_REQUEST_SUCCESS') && !('randomOrder' in action.data))
    return { ...state, saved: state.saved.set(String(action.quizId), { ...action.data }) };
  if (isAction(action, 'QUIZ_TRIES_COUNTED'))
    return { ...state, tries: state.tries.set(String(action.quizId), action.tries) };
  // The site has them: whoever left the quiz meanwhile begins anew.
  if (isAction(action, 'QUIZ_COMPLETE_REQUEST_SUCCESS'))
    return { ...state, questionsState: state.questionsState.delete(String(action.quizId)) };
  if (isAction(action, 'QUIZ_RESET')) return without(state, action.quizId);
  if (isAction(action, 'QUIZ_ANSWER_STATE_CHANGE')) {
    const id = String(action.quizId);
    // After a hand-in the states are gone, so a later change starts from an empty map.
    const states: QuestionStates = state.questionsState.get(id) ?? Map();
    return {
      ...state,
      questionsState: state.questionsState.set(id, states.set(action.questionId, action.questionState)),
    };
  }
  return state;
};
