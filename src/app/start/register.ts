import { setSettingsReload } from '@/features/purchases/data/settingsReload';
import { registerEpics } from '@/store/epicMap';

import { applyLoadedData } from './applyLoadedData';
import { appSettingsBatchRequest, loadDataForAppInitialisation, restNoRouteHandler } from './initialisation';
import { changeSite, loadSites, resetSitesConfigCache } from './networkSites';
import { loadMenuSettings, updateSettings } from './reloads';
import { loadSettings } from './settingsAnswer';
import { askFileUploadPermissions, loadLoggendinByBatchRequest, loadMemberPermissions } from './signedInData';

export function register() {
  setSettingsReload(loadSettings);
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
