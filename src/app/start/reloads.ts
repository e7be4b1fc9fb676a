import { filter, takeUntil } from 'rxjs';

import type { MenuItemRecord, MenuRecord, SettingsRecord } from '@/api/records/settings';
import { errorToAction } from '@/common/errors';
import type { AnyAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';
import { createEpic } from '@/store/createEpic';
import {
  menuSettingsLoading,
  menuSettingsLoadingFailure,
  menuSettingsLoadingSuccess,
} from '@/store/site/menu';
import { settingsLoading, settingsLoadingFailure, settingsLoadingSuccess } from '@/store/site/settings';
import { shouldSettingsResetState } from '@/store/site/settingsChange';

const menuTriggers = new Set<string>([
  ActionTypes.LOGOUT_SUCCESS,
  ActionTypes.PURCHASE_SUCCESS,
  ActionTypes.SOCIALLOGIN_SUCCESS,
]);

/** The menu differs between members and guests. */
export const loadMenuSettings = createEpic<AnyAction, MenuRecord>({
  trigger: ({ type, siteIsGoingToChange, withSignup }: AnyAction) =>
    type === ActionTypes.MENU_SCREEN_STARTED ||
    (menuTriggers.has(type) && siteIsGoingToChange !== true && withSignup !== true),
  loadingActionBuilder: menuSettingsLoading,
  requestPromiseBuilder: (_action, _state, api, token, appId, version) =>
    api.getAppMenu(token ?? '', appId, version),
  successActionBuilder: ({ initialItem }, menu) =>
    menuSettingsLoadingSuccess(menu, false, (initialItem as MenuItemRecord | undefined) ?? null),
  errorActionBuilder: error => errorToAction(error, menuSettingsLoadingFailure),
});

const settingsTriggers = new Set<string>([
  ActionTypes.LOGOUT_SUCCESS,
  ActionTypes.SOCIALLOGIN_SUCCESS,
  ActionTypes.SETTINGS_REQUEST,
]);

export const updateSettings = createEpic<AnyAction, SettingsRecord>({
  trigger: ({ type }: AnyAction) => settingsTriggers.has(type),
  loadingActionBuilder: settingsLoading,
  requestPromiseBuilder: (_action, _state, api, _token, appId) => api.loadSettings(appId),
  successActionBuilder: (_action, settings, state) =>
    settingsLoadingSuccess(settings, shouldSettingsResetState(state.settings.settings, settings)),
  errorActionBuilder: error => errorToAction(error, settingsLoadingFailure),
  // The sign-out that asks for the settings must not end its own request: only the next one does.
  afterModifications: (output, actions) =>
    output.pipe(takeUntil(actions.pipe(filter(({ type }) => type === ActionTypes.LOGOUT_SUCCESS)))),
});
