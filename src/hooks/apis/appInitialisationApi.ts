import type { ComponentType } from 'react';

import type { SitesState } from '@/store/site/sites';

import { field, hookApi } from '../define';

type Wrapper = (component: ComponentType<never>) => ComponentType<never>;

/** The start of the app; a sandbox in which people try it out. */
export const createAppInitialisationApi = () =>
  hookApi(
    {
      sandboxSessionHeaders: field<Readonly<Record<string, string>>>({}),
      /** Address in place of that of the network's chosen site. */
      initialServerUrlOverrider: (_sites: SitesState): string | null => null,
      homeScreenPrefetchEnabled: false,
      splashScreenToastText: field<string | null>(null), // the app doesn't read it
    },
    {
      sandboxEnabled: false,
      sandBoxSessionId: field<string | null>(null),
      /** Around the splash screen, the first outermost; read while the app loads. */
      composeHocs: field<readonly Wrapper[]>([]),
      enableReportSandbox: false, // the app doesn't read it
    },
    api => ({
      enableSandbox() {
        api.sandboxEnabled = true;
      },
      setSandboxSessionId(id: string) {
        api.sandBoxSessionId = id;
      },
      addComposeHocs(wrappers: readonly Wrapper[]) {
        api.composeHocs = wrappers;
      },
      enableSandboxReport() {
        api.enableReportSandbox = true;
      },
    }),
  );
