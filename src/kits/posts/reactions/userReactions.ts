/*
 * Holds the store's slice of who reacted to posts and comments, with its action creators, reducer
 * and selector. A request leaves the slice as it is and only sets off the epic; the loading,
 * success and failure actions that follow change it through the helpers of memberPages. Records
 * and page states lie under the same two keys, first the item's id, then the reaction's.
 */
import { Map } from 'immutable';

import type { Id } from '@/common/records';
import type { UserReactionRecord } from '@/records/activity';
import { type AnyAction, isAction } from '@/store/actions';
import { make, type PayloadsOf } from '@/store/creators';

import {
  addPage,
  type ByPart,
  initialPageStates,
  pageFailed,
  pageLoaded,
  pageLoading,
  type PageState,
  type PageStates,
  readPageState,
  rememberByPart,
} from './memberPages';
import type * as creators from './userReactions';

export type ReactedItemType = 'activity' | 'activity_comment';

/** Who reacted: by the post or comment, then by reaction; 0 holds all reactions. */
export interface UserReactionsState extends PageStates {
  reactions: ByPart<readonly UserReactionRecord[]>;
}

export interface UserReactionsList extends PageState {
  reactions: readonly UserReactionRecord[];
}

/**
 * Types the actions from the creators themselves, through a type-only import of this same module.
 * A new creator has to be named here for the store to know its payload.
 */
type Creators = Pick<
  typeof creators,
  'userReactionsRequest' | 'userReactionsLoading' | 'userReactionsSuccess' | 'userReactionsFailure'
>;

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<Creators> {}
}
/**
 * The name has to match the key under which the reducer is registered.
 */
declare module '@/store/state' {
  interface RootState {
    userReactions: UserReactionsState;
  }
}

/**
 * With refresh the first page is fetched anew, otherwise the page after the last loaded one.
 */
export const userReactionsRequest = (
  refresh: boolean,
  item_id: Id,
  itemType: ReactedItemType,
  reaction_id: Id,
) => make('USER_REACTION_REQUEST', { refresh, item_id, itemType, reaction_id });

export const userReactionsLoading = (
  item_id: Id,
  itemType: ReactedItemType,
  reaction_id: Id,
  refresh: boolean,
) => make('USER_REACTION_LOADING', { refresh, item_id, itemType, reaction_id });

/**
 * refresh travels along because the reducer needs it to choose between replacing the list and
 * adding to it.
 */
export const userReactionsSuccess = (
  reactions: readonly UserReactionRecord[],
  item_id: Id,
  itemType: ReactedItemType,
  reaction_id: Id,
  lastLoadedPage: number,
  isLastPage: boolean,
  refresh: boolean,
) =>
  make('USER_REACTION_SUCCESS', {
    reactions,
    item_id,
    itemType,
    reaction_id,
    lastLoadedPage,
    isLastPage,
    refresh,
  });

export const userReactionsFailure = (
  item_id: Id,
  itemType: ReactedItemType,
  reaction_id: Id,
  errorMessage: string,
) => make('USER_REACTION_FAILURE', { item_id, itemType, reaction_id, errorMessage });

const initialState: UserReactionsState = { reactions: Map(), ...initialPageStates };

export function userReactions(
  state: UserReactionsState = initialState,
  action: AnyAction,
): UserReactionsState {
  if (isAction(action, 'USER_REACTION_LOADING'))
    return pageLoading(state, [action.item_id, action.reaction_id], action.refresh);
  if (isAction(action, 'USER_REACTION_SUCCESS')) {
    // The key is the item and the reaction; itemType serves the request alone.
    const at = [action.item_id, action.reaction_id] as const;
    const reactions = addPage(state.reactions, at, action.reactions, action.refresh);
    // Records and page state change in one new object, so no reader sees a new page number with
    // the old records. pageLoaded takes just the two page fields from the action.
    return { ...pageLoaded(state, at, action), reactions };
  }
  if (isAction(action, 'USER_REACTION_FAILURE'))
    return pageFailed(state, [action.item_id, action.reaction_id], action.errorMessage);
  return state;
}

/**
 * One shared empty list: a component that reads only the reactions sees no change while there are
 * none.
 */
const none: readonly UserReactionRecord[] = [];

/**
 * Builds a new object on each read, so without the cache a component that selects it would draw
 * again after every action in the store.
 */
export const getUserRactionsListState = rememberByPart<UserReactionsState, UserReactionsList>(
  (state, at) => ({
    reactions: state.reactions.get(at[0])?.get(at[1]) ?? none,
    ...readPageState(state, at),
  }),
);
