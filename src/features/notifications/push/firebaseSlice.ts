import { type AnyAction, isAction } from '@/store/actions';
import { type BadgeNumbers, updatedBadgeNumbers } from '@/store/badges';
import { isAnotherPerson } from '@/store/people';

/** What the site knows this phone by, and how many unread notifications each site has. */
export interface FirebaseState {
  deviceToken: string | null;
  secretKey: string | null; // never logged or shown
  uuid: string | null;
  badgeNumbers: BadgeNumbers;
  notificationDataLoading: boolean; // what an opened message is about is on its way
  notificationLoadingError: unknown;
}

declare module '@/store/state' {
  interface RootState {
    firebase: FirebaseState;
  }
}

const initialState: FirebaseState = {
  deviceToken: null,
  secretKey: null,
  uuid: null,
  badgeNumbers: {},
  notificationDataLoading: false,
  notificationLoadingError: null,
};

const registrationOf = ({ deviceToken, secretKey, uuid }: FirebaseState) => ({
  deviceToken,
  secretKey,
  uuid,
});

export function firebase(state = initialState, action: AnyAction): FirebaseState {
  if (isAction(action, 'SAVE_DEVICE')) {
    const { device_token: deviceToken = null, secret_key: secretKey = null, uuid } = action;
    return { ...state, deviceToken, secretKey, uuid };
  }
  if (isAction(action, 'DELETE_DEVICE')) return { ...state, secretKey: null, uuid: null };
  if (isAction(action, 'ON_RECEIVE_NOTIFICATION'))
    return { ...state, badgeNumbers: updatedBadgeNumbers(state, action.notification, 1) };
  if (isAction(action, 'ON_LOAD_NOTIFICATION_AFTER_CLICK'))
    return {
      ...state,
      badgeNumbers: updatedBadgeNumbers(state, action.notification, 0),
      notificationDataLoading: false,
      notificationLoadingError: null,
    };
  if (isAction(action, 'NOTIFICATIONS_COUNT_CHANGE'))
    return { ...state, badgeNumbers: { ...state.badgeNumbers, [action.siteId]: { value: action.count } } };
  if (isAction(action, 'LOADING_NOTIFICATION_CONTENT'))
    return { ...state, notificationDataLoading: true, notificationLoadingError: null };
  if (isAction(action, 'LOADING_NOTIFICATION_CONTENT_ERROR'))
    return { ...state, notificationDataLoading: false, notificationLoadingError: action.error };
  // The registration goes with a sign-out, once the site has been told.
  return isAnotherPerson(action) ? { ...initialState, ...registrationOf(state) } : state;
}

/** Counts come anew with the first answer of the site. */
export const persistorTransform = {
  beforeWrite: (state: FirebaseState) => state,
  afterRead: (stored: FirebaseState): FirebaseState => ({ ...initialState, ...registrationOf(stored) }),
};
