/*
 * Decides whether the deletion of the account is offered: the member must be signed in as
 * themselves, and one of two sources must allow it.
 */
import type { RootState } from '@/store/state';

import { AccountSettingsTabs, getAccountSettingsTabs } from './accountSettingsSlice';

const canDeleteAccountPlugin = ({ settings }: RootState): boolean =>
  Boolean(settings.settings.app_auth?.can_request_delete_account?.enabled);
/**
 * False until the tabs have loaded, because the lookup is empty then.
 */
const canDeleteAccountPlatfrom = (state: RootState): boolean =>
  AccountSettingsTabs.deleteAccount in getAccountSettingsTabs(state);

/** Whoever sees the site as another member would end that member's account. */
export const canDeleteAccount = (state: RootState): boolean =>
  state.auth.isLoggedIn &&
  !state.user.isViewingAsUserId &&
  (canDeleteAccountPlugin(state) || canDeleteAccountPlatfrom(state));
