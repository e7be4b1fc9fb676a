import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { useWindowHeight } from '@/config/theme/windowSize';
import type { WebViewProps } from '@/platform/webView/types';
import { KeyboardAwareScrollView } from '@/ui/KeyboardAwareScrollView';
import { ContentPlaceholder, longestWait } from '@/ui/loaders/ContentPlaceholder';

import { AutoheightWebView, type AutoheightWebViewProps } from './AutoheightWebView';
import { pageInColors } from './pageInColors';

interface Props extends Omit<AutoheightWebViewProps, 'injectedJavaScript' | 'onMessage'> {
  global: GlobalStyles;
  colors: ThemeColors;
  disableLoadingPadding?: boolean;
}

/**
 * The site's own page of a course, a lesson, a quiz or a post, for what the app can't draw itself. It grows while it
 * loads: until then it fills the screen, so that no button below moves away from under a finger.
 */
export function DynamicBlocks({ global, colors, disableLoadingPadding, ...view }: Props) {
  const [isLoaded, setLoaded] = useState(false);
  const minHeight = useWindowHeight();
  const cover = {
    backgroundColor: colors.bodyFrontBg,
    paddingHorizontal: disableLoadingPadding ? 0 : GUTTER,
  };
  const renderLoading: WebViewProps['renderLoading'] = () => (
    <View style={[styles.cover, cover]}>
      <ContentPlaceholder global={global} base="#000000" resolveDelay={longestWait} />
    </View>
  );
  return (
    <KeyboardAwareScrollView>
      <AutoheightWebView
        allowsFullscreenVideo
        allowsInlineMediaPlayback
        startInLoadingState
        renderLoading={renderLoading}
        injectStyle={pageInColors(colors.bodyFrontBg, colors.textColor)}
        {...view}
        onLoadEnd={() => {
          setLoaded(true);
          view.onLoadEnd?.();
        }}
        containerStyle={[view.containerStyle, !isLoaded && { minHeight }]}
        scrollEnabled={false}
        style={[styles.page, view.style]}
      />
    </KeyboardAwareScrollView>
  );
}

const styles = StyleSheet.create({
  page: { width: '100%' },
  cover: { ...StyleSheet.absoluteFill, zIndex: 1, paddingTop: 25 },
});
