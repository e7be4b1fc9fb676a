/*
 * Keeps the kinds and their counts. Loading the kinds replaces them whole, while pages, additions
 * and removals correct the count of a single kind.
 */
import type { SubscriptionTypeRecord } from '@/records/notifications';
import { type AnyAction, isAction } from '@/store/actions';

export interface SubscriptionTypesState {
  data: readonly SubscriptionTypeRecord[];
  loading: boolean;
  error: string | null;
}

const initialState: SubscriptionTypesState = { data: [], loading: false, error: null };

/**
 * A kind that isn't in `data` is not added; the other records stay the same objects. A removal
 * turns a count of 4 into 3.
 */
const setCount = (
  state: SubscriptionTypesState,
  filter: string,
  count: (before: number) => number,
): SubscriptionTypesState => ({
  ...state,
  data: state.data.map(record =>
    record.type === filter ? { ...record, count: count(record.count) } : record,
  ),
});

/** The kinds of things that the member follows, and how many there are of each. */
export function subscriptionTypes(state = initialState, action: AnyAction): SubscriptionTypesState {
  // The known kinds stay while new ones load, and after a failure, so the page can keep showing
  // them.
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTION_TYPES_LOADING'))
    return { ...state, loading: true, error: null };
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTION_TYPES_SUCCESS'))
    return { data: action.response, loading: false, error: null };
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTION_TYPES_FAILURE'))
    return { ...state, loading: false, error: action.errorMessage };
  // The site's total replaces the one counted here, which corrects it after changes made
  // elsewhere.
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTIONS_BY_TYPE_SUCCESS'))
    return setCount(state, action.filter, () => action.count);
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_SUCCESS'))
    return setCount(state, action.filter, count => count - 1);
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTION_ITEM_ADD_SUCCESS'))
    return setCount(state, action.filter, count => count + 1);
  return state;
}
