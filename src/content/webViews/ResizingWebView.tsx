import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { motion } from '@/platform/motion';
import { WebView } from '@/platform/webView';
import type { WebViewProps } from '@/platform/webView/types';

import { knownHeight, rememberHeight } from './knownHeights';
import { watchHeight } from './pageHeight';

export interface ResizingWebViewProps extends WebViewProps {
  autoHeight?: boolean;
  defaultHeight?: number;
  minHeight?: number;
  width?: number; // as wide as its place by default
  contentId?: string; // content of the same id opens at its last height
  webViewStyle?: StyleProp<ViewStyle>;
}

const settleTime = 250; // ms without a new height

const reportHeight = () =>
  watchHeight(
    'function (height) { window.ReactNativeWebView.postMessage(JSON.stringify({ resizingWebViewHeight: height })); }',
  );

/** The page's own reports: a height, 0 for one that can't be used; nothing for messages of other kinds. */
function readHeight(message: string): number | undefined {
  let record: unknown;
  try {
    record = JSON.parse(message);
  } catch {
    return undefined;
  }
  if (typeof record !== 'object' || !record) return undefined;
  if ('resizingWebViewHeight' in record) return parseInt(String(record.resizingWebViewHeight), 10) || 0;
  return 'resizingWebViewError' in record && record.resizingWebViewError ? 0 : undefined;
}

/** A web view that grows and shrinks with its page, without jumps. */
export function ResizingWebView(props: ResizingWebViewProps) {
  const { autoHeight = true, defaultHeight = 1, minHeight, width = '100%', contentId } = props;
  const { style, webViewStyle, injectedJavaScript = '', onMessage, ...view } = props;
  const [known] = useState(() => knownHeight(contentId));
  const [height, setHeight] = useState(Math.max(known ?? defaultHeight, 1));
  const [startInLoadingState] = useState(props.startInLoadingState ?? known === undefined);
  const pending = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(pending.current), []);

  const resize = (next: number) => {
    if (!next) return;
    clearTimeout(pending.current);
    if (contentId) rememberHeight(contentId, next);
    if (next === height) return;
    pending.current = setTimeout(() => {
      motion.animateNextLayout();
      setHeight(next);
    }, settleTime);
  };
  const hear: WebViewProps['onMessage'] = event => {
    requestAnimationFrame(() => {
      const next = readHeight(event.nativeEvent.data);
      if (next === undefined) onMessage?.(event);
      else resize(next);
    });
  };

  const shown = Math.max(autoHeight ? height : defaultHeight, minHeight ?? 0);
  return (
    <WebView
      renderLoading={Waiting}
      {...view}
      startInLoadingState={startInLoadingState}
      injectedJavaScript={`${injectedJavaScript}\n${reportHeight()}\ntrue;`}
      onMessage={hear}
      style={[{ width, height: shown }, style, webViewStyle]}
    />
  );
}

const Waiting = () => (
  <View style={styles.waiting}>
    <ActivityIndicator size="small" />
  </View>
);

const styles = StyleSheet.create({
  waiting: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
