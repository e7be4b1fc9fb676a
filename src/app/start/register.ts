import { registerEpics } from '@/store/epicMap';

import { applyLoadedData } from './applyLoadedData';
import { appSettingsBatchRequest, loadDataForAppInitialisation, restNoRouteHandler } from './initialisation';
import { changeSite, loadSites, resetSitesConfigCache } from './networkSites';
import { manualySyncPurchases } from './purchaseSync';
import { loadMenuSettings, updateSettings } from './reloads';
import { askFileUploadPermissions, loadLoggendinByBatchRequest, loadMemberPermissions } from './signedInData';

export function register() {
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
    manualySyncPurchases,
  });
}
