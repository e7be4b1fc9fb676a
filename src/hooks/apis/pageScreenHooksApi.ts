import type { ReactElement, ReactNode } from 'react';

import type { PageProps } from '@/frame/pages/PageScreen';
import type { ScreenProps } from '@/navigation/screenProps';
import type { LoadRequest, WebViewProps } from '@/platform/webView/types';

import { hookApi, slot, step } from '../define';

/** What the app's own answer to a page's request is made of. */
interface PageRequest {
  index: number; // of the web view
  req: LoadRequest;
  event: unknown;
  isLoading: boolean;
  isFocused: boolean;
  currentUrl: string;
  nextUrl: string;
  isExternalDeeplink: (url: string) => boolean;
  onNext: (url: string) => void;
  openExternal: boolean; // links of this page leave the app
  shouldOpenInExternalBrowser: (url: string) => boolean;
  isSameSite: boolean;
  attemptDeepLink: (url: string) => unknown;
}

interface PageView {
  url: string;
  index: number;
  online: boolean;
  screenProps: ScreenProps;
  source: WebViewProps['source'];
  injectedJavaScript: string;
}

/** Pages of the site and of others, shown in web views. */
export const createPageScreenHooksApi = () =>
  hookApi(
    {
      PageComponent: (_props: PageProps, page: ReactElement): ReactNode => page,
      PageScreenTitle: slot<'colors title titlePromise styles'>(),
      PageScreenHeader: slot<
        | 'accessHeader colors global screenProps headerLeft headerRight title titlePromise loadingDeepLink'
        | 'hideOpenExternalButton url styles'
      >(),
      onNavigationStateChange: step<NonNullable<WebViewProps['onNavigationStateChange']>>(),
      /** Last properties of a web view. */
      webViewProps: (_view: PageView): Partial<WebViewProps> | undefined => undefined,
    },
    {
      /** Decides alone whether a web view loads what it asks for. */
      shouldStartLoadWithRequest: step<(request: PageRequest) => boolean>(),
      // The app doesn't read these.
      useWebKit: true, // iPhones have no other engine any more
      usePageModeTemplateHeader: true,
    },
    api => ({
      setOnShouldStartLoadWithRequest(decide: typeof api.shouldStartLoadWithRequest) {
        api.shouldStartLoadWithRequest = decide;
      },
      disableWebKit() {
        api.useWebKit = false;
      },
      disablePageModeTemplateHeader() {
        api.usePageModeTemplateHeader = false;
      },
    }),
  );
