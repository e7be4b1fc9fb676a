import { Map, Set } from 'immutable';

import type { Id } from '@/common/records';
import type { Outcomes } from '@/kits/courses/outcomes';
import type { TutorAttemptResultRecord, TutorQuizRecord } from '@/records/tutor';

import { createMemberReducer } from './tableReducer';

interface AttemptsState {
  byId: Map<Id, readonly TutorAttemptResultRecord[]>;
  loaded: Set<Id>; // also those that couldn't be
  loading: boolean;
  errorMessage: string | null;
}

export interface QuizzesState {
  byId: Map<string, TutorQuizRecord>;
  attempts: AttemptsState;
  loading: boolean;
  startLoading: boolean;
  completeLoading: boolean;
  starts: Outcomes<{ wentOn: boolean }>; // `wentOn`: with an attempt that had been under way
  handIns: Outcomes<{ isLate: boolean }>; // `isLate`: another device had been quicker
  attemptLoading: boolean; // the quiz again, for its result
  errorMessage: string | null;
  isToldOnPage: boolean; // in place of the quiz that couldn't be loaded
}

const initial: QuizzesState = {
  byId: Map(),
  attempts: { byId: Map(), loaded: Set(), loading: false, errorMessage: null },
  loading: false,
  startLoading: false,
  completeLoading: false,
  starts: Map(),
  handIns: Map(),
  attemptLoading: false,
  errorMessage: null,
  isToldOnPage: false,
};

const calm = { errorMessage: null, isToldOnPage: false };

export const quizzes = createMemberReducer(initial, {
  TUTOR_SINGLE_QUIZ_LOADING: () => ({ loading: true, ...calm }),
  TUTOR_SINGLE_QUIZ_SUCCESS: ({ id, data }, { byId }) => ({
    loading: false,
    attemptLoading: false,
    byId: byId.set(String(id), data),
  }),
  TUTOR_SINGLE_QUIZ_FAILURE: ({ id, errorMessage }, { byId }) => ({
    loading: false,
    errorMessage,
    isToldOnPage: !byId.has(String(id)),
  }),
  TUTOR_QUIZ_RESULT_LOADING: () => ({ attemptLoading: true }),
  TUTOR_QUIZ_RESULT_SUCCESS: () => ({ attemptLoading: false }),
  TUTOR_QUIZ_RESULT_FAILURE: () => ({ attemptLoading: false }),
  TUTOR_QUIZ_START_LOADING: ({ id }, { starts }) => ({
    startLoading: true,
    starts: starts.set(String(id), { state: 'underWay' }),
    ...calm,
  }),
  TUTOR_QUIZ_START_SUCCESS: ({ id, data, wentOn }, { byId, starts }) => ({
    startLoading: false,
    starts: starts.set(String(id), { state: 'done', wentOn }),
    byId: byId.set(String(id), data),
  }),
  TUTOR_QUIZ_START_FAILURE: ({ id, errorMessage }, { starts }) => ({
    startLoading: false,
    starts: starts.set(String(id), { state: 'refused' }),
    errorMessage,
  }),
  TUTOR_QUIZ_COMPLETE_LOADING: ({ id }, { handIns }) => ({
    completeLoading: true,
    handIns: handIns.set(String(id), { state: 'underWay' }),
    ...calm,
  }),
  TUTOR_QUIZ_COMPLETE_SUCCESS: ({ id, isLate }, { handIns }) => ({
    completeLoading: false,
    handIns: handIns.set(String(id), { state: 'done', isLate }),
  }),
  TUTOR_QUIZ_COMPLETE_FAILURE: ({ id, errorMessage }, { handIns }) => ({
    completeLoading: false,
    handIns: handIns.set(String(id), { state: 'refused' }),
    errorMessage,
  }),
  TUTOR_ATTEMPT_DETAILS_LOADING: (_action, { attempts }) => ({
    attempts: { ...attempts, loading: true, errorMessage: '' },
  }),
  TUTOR_ATTEMPT_DETAILS_SUCCESS: ({ id, data }, { attempts }) => ({
    attempts: {
      ...attempts,
      loading: false,
      loaded: attempts.loaded.add(id),
      byId: attempts.byId.set(id, data),
    },
  }),
  TUTOR_ATTEMPT_DETAILS_FAILURE: ({ id, errorMessage }, { attempts }) => ({
    attempts: { ...attempts, loading: false, errorMessage, loaded: attempts.loaded.add(id) },
  }),
});
