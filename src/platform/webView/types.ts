import type { ReactElement, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { HeaderRecord, Point, Size } from '../types';

export type WebSource = { uri: string; headers?: HeaderRecord } | { html: string; baseUrl?: string };

export interface LoadRequest {
  url: string;
  mainDocumentUrl?: string;
  isTopFrame?: boolean;
  navigationType?: string;
}

// 9.104's two events in one
export interface WebFile {
  downloadUrl: string;
  filename: string;
  extension: string;
  canShowMIMEType: boolean;
  contentHeight: number;
}

export interface WebViewHandle {
  injectJavaScript(script: string): void;
  reload(): void;
  stopLoading(): void;
}

export interface WebViewProps {
  ref?: Ref<WebViewHandle>;
  source: WebSource;
  style?: StyleProp<ViewStyle>;
  userAgent?: string;
  originWhitelist?: readonly string[];
  injectedJavaScriptBeforeContentLoaded?: string;
  injectedJavaScript?: string; // after every page load, top frame only
  onMessage?(event: { nativeEvent: { data: string; url: string } }): void;
  onShouldStartLoadWithRequest?(request: LoadRequest): boolean;
  onOpenWindow?(event: { nativeEvent: { targetUrl: string } }): void; // never opens a window by itself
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
  sharedCookiesEnabled?: boolean;
  keyboardSuggestions?: boolean;
  allowsFullscreenVideo?: boolean;
  allowsInlineMediaPlayback?: boolean;
  mediaPlaybackRequiresUserAction?: boolean;
  allowsProtectedMedia?: boolean;
}
