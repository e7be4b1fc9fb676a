import type { QuizQuestionRecord, QuizResultRecord } from '@/records/learndash';

interface Outcome {
  result: QuizResultRecord;
  questions: readonly QuizQuestionRecord[];
}

/** Where an attempt stands on the screen; the answers are in the store. */
export interface AttemptState {
  card: number; // 0: the introduction, k: the question of index k
  round: number; // inputs keep what they began with: in the next one they begin anew
  isMereLook: boolean; // it began by itself, and the member hasn't gone on with it
  isTimeOver: boolean;
  isEndFormOpen: boolean;
  outcome: Outcome | null;
}

export const notBegun: AttemptState = {
  card: 0,
  round: 0,
  isMereLook: true,
  isTimeOver: false,
  isEndFormOpen: false,
  outcome: null,
};

type AttemptEvent =
  | { type: 'begun'; byMember: boolean }
  | { type: 'entered'; card: number } // the questions are here
  | { type: 'turned'; card: number }
  | { type: 'moved'; by: 1 | -1; last: number } // the card of the last question
  | { type: 'caughtUp'; card: number; hasNewAnswer: boolean } // with another device; the answer of the question shown
  | { type: 'timeOver' }
  | { type: 'endFormOpened' }
  | { type: 'ended'; outcome: Outcome };

export function attemptReducer(state: AttemptState, event: AttemptEvent): AttemptState {
  switch (event.type) {
    case 'begun':
      return { ...state, isMereLook: !event.byMember, isTimeOver: false };
    case 'entered':
      return { ...state, card: event.card };
    case 'turned':
      return { ...state, card: event.card, isMereLook: false };
    case 'moved':
      return {
        ...state,
        card: Math.max(1, Math.min(state.card + event.by, event.last)),
        isMereLook: false,
      };
    case 'caughtUp':
      return {
        ...state,
        card: event.card || state.card,
        round: event.hasNewAnswer ? state.round + 1 : state.round,
      };
    case 'timeOver':
      return { ...state, isTimeOver: true };
    case 'endFormOpened':
      return { ...state, isEndFormOpen: true };
    case 'ended':
      return { ...state, isEndFormOpen: false, outcome: event.outcome };
  }
}
