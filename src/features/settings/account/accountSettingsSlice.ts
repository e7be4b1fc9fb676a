/*
 * Holds the account settings in the store: the list of tabs, one form for each group of settings,
 * the deletion and the subscriptions. Each slice follows the actions that carry its own prefix,
 * and the wrapper at the end resets the whole on the default reset actions. The selectors turn the
 * list of tabs into a lookup by slug.
 */
import { createSelector } from 'reselect';

import type { AccountTabRecord } from '@/records/account';
import { type AnyAction, isAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import { defaultResetActions, withResetStateOnActionsProvided } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

import { createFormReducer, followFetch, type SettingsForm } from '../form/formSlice';
import { subscriptions, type SubscriptionsState } from '../notifications/subscriptions/subscriptionsSlice';
import {
  subscriptionTypes,
  type SubscriptionTypesState,
} from '../notifications/subscriptions/subscriptionTypesSlice';

/** The settings that the site knows, by its names for them. */
export const AccountSettingsTabs = {
  loginInfo: 'general',
  blockedUsers: 'blocked-members',
  privacy: 'profile',
  groupInvite: 'invites',
  exportData: 'export',
  deleteAccount: 'delete-account',
  emailPreferences: 'notifications',
  notificationPreferences: 'notifications',
} as const;

/**
 * Together these tell the stages apart: no data, no loading and no error means not asked yet; no
 * data with an error means failed.
 */
interface TabsState {
  loading: boolean;
  data: readonly AccountTabRecord[] | null; // null before they are loaded
  error: string | null;
}

/**
 * `loading` does more than show a spinner: the deletion epic checks it before it accepts a
 * request.
 */
interface DeletionState {
  loading: boolean;
  error: string | null;
}

/** What the site keeps of a member's account, as its settings show it. */
export interface AccountSettingsState {
  tabs: TabsState;
  loginInfo: SettingsForm;
  privacySettings: SettingsForm;
  groupInviteSettings: SettingsForm;
  notificationPreferences: SettingsForm;
  deleteAccount: DeletionState;
  notificationSubscriptions: {
    subscriptionTypes: SubscriptionTypesState;
    subscriptions: SubscriptionsState;
  };
}

declare module '@/store/state' {
  interface RootState {
    accountSettings: AccountSettingsState;
  }
}

const noTabs: TabsState = { loading: false, data: null, error: null };
/**
 * The prefix has to match the action types `ACCOUNT_SETTINGS_TABS_FETCH_…`.
 */
const tabs = (state = noTabs, action: AnyAction) => followFetch(state, action, 'ACCOUNT_SETTINGS_TABS');

function deleteAccount(
  state: DeletionState = { loading: false, error: null },
  action: AnyAction,
): DeletionState {
  // Starting again clears the error of the attempt before.
  if (isAction(action, 'DELETE_ACCOUNT_LOADING')) return { loading: true, error: null };
  if (isAction(action, 'DELETE_ACCOUNT_SUCCESS')) return { loading: false, error: null };
  // Other actions return the same object, so subscribers see no change.
  return isAction(action, 'DELETE_ACCOUNT_FAILURE') ? { loading: false, error: action.errorMessage } : state;
}

/**
 * The optional second argument picks what a form keeps as its message from the response. The login
 * form takes `notices` when there is an `error` and `success` otherwise; the notification
 * preferences take `notices` in either case.
 */
export const accountSettings = withResetStateOnActionsProvided(
  defaultResetActions,
  combineSlices<AccountSettingsState>({
    tabs,
    loginInfo: createFormReducer('LOGIN_INFO', ({ error, notices, success }) => (error ? notices : success)),
    privacySettings: createFormReducer('PRIVACY_SETTINGS'),
    groupInviteSettings: createFormReducer('GROUP_INVITE_SETTINGS'),
    notificationPreferences: createFormReducer('NOTIFICATION_PREFERENCES', ({ notices }) => notices),
    deleteAccount,
    notificationSubscriptions: combineSlices<AccountSettingsState['notificationSubscriptions']>({
      subscriptionTypes,
      subscriptions,
    }),
  }),
);

/**
 * Returns the raw list, `null` until it is loaded. The selector below turns `[{ slug: 'export',
 * name: 'Export' }]` into `{ export: 'Export' }` and `null` into an empty object, and computes it
 * again only when the list changes.
 */
export const getAccountSettingsTabsSelector = (state: RootState) => state.accountSettings.tabs.data;

/** Names of the settings by the site's names for them. */
export const getAccountSettingsTabs = createSelector(
  [getAccountSettingsTabsSelector],
  (list): Readonly<Record<string, string>> =>
    Object.fromEntries((list ?? []).map(({ slug, name }) => [slug, name])),
);
