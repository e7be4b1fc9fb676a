/*
 * Tracks how subscribing to a group's notifications and ending a subscription proceed, in two
 * reducers of the same shape. Both ignore actions whose filter isn't 'group', since other features
 * use the same action types. A beginning wipes the codes of the last attempt, and an outcome
 * clears `loading` and sets one code.
 */
import type { Id } from '@/common/records';
import { type AnyAction, isAction } from '@/store/actions';

/** Where turning a group's notifications on or off stands. */
export interface Subscription {
  title: string;
  loading: Id | null; // what it is about: the group, or the subscription that ends
  errorCode: string | null;
  successCode: string | null;
}

const initial: Subscription = { title: '', loading: null, errorCode: null, successCode: null };

type SubscriptionAction = Partial<Omit<Subscription, 'loading'>> & { id?: Id };

/**
 * Starting from the initial state drops an old error or success, so it can't be taken for the
 * outcome of the new attempt.
 */
const begun = ({ id = null, title = '' }: { id?: Id | null; title?: string }) => ({
  ...initial,
  loading: id,
  title,
});

const isOfGroup = (action: AnyAction): action is AnyAction & SubscriptionAction => action.filter === 'group';

export function subscribe(state = initial, action: AnyAction): Subscription {
  if (!isOfGroup(action)) return state;
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTION_ITEM_ADD_LOADING')) return begun(action);
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTION_ITEM_ADD_SUCCESS'))
    return { ...state, loading: null, successCode: action.successCode ?? null };
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTION_ITEM_ADD_FAILURE'))
    return { ...state, loading: null, errorCode: action.errorCode ?? null };
  // Asking to end a subscription also clears what the last subscribing left behind.
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_REQUESTED')) return initial;
  return state;
}

export function unsubscribe(state = initial, action: AnyAction): Subscription {
  if (!isOfGroup(action)) return state;
  // Waiting starts with the request itself here, not with a loading action as in `subscribe`.
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_REQUESTED'))
    return action.title ? begun(action) : state; // without one nothing is asked
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_SUCCESS'))
    return { ...state, loading: null, successCode: action.successCode ?? null };
  // This failure carries its code in `error`, where the one for adding has `errorCode`.
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_FAILURE'))
    return { ...state, loading: null, errorCode: action.error };
  return state;
}
