/*
 * Builds the reducers for the status of one filter's list, one small reducer per field. Each is a
 * start value plus rules that map action types to a new value, with an optional fallback for
 * actions that no rule covers. `createListReducers` binds them all to the same filter and the same
 * groups of action types, so that one action, such as a page that came, moves several fields
 * together. The result is a record of reducers, still to be combined into one.
 */
import {
  errorTextOf,
  type FieldReducer,
  fieldReducer,
  resetRule,
  type Types,
  withAnswer,
  withQuestion,
} from './fieldReducer';
import type { FilterListState, LoadingState, Question, Thinned } from './listState';
import { defaultResetActions } from './reducerHelpers';

/** Decides what the rules of a field leave open. */
type Fallback<S> = (filter: string) => FieldReducer<S>;

/**
 * Success and failure both lead back to 'idle'; whether the last request failed can be read only
 * from the error message.
 */
export const createLoadingStateReducer = (
  loadingTypes: Types,
  successTypes: Types,
  failureTypes: Types,
  resetTypes: Types,
  fallback?: Fallback<LoadingState>,
) =>
  fieldReducer<LoadingState>(
    'idle',
    [
      resetRule<LoadingState>(resetTypes, 'idle'),
      {
        types: loadingTypes,
        // A silent refresh counts as plain 'loading', so whoever shows 'refreshing' doesn't notice
        // it.
        value: ({ refresh, silent }) => (refresh && !silent ? 'refreshing' : 'loading'),
      },
      { types: [...successTypes, ...failureTypes], value: () => 'idle' },
    ],
    fallback,
  );

export const createIsLastPageReducer = (
  successTypes: Types,
  resetTypes: Types,
  fallback?: Fallback<boolean>,
) =>
  fieldReducer(
    false,
    [resetRule(resetTypes, false), { types: successTypes, value: ({ isLastPage }) => isLastPage }],
    fallback,
  );

/**
 * 0 means that no page has come yet, which makes page 1 the next to ask for.
 */
export const createLastLoadedPage = (successTypes: Types, resetTypes: Types, fallback?: Fallback<number>) =>
  fieldReducer(0, [resetRule(resetTypes, 0), { types: successTypes, value: ({ page }) => page }], fallback);

/** No reset touches the count: a list that starts anew still tells how much there is. */
export const createCountReducer = (successTypes: Types, fallback?: Fallback<number>) =>
  fieldReducer(0, [{ types: successTypes, value: ({ count }) => count }], fallback);

/**
 * The request itself clears the old message, not the loading action that may follow it.
 */
export const createErrorMessageReducer = (
  requestTypes: Types,
  failureTypes: Types,
  resetTypes: Types,
  fallback?: Fallback<string | null>,
) =>
  fieldReducer<string | null>(
    null,
    [
      resetRule<string | null>(resetTypes, null),
      { types: requestTypes, value: () => null },
      { types: failureTypes, value: errorTextOf },
    ],
    fallback,
  );

const noQuestion: Question = {};

/**
 * There is deliberately no rule for failures: `asked` then keeps differing from `answered`, and
 * `getIsAnswered` can tell that the rows belong to an older search. A success needs nothing from
 * its action, since it answers what the state says was asked.
 */
const createQuestionReducer = (requestTypes: Types, successTypes: Types, resetTypes: Types) =>
  fieldReducer(noQuestion, [
    resetRule(resetTypes, noQuestion),
    { types: requestTypes, value: withQuestion },
    { types: successTypes, value: (_action, state) => withAnswer(state) },
  ]);

/** Each page that comes begins the count of rows that leave anew. */
const createThinnedReducer = (successTypes: Types, resetTypes: Types) =>
  fieldReducer<Thinned | undefined>(undefined, [
    resetRule(resetTypes, undefined),
    { types: successTypes, value: () => undefined },
  ]);

/**
 * The fields for which a caller may pass a fallback; `question` and `thinned` take none.
 */
type Field = 'count' | 'lastLoadedPage' | 'isLastPage' | 'loadingState' | 'errorMessage';
/**
 * The rules here only clear `thinned`; they never count rows that leave.
 */
export type ListReducers = { [F in Field]: FieldReducer<FilterListState[F]> } & {
  question: FieldReducer<Question>;
  thinned: FieldReducer<Thinned | undefined>;
};

/** The fields that tell where the list of one filter stands. */
export function createListReducers(
  filter: string,
  requestTypes: Types,
  loadingTypes: Types,
  successTypes: Types,
  failureTypes: Types,
  resetTypes: Types = [],
  custom: { [F in Field]?: Fallback<FilterListState[F]> } = {},
): ListReducers {
  // The default resets apply to each list, also when the caller names none. The count gets neither
  // group, so its total outlives a reset.
  const resets = [...resetTypes, ...defaultResetActions];
  return {
    count: createCountReducer(successTypes, custom.count)(filter),
    lastLoadedPage: createLastLoadedPage(successTypes, resets, custom.lastLoadedPage)(filter),
    isLastPage: createIsLastPageReducer(successTypes, resets, custom.isLastPage)(filter),
    loadingState: createLoadingStateReducer(
      loadingTypes,
      successTypes,
      failureTypes,
      resets,
      custom.loadingState,
    )(filter),
    errorMessage: createErrorMessageReducer(requestTypes, failureTypes, resets, custom.errorMessage)(filter),
    question: createQuestionReducer(requestTypes, successTypes, resets)(filter),
    thinned: createThinnedReducer(successTypes, resets)(filter),
  };
}
