/*
 * Builds the reducers that track where many lists of the same kind stand, with one immutable map a
 * field and the owner's id as key. `forOwner` makes the rule that most fields share: it finds the
 * owner from the action, hands the earlier value to `valueOf` and stores the result.
 * `fieldReducer` turns an initial map and its rules into a function that still needs the filter,
 * which `createNestedListReducers` supplies for all fields at once. Loading and thinned states are
 * removed on success instead of being overwritten.
 */
import { Map } from 'immutable';

import type { Id } from '@/common/records';

import type { AnyAction } from './actions';
import {
  errorTextOf,
  type FieldReducer,
  fieldReducer,
  type ListAction,
  resetRule,
  type Types,
  withAnswer,
  withQuestion,
} from './fieldReducer';
import type { LoadingState, NestedListState, Thinned, Question } from './listState';
import { defaultResetActions } from './reducerHelpers';

/**
 * Has to work for the request, loading, success and failure actions it is used with. Reset rules
 * aren't given it, so a reset needs no owner and empties the whole map.
 */
type OwnerOf = (action: AnyAction) => Id;
type ByOwner<V> = Map<string, V>;

/** A rule that sets the value of the action's owner. */
const forOwner = <V>(ownerOf: OwnerOf, types: Types, valueOf: (action: ListAction, before?: V) => V) => ({
  types,
  // Ids become strings, so owner 5 and owner '5' share the entry '5'. `before` is undefined until
  // the owner has an entry.
  value(action: ListAction, state: ByOwner<V>) {
    const owner = String(ownerOf(action as unknown as AnyAction));
    return state.set(owner, valueOf(action, state.get(owner)));
  },
});

/**
 * An owner has an entry only from a loading action until its success or failure, so a missing
 * entry means that no load is under way.
 */
export function createLoadingStateReducer(
  ownerOf: OwnerOf,
  loadingTypes: Types,
  successTypes: Types,
  failureTypes: Types,
  resetTypes: Types,
) {
  const nobody: ByOwner<LoadingState> = Map();
  return fieldReducer(nobody, [
    forOwner<LoadingState>(ownerOf, loadingTypes, ({ refresh }) => (refresh ? 'refreshing' : 'loading')),
    {
      types: [...successTypes, ...failureTypes],
      // Deleting an owner without an entry returns the same map, so nothing counts as changed
      // then.
      value: (action, state) => state.delete(String(ownerOf(action as unknown as AnyAction))),
    },
    resetRule(resetTypes, nobody),
  ]);
}

export const createIsLastPageReducer = (ownerOf: OwnerOf, successTypes: Types, resetTypes: Types) =>
  fieldReducer<ByOwner<boolean>>(Map(), [
    forOwner(ownerOf, successTypes, ({ isLastPage }) => isLastPage),
    resetRule(resetTypes, Map()),
  ]);

export const createLastLoadedPage = (ownerOf: OwnerOf, successTypes: Types, resetTypes: Types) =>
  fieldReducer<ByOwner<number>>(Map(), [
    forOwner(ownerOf, successTypes, ({ page }) => page),
    resetRule(resetTypes, Map()),
  ]);

/**
 * Takes no reset types: here a count stays until the owner's next success replaces it.
 */
export const createCountReducer = (ownerOf: OwnerOf, successTypes: Types) =>
  fieldReducer<ByOwner<number>>(Map(), [forOwner(ownerOf, successTypes, ({ count }) => count)]);

/**
 * A request clears the earlier text by storing null, so success needs no rule. Null means asked
 * without a failure since, a missing entry not asked since the last reset.
 */
export const createErrorMessageReducer = (
  ownerOf: OwnerOf,
  requestTypes: Types,
  failureTypes: Types,
  resetTypes: Types,
) =>
  fieldReducer<ByOwner<string | null>>(Map(), [
    forOwner<string | null>(ownerOf, requestTypes, () => null),
    forOwner<string | null>(ownerOf, failureTypes, errorTextOf),
    resetRule(resetTypes, Map()),
  ]);

/**
 * A success works on what the request left, not on its own action. A failure has no rule, so the
 * question stays as asked.
 */
const createQuestionReducer = (
  ownerOf: OwnerOf,
  requestTypes: Types,
  successTypes: Types,
  resetTypes: Types,
) =>
  fieldReducer<ByOwner<Question>>(Map(), [
    forOwner(ownerOf, requestTypes, withQuestion),
    forOwner(ownerOf, successTypes, (_action, before) => withAnswer(before)),
    resetRule(resetTypes, Map()),
  ]);

const createThinnedReducer = (ownerOf: OwnerOf, successTypes: Types, resetTypes: Types) =>
  fieldReducer<ByOwner<Thinned>>(Map(), [
    {
      types: successTypes,
      value: (action, state) => state.delete(String(ownerOf(action as unknown as AnyAction))),
    },
    resetRule(resetTypes, Map()),
  ]);

/**
 * `Required` makes the mapped type below demand a reducer for optional fields too.
 */
type Status = Required<NestedListState>;
export type NestedListReducers = { [F in keyof Status]: FieldReducer<Status[F]> };

/** The fields that tell where the lists of one filter stand, one list an owner. */
export function createNestedListReducers(
  filter: string,
  ownerOf: OwnerOf,
  requestTypes: Types,
  loadingTypes: Types,
  successTypes: Types,
  failureTypes: Types,
  resetTypes: Types = [],
): NestedListReducers {
  // The caller's types add to the default ones and don't replace them.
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
    question: createQuestionReducer(ownerOf, requestTypes, successTypes, resets)(filter),
    thinned: createThinnedReducer(ownerOf, successTypes, resets)(filter),
  };
}
