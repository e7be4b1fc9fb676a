/*
 * Makes the two gate screens known to the navigation under the names by which routes reach them.
 */
import { registerScreens } from '@/navigation/screenRegistry';

import { MaintenanceModeScreen } from './MaintenanceModeScreen';
import { VersionControlScreen } from './VersionControlScreen';

export function registerGates() {
  registerScreens({
    MaintenanceModeScreen: MaintenanceModeScreen,
    VersionControlScreen: VersionControlScreen,
  });
}
