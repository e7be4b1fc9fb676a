/*
 * Hooks the start-up code into the app's registries: register() hands over the settings loader, a
 * toast for a refresh error, the loader for late texts and types, and the epics that load
 * settings, menu, sites and member data.
 */
import { loadLaterTexts } from '@/config/languages/i18n';
import { setSettingsReload } from '@/kits/purchases/data/settingsReload';
import { loadLaterTypes } from '@/records/readRecord';
import { registerEpics } from '@/store/epicMap';
import { registerLateReducers } from '@/store/lateReducers';
import { registerToasts, when } from '@/ui/toasts/toastTable';

import { applyLoadedData } from './applyLoadedData';
import { appSettingsBatchRequest, loadDataForAppInitialisation, restNoRouteHandler } from './initialisation';
import { changeSite, loadSites, resetSitesConfigCache } from './networkSites';
import { loadMenuSettings, updateSettings } from './reloads';
import { loadSettings } from './settingsAnswer';
import { askFileUploadPermissions, loadLoggendinByBatchRequest, loadMemberPermissions } from './signedInData';

/** What later screens say, and ask of the site, comes with what they know. */
async function loadWithSlices() {
  // Both load side by side, and a failure of either rejects the whole. They bring no reducers,
  // hence the empty record.
  await Promise.all([loadLaterTexts(), loadLaterTypes()]);
  return { reducers: {} };
}

export function register() {
  setSettingsReload(loadSettings);
  registerToasts({
    appInitialisation: ({ refreshError }) => [{ errorMessage: when(refreshError, 'refreshError') }],
  });
  registerLateReducers(loadWithSlices);
  // The shorthand makes each epic's name its key, so renaming an epic renames its key as well.
  registerEpics({
    loadDataForAppInitialisation,
    restNoRouteHandler,
    appSettingsBatchRequest,
    applyLoadedData,
    loadLoggendinByBatchRequest,
    loadMemberPermissions,
    askFileUploadPermissions,
    loadMenuSettings,
    updateSettings,
    loadSites,
    changeSite,
    resetSitesConfigCache,
  });
}
