import type { ReactElement, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { HeaderRecord, Point, Size } from '../types';

export type WebSource = { uri: string; headers?: HeaderRecord } | { html: string; baseUrl?: string };

export interface LoadRequest {
  url: string;
  mainDocumentUrl?: string;
  isTopFrame?: boolean;
  navigationType?: string; // as iPhones name it; Androids can't tell a press from a script: "other"
}

/** A file that the page leads to and the view can't show. */
export interface WebFile {
  downloadUrl: string;
  filename: string;
  extension: string;
  canShowMIMEType: boolean;
  contentHeight: number; // of the page that stands in the view; 0 when it was opened for the file alone
}

export interface WebViewHandle {
  injectJavaScript(script: string): void;
  /** Android shows the keyboard only for a view that has the focus: comes before a script puts the cursor into a field. */
  requestFocus(): void;
  reload(): void;
  stopLoading(): void;
}

/**
 * Page and app talk through `window.ReactNativeWebView.postMessage(text)`. The browser form can do that, inject
 * scripts and ask `onShouldStartLoadWithRequest` only in pages that it fetches itself: those with headers, and
 * any `html`.
 */
export interface WebViewProps {
  ref?: Ref<WebViewHandle>;
  source: WebSource;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
  userAgent?: string;
  originWhitelist?: readonly string[];
  injectedJavaScriptBeforeContentLoaded?: string;
  injectedJavaScript?: string; // after every page load, top frame only
  onMessage?(event: { nativeEvent: { data: string; url: string } }): void;
  onShouldStartLoadWithRequest?(request: LoadRequest): boolean;
  onOpenWindow?(event: { nativeEvent: { targetUrl: string } }): void; // no window opens by itself
  onLoadStart?(): void;
  onLoadEnd?(): void;
  onError?(error: { code: string | number; description: string }): void;
  onFileDownload?(file: WebFile): void;
  onNavigationStateChange?(state: { url: string; title: string; loading: boolean; canGoBack: boolean }): void;
  onScroll?(event: { nativeEvent: { contentOffset: Point; contentSize: Size } }): void;
  startInLoadingState?: boolean;
  renderLoading?(): ReactElement;
  renderError?(code: string | number): ReactElement;
  javaScriptEnabled?: boolean;
  domStorageEnabled?: boolean;
  scrollEnabled?: boolean;
  bounces?: boolean; // iOS: false leaves a pull at the page's top to the view around it
  nestedScrollEnabled?: boolean; // Android: inside a scroll view
  sharedCookiesEnabled?: boolean;
  keyboardSuggestions?: boolean;
  opensKeyboard?: boolean; // iOS: also when the page itself puts the cursor into a field
  allowsFullscreenVideo?: boolean;
  allowsInlineMediaPlayback?: boolean;
  mediaPlaybackRequiresUserAction?: boolean;
  allowsProtectedMedia?: boolean;
}
