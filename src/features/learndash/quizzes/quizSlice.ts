/*
 * Holds what is known of quizzes beside their questions: records, loading marks, spent time and
 * results. The reducer asks `change` for the fields an action touches and lays them over the old
 * state, so an action it doesn't handle leaves the same object. Ids become strings before they
 * serve as keys, since a number and its text would be two different keys. Only the records outlast
 * a restart.
 */
import { Map, Set } from 'immutable';

import type { QuizRecord, QuizResultRecord } from '@/records/learndash';
import { type AnyAction, isAction } from '@/store/actions';

import type { QuizReference } from './quizActions';

export interface SingleQuizState {
  cache: Map<string, QuizReference>;
  loading: Set<string>;
  fresh: Set<string>; // loaded since they were left last
  errorCode: string | null;
  timer: Map<string, number>; // seconds spent on an attempt that was left
  /**
   * The quiz being handed in; there is room for one at a time.
   */
  completing: string | null;
  completed: Map<string, QuizResultRecord>;
  completeErrorCode: string | null;
}

declare module '@/store/state' {
  interface RootState {
    singleQuiz?: SingleQuizState;
  }
}

const initial: SingleQuizState = {
  cache: Map(),
  loading: Set(),
  fresh: Set(),
  errorCode: null,
  timer: Map(),
  completing: null,
  completed: Map(),
  completeErrorCode: null,
};

function change(state: SingleQuizState, action: AnyAction): Partial<SingleQuizState> | undefined {
  const { cache, loading, fresh, timer, completed } = state;
  if (isAction(action, 'SINGLE_QUIZ_LOAD_REQUEST')) {
    const id = String(action.quiz.id);
    // What the caller knows is laid over the cached record, so a reference with an id alone loses
    // nothing. A field given as undefined does overwrite.
    return { cache: cache.set(id, { ...cache.get(id), ...action.quiz }), errorCode: null };
  }
  if (isAction(action, 'SINGLE_QUIZ_LOAD_LOADING')) return { loading: loading.add(String(action.id)) };
  if (isAction(action, 'SINGLE_QUIZ_LOAD_SUCCESS')) {
    const id = String(action.quiz.id);
    // Replaces the record instead of merging, so a field that the site no longer sends is gone.
    return { loading: loading.delete(id), fresh: fresh.add(id), cache: cache.set(id, action.quiz) };
  }
  if (isAction(action, 'SINGLE_QUIZ_LOAD_FAILURE'))
    return { loading: loading.delete(String(action.id)), errorCode: action.errorCode };

  // The former result goes at the request already, and stays gone if the hand-in fails.
  if (isAction(action, 'QUIZ_COMPLETE_REQUEST'))
    return { completeErrorCode: null, completed: completed.delete(String(action.quizId)) };
  if (isAction(action, 'QUIZ_COMPLETE_REQUEST_LOADING')) return { completing: String(action.quizId) };
  if (isAction(action, 'QUIZ_COMPLETE_REQUEST_SUCCESS')) {
    const id = String(action.quizId);
    // Copies the record without its resume field and leaves the cached object as it is. A quiz
    // that isn't cached gets a record with just its id.
    const { quiz_resume_activity: _over, ...quiz } = cache.get(id) ?? { id };
    return {
      cache: cache.set(id, quiz), // the site has forgotten the attempt that could have gone on
      completed: completed.set(id, action.results),
      completing: null,
      timer: timer.delete(id),
    };
  }
  // The timer and the cached record stay, as the attempt isn't over.
  if (isAction(action, 'QUIZ_COMPLETE_REQUEST_FAILURE'))
    return { completing: null, completeErrorCode: action.errorCode };

  if (isAction(action, 'QUIZ_LEAVE_SCREEN')) {
    const id = String(action.quizId);
    // An undefined `time` removes the kept seconds rather than storing undefined.
    const { time, isClosed } = action;
    return {
      timer: time === undefined ? timer.delete(id) : timer.set(id, time),
      fresh: isClosed ? fresh.delete(id) : fresh,
    };
  }
  return undefined;
}

export const singleQuiz = (state: SingleQuizState = initial, action: AnyAction) => {
  const changes = change(state, action);
  return changes ? { ...state, ...changes } : state;
};

type Stored = { cache?: Readonly<Record<string, QuizRecord>> };

/** For customers whose app keeps quizzes over a restart. */
export const persistorTransform = {
  beforeWrite: ({ cache }: SingleQuizState) => ({ cache: Object.fromEntries(cache) }),
  // Fields that weren't written start from `initial`, and a missing cache becomes an empty map.
  afterRead: ({ cache }: Stored): SingleQuizState => ({
    ...initial,
    cache: Map(Object.entries(cache ?? {})),
  }),
};
