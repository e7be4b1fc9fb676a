import { memo, useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { isEqual } from '@/common/records';
import { WebView } from '@/platform/webView';
import type { WebViewProps } from '@/platform/webView/types';

interface Props extends Omit<WebViewProps, 'source' | 'style'> {
  source: { uri: string; headers?: Record<string, string> };
  style?: StyleProp<ViewStyle>;
  disableWrapper?: boolean;
}

/** A foreign page in a text. Once it has loaded, nothing in it leads away; frames of its own go on loading. */
export const IframeWebView = memo(function IframeWebView({ disableWrapper, ...view }: Props) {
  const isLoaded = useRef(false);
  const { uri } = view.source;
  const page = (
    <WebView
      {...view}
      scrollEnabled={false}
      onLoadEnd={() => {
        isLoaded.current = true;
      }}
      onShouldStartLoadWithRequest={({ url, isTopFrame }) =>
        !isLoaded.current || url === uri || isTopFrame === false
      }
    />
  );
  return disableWrapper ? page : <View style={styles.frame}>{page}</View>;
}, isEqual);

const styles = StyleSheet.create({ frame: { overflow: 'hidden' } });
