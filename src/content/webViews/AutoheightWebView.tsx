import { NavigationContext } from '@react-navigation/native';
import { type Ref, use, useImperativeHandle, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { toSiteScheme } from '@/api/token';
import { isSameSite } from '@/common/links';
import { buildConfig } from '@/config/build/buildConfig';
import { isLinkable } from '@/navigation/links/addresses';
import { useLinking } from '@/navigation/links/useLinking';
import { getNavigationService } from '@/navigation/service';
import type { NavigationTarget } from '@/navigation/types';
import { device } from '@/platform/device';
import { isAtHome } from '@/platform/http/places';
import { isRefused } from '@/platform/links/schemes';
import { WebView } from '@/platform/webView';
import type { LoadRequest, WebSource, WebViewHandle, WebViewProps } from '@/platform/webView/types';
import { useAppSelector } from '@/store/hooks';

import { openFromPage } from './otherApps';
import { isShellReport, type LinkReport, readShellReport, shellScript } from './shellScript';
import { webTextScale } from './textScale';
import { WebFailure } from './WebFailure';

export interface AutoheightWebViewProps extends Omit<WebViewProps, 'ref'> {
  navigation?: NavigationTarget;
  webViewRef?: Ref<WebViewHandle>;
  containerStyle?: StyleProp<ViewStyle>;
  onLinkPress?(url: string): void; // gets every address that the page opens
  allowWebViewNavigation?: boolean;
  initialHeight?: number;
  heightValue?: string; // of the page's body, as style sheets write it
  widthValue?: string;
  injectStyle?: string;
  restrictIframeWidth?: boolean;
}

const addressOf = (source: WebSource) => ('uri' in source ? source.uri : source.baseUrl);

const isWeb = (address = '') => /^https?:/i.test(address);

/** Some phones draw a very high page only from a texture of its own. */
const veryHigh = 2000;

const frameLimit = 'iframe { max-width: 90vw; } ';

const largeTexts = () => {
  const scale = webTextScale();
  return scale === 1 ? '' : `html { -webkit-text-size-adjust: ${Math.round(scale * 100)}%; } `;
};

/** Android's way of naming an app for a web page. */
const webAddress = (url: string) =>
  device.os === 'android' ? url.replace(/^intent:(?=\/\/)/i, 'https:') : url;

/** A web page as high as its content, or one that scrolls by itself. Its links go where the app's links go. */
export function AutoheightWebView(props: AutoheightWebViewProps) {
  const {
    navigation,
    webViewRef,
    containerStyle,
    onLinkPress,
    allowWebViewNavigation = true,
    scrollEnabled = false,
    initialHeight = 200,
    heightValue = 'auto',
    widthValue = 'auto',
    style,
    injectStyle = '',
    restrictIframeWidth = true,
    ...view
  } = props;
  const ownNavigation = use(NavigationContext);
  const { attemptDeepLink } = useLinking(navigation ?? ownNavigation ?? getNavigationService());
  const serverUrl = useAppSelector(state => state.config.server_url);
  const [pageHeight, setPageHeight] = useState(0);
  const openedFromFrames = useRef(new Set<string>());
  const page = useRef<WebViewHandle>(null);
  const shownAddress = useRef<string>(undefined); // where redirects and links have led
  useImperativeHandle(webViewRef, () => ({
    injectJavaScript: script => page.current?.injectJavaScript(script),
    requestFocus: () => page.current?.requestFocus(),
    reload: () => page.current?.reload(),
    stopLoading: () => page.current?.stopLoading(),
  }));
  // A page keeps what it was opened with.
  const [shell] = useState(() =>
    shellScript({
      css: `${injectStyle}${restrictIframeWidth ? frameLimit : ''}${largeTexts()}`,
      height: heightValue,
      width: widthValue,
      scrolls: scrollEnabled,
    }),
  );

  const open = (pressed: string) => {
    const url = webAddress(pressed);
    if (isRefused(url)) return;
    if (onLinkPress) onLinkPress(url);
    else if (!allowWebViewNavigation) return;
    else if (isLinkable(url)) void openFromPage(url);
    else void attemptDeepLink(false)(null, url);
  };

  const press = ({ url, target, isHandled, isInFrame }: LinkReport) => {
    if (isHandled && !isInFrame) return undefined;
    if (target === '_blank') {
      const { server_url: ofBuild, compatibility } = buildConfig;
      if (!compatibility?.universal_link || !isSameSite(url, ofBuild)) return void openFromPage(url);
    }
    if (isInFrame) openedFromFrames.current.add(url);
    return open(url);
  };

  /** Frames can speak, too, also those without an address that a foreign one makes; only the page itself is meant. */
  const isOwnPage = (sender: string) => {
    const own = addressOf(view.source);
    if (!isWeb(sender)) return !isWeb(own) && !isWeb(shownAddress.current);
    return isAtHome(sender, own) || isAtHome(sender, shownAddress.current);
  };

  const hear: WebViewProps['onMessage'] = event => {
    const { data, url } = event.nativeEvent;
    if (!isOwnPage(url)) return;
    if (!isShellReport(data)) return view.onMessage?.(event);
    const report = readShellReport(data);
    if (report?.shell === 'link') press(report);
    else if (report) setPageHeight(report.height);
  };

  const mayLoad = (request: LoadRequest) => {
    const url = request.url || request.mainDocumentUrl || '';
    if (!/^https?:\/\//i.test(url)) {
      void openFromPage(webAddress(url));
      return false;
    }
    if (!openedFromFrames.current.has(url)) return view.onShouldStartLoadWithRequest?.(request) ?? true;
    if (device.os === 'android') page.current?.stopLoading();
    return false;
  };

  const { source } = view;
  const height = pageHeight || initialHeight;
  return (
    <View
      renderToHardwareTextureAndroid={height > veryHigh}
      style={[containerStyle, scrollEnabled ? { minHeight: initialHeight } : { height }]}
    >
      <WebView
        renderError={code => (
          <WebFailure code={code} isSmall={!scrollEnabled} reload={() => page.current?.reload()} />
        )}
        {...view}
        ref={page}
        source={'uri' in source ? { ...source, uri: toSiteScheme(source.uri, serverUrl) } : source}
        scrollEnabled={scrollEnabled}
        injectedJavaScript={`${shell}\n${view.injectedJavaScript ?? ''}`}
        onMessage={hear}
        onNavigationStateChange={state => {
          shownAddress.current = state.url;
          view.onNavigationStateChange?.(state);
        }}
        onOpenWindow={({ nativeEvent }) => open(nativeEvent.targetUrl)}
        onShouldStartLoadWithRequest={mayLoad}
        style={[style, styles.page]}
      />
    </View>
  );
}

// Fully opaque pages make some Android phones crash when they leave the screen.
const styles = StyleSheet.create({ page: { opacity: 0.99 } });
