/*
 * Enters the reducers of the site's slices in the store's map, and for some of them the transforms
 * used in persisting. The keys must be those that the slices declare in `RootState`, because
 * selectors read the state by these names: `isFeatureEnabled`, for one, looks in
 * `state.featureStatuses`.
 */
import { registerPersistorTransforms } from '../persistence/transforms';
import { registerReducers } from '../reducerMap';
import { appInitialisation } from './appInitialisation';
import * as configSlice from './config';
import { featureStatuses } from './features';
import { fonts } from './fonts';
import { logging } from './logging';
import * as maintenanceSlice from './maintenance';
import * as menuSlice from './menu';
import { network } from './network';
import * as settingsSlice from './settings';
import * as sitesSlice from './sites';

export function register() {
  registerReducers({
    config: configSlice.config,
    settings: settingsSlice.settings,
    menuSettings: menuSlice.menuSettings,
    sites: sitesSlice.sites,
    featureStatuses,
    fonts,
    appInitialisation,
    logging,
    network,
    maintenanceMode: maintenanceSlice.maintenanceMode,
  });
  // Each key is that of the reducer to whose state the transform belongs.
  registerPersistorTransforms({
    config: configSlice.persistorTransform,
    settings: settingsSlice.persistorTransform,
    menuSettings: menuSlice.persistorTransform,
    sites: sitesSlice.persistorTransform,
  });
}
