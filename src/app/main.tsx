// oxlint-disable-next-line no-restricted-imports -- it starts the script, and is no service
import { registerRootComponent } from 'expo';
import { lazy, Suspense } from 'react';

import { getExternalCodeSetup } from '@/hooks/registry';
import { PlatformRoot } from '@/platform/dialogs';
import { keyboard } from '@/platform/keyboard';

import { registerFeatures } from './features';
import { reportError, startCrashReports } from './root/crashReports';
import { watchExceptions } from './root/exceptions';
import { MultiSiteRootWrapper } from './root/MultiSiteRootWrapper';
import { silenceWarnings } from './root/warnings';

/** Development builds show their components at "?workshop". */
const Workshop =
  __DEV__ && globalThis.location?.search.includes('workshop')
    ? lazy(() => import('./workshop/Workshop'))
    : null;

/**
 * React's lazy needs a default export, and the switcher's module has a named one, so the import is
 * rewrapped.
 */
const AppSwitcher = lazy(async () => ({
  default: (await import('./developer/switcher/AppSwitcher')).AppSwitcher,
}));

function App() {
  const isPreview = getExternalCodeSetup().configApi.appSwitchEnabled;
  // The workshop wins over the switcher, and the switcher over the usual root.
  const Root = Workshop ?? (isPreview ? AppSwitcher : MultiSiteRootWrapper);
  return (
    <PlatformRoot>
      <Suspense>
        <Root />
      </Suspense>
    </PlatformRoot>
  );
}

/**
 * Crash reports start before the registered functions run, since a fault in one of them goes to
 * reportError. The root component is registered after the features, so they are in place when it
 * first draws.
 */
export function startApp() {
  keyboard.setInputMode('resize');
  startCrashReports();
  watchExceptions();
  for (const run of getExternalCodeSetup().indexJsApi.indexJsFunctions)
    try {
      // Each function has a try of its own: one that throws doesn't keep the later ones from
      // running.
      run();
    } catch (error) {
      console.error(error); // members get their app all the same
      reportError(error);
    }
  registerFeatures();
  registerRootComponent(App);
  silenceWarnings();
}
