import type { AnyAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';

/** Where turning a group's notifications on or off stands. */
export interface Subscription {
  title: string;
  loading: number | string | null; // what it is about: the group, or the subscription that ends
  errorCode: string | null;
  successCode: string | null;
}

const initial: Subscription = { title: '', loading: null, errorCode: null, successCode: null };

type SubscriptionAction = Partial<Omit<Subscription, 'loading'>> & { id?: number | string };

const begun = ({ id = null, title = '' }: { id?: number | string | null; title?: string }) => ({
  ...initial,
  loading: id,
  title,
});

const isOfGroup = (action: AnyAction): action is AnyAction & SubscriptionAction => action.filter === 'group';

export function subscribe(state = initial, action: AnyAction): Subscription {
  if (!isOfGroup(action)) return state;
  switch (action.type) {
    case ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_ADD_LOADING:
      return begun(action);
    case ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_ADD_SUCCESS:
      return { ...state, loading: null, successCode: action.successCode ?? null };
    case ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_ADD_FAILURE:
      return { ...state, loading: null, errorCode: action.errorCode ?? null };
    case ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_REQUESTED:
      return initial;
    default:
      return state;
  }
}

export function unsubscribe(state = initial, action: AnyAction): Subscription {
  if (!isOfGroup(action)) return state;
  switch (action.type) {
    case ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_REQUESTED:
      return action.title ? begun(action) : state; // without one nothing is asked
    case ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_SUCCESS:
      return { ...state, loading: null, successCode: action.successCode ?? null };
    case ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_FAILURE:
      return { ...state, loading: null, errorCode: action.errorCode ?? null };
    default:
      return state;
  }
}
