import type { AnyAction } from './actions';
import type { FilterListState, LoadingState } from './listState';
import { defaultResetActions } from './reducerHelpers';

type Types = readonly string[];
type FieldReducer<S> = (state: S | undefined, action: AnyAction) => S;
/** Decides what the rules of a field leave open. */
type Fallback<S> = (filter: string) => FieldReducer<S>;

interface Rule<S> {
  types: Types;
  value: (action: AnyAction) => S;
  isForAllFilters?: boolean;
}

/** The first rule that fits the action gives the value. */
const fieldReducer =
  <S>(initial: S, rules: readonly Rule<S>[], fallback?: Fallback<S>) =>
  (filter: string): FieldReducer<S> => {
    const decide = fallback?.(filter);
    return (state = initial, action) => {
      for (const { types, value, isForAllFilters } of rules)
        if ((isForAllFilters || action.filter === filter) && types.includes(action.type))
          return value(action);
      return decide ? decide(state, action) : state;
    };
  };

const reset = <S>(types: Types, initial: S): Rule<S> => ({
  types,
  value: () => initial,
  isForAllFilters: true,
});

export const errorTextOf = (action: AnyAction) =>
  (action.error || action.errorMessage || 'default') as string;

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
      reset<LoadingState>(resetTypes, 'idle'),
      // A silent refresh shows no refresh indicator.
      {
        types: loadingTypes,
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
    [reset(resetTypes, false), { types: successTypes, value: ({ isLastPage }) => isLastPage as boolean }],
    fallback,
  );

export const createLastLoadedPage = (successTypes: Types, resetTypes: Types, fallback?: Fallback<number>) =>
  fieldReducer(
    0,
    [reset(resetTypes, 0), { types: successTypes, value: ({ page }) => page as number }],
    fallback,
  );

export const createCountReducer = (successTypes: Types, fallback?: Fallback<number>) =>
  fieldReducer(0, [{ types: successTypes, value: ({ count }) => count as number }], fallback);

export const createErrorMessageReducer = (
  requestTypes: Types,
  failureTypes: Types,
  resetTypes: Types,
  fallback?: Fallback<string | null>,
) =>
  fieldReducer<string | null>(
    null,
    [
      reset(resetTypes, null),
      { types: requestTypes, value: () => null },
      { types: failureTypes, value: errorTextOf },
    ],
    fallback,
  );

type Field = 'count' | 'lastLoadedPage' | 'isLastPage' | 'loadingState' | 'errorMessage';
export type ListReducers = { [F in Field]: FieldReducer<FilterListState[F]> };

/** The five fields that tell where the list of one filter stands. */
export function createListReducers(
  filter: string,
  requestTypes: Types,
  loadingTypes: Types,
  successTypes: Types,
  failureTypes: Types,
  resetTypes: Types = [],
  custom: { [F in Field]?: Fallback<FilterListState[F]> } = {},
): ListReducers {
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
  };
}
