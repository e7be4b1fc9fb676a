import type { ComponentType } from 'react';

import type { DeepLinkRecord } from '@/api/records/common';
import type { MemberRecord } from '@/api/records/members';
import type { NavigationTarget, RouteRequest } from '@/navigation/types';
import type { SitesState } from '@/store/site/sites';

import { hookApi, slot, step } from '../define';

type LinkFilter = (result: boolean, link: DeepLinkRecord, navigation: NavigationTarget) => unknown;

/** Links: a result other than false takes one over. */
export const createDeeplinksApi = () =>
  hookApi({
    deeplinksWithoutEmbeddedReturnValueFilter: (result => result) as LinkFilter,
    deeplinksReturnValueFilter: (result => result) as LinkFilter,
    externalLinkNavigate:
      step<(path: string, query: Record<string, string>, navigate: (route: RouteRequest) => void) => void>(),
  });

/** Switches of the whole build. */
export const createConfigApi = () =>
  hookApi(
    {
      multisiteDrawerEnabled: false,
      features: { followingEnabled: true, friendshipEnabled: true } as Record<string, unknown>,
      appName: null as string | null,
      guestLoginEnabled: true,
      appSwitchEnabled: false,
      trackPlayerEnabled: false,
      codeVerificationEnabled: null as boolean | null,
      IntercomButton: slot<{ style?: object; insets?: object; isEnabled?: boolean }>(),
      registerIntercomUser: step<(member: { user: MemberRecord }) => void>(),
      assetPath: step<(url: string, fileName?: string) => string>(),
    },
    api => ({
      provideCustomFeatures: (features: Record<string, unknown>) =>
        (api.features = { ...api.features, ...features }),
      setTrackPlayerEnabled() {
        api.trackPlayerEnabled = true;
      },
    }),
  );

type Wrapper = (component: ComponentType<never>) => ComponentType<never>;

export const createAppInitialisationApi = () =>
  hookApi(
    {
      sandboxEnabled: false,
      sandBoxSessionId: null as string | null,
      sandboxSessionHeaders: {} as Record<string, string>,
      enableReportSandbox: false,
      splashScreenToastText: null as string | null,
      initialServerUrlOverrider: (_sites: SitesState): string | null => null,
      homeScreenPrefetchEnabled: false,
      composeHocs: [] as readonly Wrapper[],
    },
    api => ({
      enableSandbox() {
        api.sandboxEnabled = true;
      },
      setSandboxSessionId(id: string) {
        api.sandBoxSessionId = id;
      },
      enableSandboxReport() {
        api.enableReportSandbox = true;
      },
      addComposeHocs(wrappers: readonly Wrapper[]) {
        api.composeHocs = wrappers;
      },
    }),
  );

/** Functions that run while the app starts, before its root is registered. */
export const createIndexJsApi = () =>
  hookApi({ indexJsFunctions: [] as (() => void)[] }, api => ({
    addIndexJsFunction(run: () => void) {
      api.indexJsFunctions.push(run);
    },
  }));

interface ShakeMenuItem {
  title: string;
  onPress?(): void;
}

export const createShakeManagerApi = () =>
  hookApi({ menuItems: [] as readonly ShakeMenuItem[] }, api => ({
    addMenuItems: (items: readonly ShakeMenuItem[]) => (api.menuItems = items),
  }));
