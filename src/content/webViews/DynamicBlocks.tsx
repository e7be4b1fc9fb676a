import { StyleSheet, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import type { WebViewProps } from '@/platform/webView/types';
import { KeyboardAwareScrollView } from '@/ui/KeyboardAwareScrollView';
import { ContentPlaceholder } from '@/ui/loaders/ContentPlaceholder';

import { AutoheightWebView, type AutoheightWebViewProps } from './AutoheightWebView';

interface Props extends Omit<AutoheightWebViewProps, 'injectedJavaScript' | 'onMessage'> {
  global: GlobalStyles;
  colors: ThemeColors;
  disableLoadingPadding?: boolean;
}

/** The site's own page of a course, a lesson, a quiz or a post, for what the app can't draw itself. */
export function DynamicBlocks({ global, colors, disableLoadingPadding, ...view }: Props) {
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
        {...view}
        scrollEnabled={false}
        style={[styles.page, view.style]}
      />
    </KeyboardAwareScrollView>
  );
}

const longestWait = 60_000; // ms

const styles = StyleSheet.create({
  page: { width: '100%' },
  cover: { ...StyleSheet.absoluteFill, zIndex: 1, paddingTop: 25 },
});
