import { Map } from 'immutable';

import type { AnyAction } from './actions';
import { errorTextOf } from './listReducers';
import type { LoadingState, NestedListState } from './listState';
import { defaultResetActions } from './reducerHelpers';

type Types = readonly string[];
type OwnerOf = (action: AnyAction) => number | string;
type ByOwner<V> = Map<string, V>;
type FieldReducer<V> = (state: ByOwner<V> | undefined, action: AnyAction) => ByOwner<V>;

interface Rule<V> {
  types: Types;
  value?: (action: AnyAction) => V; // without one every owner's value goes
}

const fieldReducer =
  <V>(ownerOf: OwnerOf, rules: readonly Rule<V>[], resetTypes: Types = []) =>
  (filter: string): FieldReducer<V> => {
    const initial: ByOwner<V> = Map();
    return (state = initial, action) => {
      if (action.filter === filter)
        for (const { types, value } of rules)
          if (types.includes(action.type))
            return value ? state.set(String(ownerOf(action)), value(action)) : initial;
      return resetTypes.includes(action.type) ? initial : state;
    };
  };

export const createLoadingStateReducer = (
  ownerOf: OwnerOf,
  loadingTypes: Types,
  successTypes: Types,
  failureTypes: Types,
  resetTypes: Types,
) =>
  fieldReducer<LoadingState>(
    ownerOf,
    [
      { types: loadingTypes, value: ({ refresh }) => (refresh ? 'refreshing' : 'loading') },
      { types: [...successTypes, ...failureTypes] },
    ],
    resetTypes,
  );

export const createIsLastPageReducer = (ownerOf: OwnerOf, successTypes: Types, resetTypes: Types) =>
  fieldReducer(
    ownerOf,
    [{ types: successTypes, value: ({ isLastPage }) => isLastPage as boolean }],
    resetTypes,
  );

export const createLastLoadedPage = (ownerOf: OwnerOf, successTypes: Types, resetTypes: Types) =>
  fieldReducer(ownerOf, [{ types: successTypes, value: ({ page }) => page as number }], resetTypes);

export const createCountReducer = (ownerOf: OwnerOf, successTypes: Types) =>
  fieldReducer(ownerOf, [{ types: successTypes, value: ({ count }) => count as number }]);

export const createErrorMessageReducer = (
  ownerOf: OwnerOf,
  requestTypes: Types,
  failureTypes: Types,
  resetTypes: Types,
) =>
  fieldReducer<string | null>(
    ownerOf,
    [
      { types: requestTypes, value: () => null },
      { types: failureTypes, value: errorTextOf },
    ],
    resetTypes,
  );

export type NestedListReducers = {
  [F in keyof NestedListState]: (
    state: NestedListState[F] | undefined,
    action: AnyAction,
  ) => NestedListState[F];
};

/** The five fields that tell where the lists of one filter stand, one list an owner. */
export function createNestedListReducers(
  filter: string,
  ownerOf: OwnerOf,
  requestTypes: Types,
  loadingTypes: Types,
  successTypes: Types,
  failureTypes: Types,
  resetTypes: Types = [],
): NestedListReducers {
  const resets = [...resetTypes, ...defaultResetActions];
  return {
    count: createCountReducer(ownerOf, successTypes)(filter),
    lastLoadedPage: createLastLoadedPage(ownerOf, successTypes, resets)(filter),
    isLastPage: createIsLastPageReducer(ownerOf, successTypes, resets)(filter),
    loadingState: createLoadingStateReducer(
      ownerOf,
      loadingTypes,
      successTypes,
      failureTypes,
      resets,
    )(filter),
    errorMessage: createErrorMessageReducer(ownerOf, requestTypes, failureTypes, resets)(filter),
  };
}
