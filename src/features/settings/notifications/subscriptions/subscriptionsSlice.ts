/*
 * Keeps a list for each kind: its rows, how far it is loaded, whether it was pulled, and how the
 * last removal ended. The answer to a request for the kinds concerns many lists and is handled
 * first. Other actions are matched to one list by their `filter`, and the part that changes is
 * merged over it, or over `freshList` when the kind has none yet.
 */
import { type Id, isSameId } from '@/common/records';
import type { SubscriptionRecord } from '@/records/notifications';
import { type AnyAction, isAction } from '@/store/actions';
import { type LoadedPages, type LoadingState, withoutRows } from '@/store/listState';

/** What the member follows of one kind. */
export interface SubscriptionList extends LoadedPages {
  data: readonly SubscriptionRecord[];
  /**
   * Set by a pull, and cleared when the kinds or a page have come or failed.
   */
  isPulled: boolean;
  loadingState: LoadingState;
  isLastPage: boolean;
  errorMessage: string | null;
  /**
   * The total on the site, raised and lowered with additions and removals; `data` may hold fewer
   * rows.
   */
  count: number;
  deleteLoading: Id | null; // being given up
  deleteError: string | null; // title of the one that is still followed
  deleteSuccess: string | false | null; // title of the one given up last
}

/** By kind. */
export type SubscriptionsState = Readonly<Record<string, SubscriptionList>>;

/**
 * Shared with the selectors and the epics as the list of a kind not stored yet, so it must never
 * be changed in place.
 */
export const freshList: SubscriptionList = {
  data: [],
  isPulled: false,
  loadingState: 'idle',
  lastLoadedPage: 0,
  isLastPage: false,
  errorMessage: null,
  count: 0,
  deleteLoading: null,
  deleteError: null,
  deleteSuccess: null,
};

/** What an action changes in the list of its kind; nothing when it isn't about one. */
function changeOf(list: SubscriptionList, action: AnyAction): Partial<SubscriptionList> | undefined {
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTION_TYPES_REQUESTED'))
    return action.refreshList
      ? { errorMessage: null, loadingState: 'refreshing', isPulled: true }
      : undefined;
  // A refresh that wasn't pulled empties the list at once, which brings up the placeholders of a
  // first load; a pulled list keeps its rows.
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTIONS_BY_TYPE_REQUESTED'))
    return action.refresh && !list.isPulled ? { data: [] } : undefined;
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTIONS_BY_TYPE_LOADING'))
    return { errorMessage: null, loadingState: action.refresh ? 'refreshing' : 'loading' };
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTIONS_BY_TYPE_SUCCESS')) {
    const { response, refresh, isLastPage, lastLoadedPage, count } = action;
    // One that was added meanwhile has moved the others on by a place.
    const known = new Set(list.data.map(({ id }) => id));
    // With rows 1 to 20 loaded and one added on the site, page 2 begins with row 20 again, which
    // `known` leaves out. A refresh takes the response as it is.
    const data = refresh ? response : [...list.data, ...response.filter(({ id }) => !known.has(id))];
    const rest = { loadingState: 'idle', isPulled: false, errorMessage: null } as const;
    // `thinned` is named although it is undefined: left out, its old value would survive the
    // merge.
    return { data, isLastPage, lastLoadedPage, thinned: undefined, count, ...rest };
  }
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTIONS_BY_TYPE_FAILURE'))
    return { loadingState: 'idle', isPulled: false, errorMessage: action.errorMessage };
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_REQUESTED'))
    return action.title ? { deleteLoading: action.id } : undefined; // without one nothing is asked
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_LOADING'))
    return { deleteSuccess: null, deleteError: null };
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_SUCCESS')) {
    // Later rows on the site move up by one, so while pages remain `withoutRows` gets the lengths
    // before and after, such as 40 and 39. On the last page nothing is left to load.
    const data = list.data.filter(({ id }) => !isSameId(id, action.id));
    return {
      deleteSuccess: action.title,
      data,
      ...(list.isLastPage ? undefined : withoutRows(list, list.data.length, data.length)),
      count: list.count - 1,
      deleteLoading: null,
      deleteError: null,
    };
  }
  // `false` stands for a removal that failed, null for nothing to tell.
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_FAILURE'))
    return { deleteSuccess: false, deleteLoading: null, deleteError: action.title };
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTION_ITEM_ADD_SUCCESS'))
    return { data: [action.subscription, ...list.data], count: list.count + 1 };
  return undefined;
}

/** Lists that were pulled wait for the kinds: without them nothing else would end the spinner. */
const withoutPull = (state: SubscriptionsState): SubscriptionsState =>
  Object.fromEntries(
    Object.entries(state).map(([type, list]) => [
      type,
      list.isPulled ? { ...list, loadingState: 'idle', isPulled: false } : list,
    ]),
  );

export function subscriptions(state: SubscriptionsState = {}, action: AnyAction): SubscriptionsState {
  // Must come before the lookup by `filter`, which this action can carry too. Each kind in the
  // answer starts afresh; lists of other kinds stay as they are.
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTION_TYPES_SUCCESS'))
    return { ...state, ...Object.fromEntries(action.response.map(({ type }) => [type, freshList])) };
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTION_TYPES_FAILURE')) return withoutPull(state);
  const { filter } = action;
  if (typeof filter !== 'string') return state;
  const list = state[filter] ?? freshList;
  const change = changeOf(list, action);
  // Returning the same object tells subscribers that nothing has changed, for instance when
  // another feature's action happens to have a `filter`.
  if (!change) return state;
  return { ...state, [filter]: { ...list, ...change } };
}
