import { registerScreens, type Screen } from '@/navigation/screenRegistry';

import { MaintenanceModeScreen } from './MaintenanceModeScreen';
import { VersionControlScreen } from './VersionControlScreen';

export function registerGates() {
  registerScreens({
    MaintenanceModeScreen: MaintenanceModeScreen as unknown as Screen,
    VersionControlScreen: VersionControlScreen as unknown as Screen,
  });
}
