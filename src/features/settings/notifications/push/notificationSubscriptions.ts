/*
 * Holds the push settings in the store, with loading and saving tracked apart so that one can run
 * beside the other. A failure of either leaves `data` as it was, which gives the screen something
 * to turn back to.
 */
import type { PushSettingsRecord } from '@/records/notifications';
import { type AnyAction, isAction } from '@/store/actions';

/** Which push messages the member wants, on sites that have only these settings. */
interface PushSettingsState {
  isLoading: boolean;
  /**
   * Null until a first list has arrived; an empty list counts as loaded.
   */
  data: readonly PushSettingsRecord[] | null;
  error: string | null;
  updateLoading: boolean;
  updateError: string | null;
}

declare module '@/store/state' {
  interface RootState {
    notificationSubscriptions: PushSettingsState;
  }
}

const initialState: PushSettingsState = {
  isLoading: false,
  data: null,
  error: null,
  updateLoading: false,
  updateError: null,
};

function settings(state = initialState, action: AnyAction): PushSettingsState {
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTIONS_IN_PROGRESS')) return { ...state, isLoading: true };
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTIONS_LOADED'))
    return { ...state, isLoading: false, data: action.data };
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTIONS_FAILED'))
    return { ...state, isLoading: false, error: action.error };
  // Clearing the error at the start lets a second failure with the same text show up as a change.
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTIONS_UPDATE_LOADING'))
    return { ...state, updateLoading: true, updateError: null };
  // The reply replaces the whole list, nothing is merged.
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTIONS_UPDATE_SUCCESS'))
    return { ...state, updateLoading: false, data: action.data };
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTIONS_UPDATE_FAILURE'))
    return { ...state, updateLoading: false, updateError: action.error };
  return state;
}

export const notificationSubscriptions = settings;
