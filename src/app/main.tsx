import { registerRootComponent } from 'expo';

import { getExternalCodeSetup } from '@/hooks/registry';
import { PlatformRoot } from '@/platform/dialogs';
import { keyboard } from '@/platform/keyboard';

import { registerFeatures } from './features';
import { startCrashReports } from './root/crashReports';
import { watchExceptions } from './root/exceptions';
import { MultiSiteRootWrapper } from './root/MultiSiteRootWrapper';

function App() {
  return (
    <PlatformRoot>
      <MultiSiteRootWrapper />
    </PlatformRoot>
  );
}

export function startApp() {
  keyboard.setInputMode('resize');
  startCrashReports();
  watchExceptions();
  for (const run of getExternalCodeSetup().indexJsApi.indexJsFunctions) run();
  registerFeatures();
  registerRootComponent(App);
}
