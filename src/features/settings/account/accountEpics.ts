/*
 * Connects the login form, the privacy form and the deletion of the account to the site. The forms
 * use the shared load and save epics, bound to an action prefix and to the site's name for the
 * settings. Deletion has its own epic because its success also signs the member out.
 */
import { errorToAction } from '@/common/errors';
import { logoutSuccess } from '@/kits/session/sessionActions';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import type { AppDispatch } from '@/store/epic';
import { isPlatformDisabled } from '@/store/site/settingsChange';
import type { RootState } from '@/store/state';
import { tellOutcome } from '@/ui/toasts/tellOutcome';

import { loadFormEpic, saveFormEpic } from '../form/formEpics';
import { deleteAccountFailure, deleteAccountLoading, deleteAccountSuccess } from './accountActions';
import { AccountSettingsTabs } from './accountSettingsSlice';

export const loadLoginInfo = loadFormEpic('LOGIN_INFO', AccountSettingsTabs.loginInfo);
export const updateLoginInfo = saveFormEpic('LOGIN_INFO', AccountSettingsTabs.loginInfo, ['LoginInfoScreen']);
export const loadPrivacySettings = loadFormEpic('PRIVACY_SETTINGS', AccountSettingsTabs.privacy);
export const updatePrivacySettings = saveFormEpic('PRIVACY_SETTINGS', AccountSettingsTabs.privacy, [
  'PrivacySettingsScreen',
]);

/** With the account the site has ended its sessions: only the app still has to sign out. */
export const deleteAccount = createEpic({
  // A second request while one is running is ignored, so the account is not asked to be deleted
  // twice. This relies on the loading action setting the flag in the store.
  trigger: (action: AnyAction, state: RootState): action is ActionOf<'DELETE_ACCOUNT_REQUEST'> & AnyAction =>
    isAction(action, 'DELETE_ACCOUNT_REQUEST') && !state.accountSettings.deleteAccount.loading,
  loadingActionBuilder: deleteAccountLoading,
  // The name and email come from the signed-in user in `auth`; when there is none, empty strings
  // are sent.
  requestPromiseBuilder: ({ userId }, { auth, settings }, api) =>
    api.deleteAccount(
      Boolean(isPlatformDisabled(settings.settings)),
      userId,
      auth.user?.user_nicename ?? '',
      auth.user?.user_email ?? '',
    ),
  // Returns a thunk because two actions must follow: the first ends the loading state, the second
  // signs out.
  successActionBuilder: () => (dispatch: AppDispatch) => {
    dispatch(deleteAccountSuccess());
    dispatch(logoutSuccess());
  },
  errorActionBuilder(error, _state, _action, { t }) {
    tellOutcome(error, t('common:errorTitle'), 'deleteAccount:mayBeDone'); // also to those who have left the settings
    // The failure action is still needed after the message: it clears `loading`, without which the
    // row would stay disabled and the trigger would refuse another try.
    return errorToAction(error, deleteAccountFailure);
  },
});
