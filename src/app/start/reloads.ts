/*
 * Fetches the menu and the settings again on certain actions after the start. Each epic hands
 * createEpic a trigger, a request and builders for the loading, success and failure actions.
 * Sign-out and social sign-in can set off both; the remaining triggers belong to one of them. Only
 * the settings request is cut off by a later sign-out.
 */
import { filter, takeUntil } from 'rxjs';

import { errorToAction } from '@/common/errors';
import type { MenuItemRecord, MenuRecord, SettingsRecord } from '@/records/settings';
import { type AnyAction, isAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import { on } from '@/store/requests';
import {
  menuSettingsLoading,
  menuSettingsLoadingFailure,
  menuSettingsLoadingSuccess,
} from '@/store/site/menu';
import { settingsLoading, settingsLoadingFailure, settingsLoadingSuccess } from '@/store/site/settings';
import { shouldSettingsResetState } from '@/store/site/settingsChange';

/** The menu differs between members and guests. */
export const loadMenuSettings = createEpic<AnyAction, MenuRecord>({
  // A social sign-in that is about to change the site and a purchase with sign-up are left out.
  trigger: (action: AnyAction) =>
    isAction(action, 'MENU_SCREEN_STARTED', 'LOGOUT_SUCCESS') ||
    (isAction(action, 'SOCIALLOGIN_SUCCESS') && !action.siteIsGoingToChange) ||
    (isAction(action, 'PURCHASE_SUCCESS') && !action.withSignup),
  loadingActionBuilder: menuSettingsLoading,
  // Without a token an empty string is sent.
  requestPromiseBuilder: (_action, _state, api, token, appId, version) =>
    api.getAppMenu(token ?? '', appId, version),
  // The initialItem of the action that asked travels on to the success action, as null when
  // absent.
  successActionBuilder: ({ initialItem }, menu) =>
    menuSettingsLoadingSuccess(menu, false, (initialItem as MenuItemRecord | undefined) ?? null),
  errorActionBuilder: error => errorToAction(error, menuSettingsLoadingFailure),
});

export const updateSettings = createEpic<AnyAction, SettingsRecord>({
  trigger: (action: AnyAction) =>
    isAction(action, 'LOGOUT_SUCCESS', 'SOCIALLOGIN_SUCCESS', 'SETTINGS_REQUEST'),
  loadingActionBuilder: settingsLoading,
  requestPromiseBuilder: (_action, _state, api, _token, appId) => api.loadSettings(appId),
  successActionBuilder: (_action, settings, state) =>
    settingsLoadingSuccess(settings, shouldSettingsResetState(state.settings.settings, settings)),
  errorActionBuilder: error => errorToAction(error, settingsLoadingFailure),
  // The sign-out that asks for the settings must not end its own request: only the next one does.
  afterModifications: (output, actions) => output.pipe(takeUntil(actions.pipe(filter(on('LOGOUT_SUCCESS'))))),
});
