import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { AutoheightWebView } from '@/content/webViews/AutoheightWebView';
import type { LoadRequest } from '@/platform/webView/types';
import { useAppSelector } from '@/store/hooks';

import { htmlStyleWrapper } from './htmlPage';
import { perBlock } from './sameBlock';
import type { BlockComponentProps } from './types';

/** The card of a page of the site says at its end where it is from: the app knows. */
export const withoutEmbedMeta = "document.querySelector('.wp-embed-meta')?.remove(); true;";

const drive = 'drive.google.com';

export const renderPageLoading = () => (
  <View style={styles.waiting}>
    <ActivityIndicator />
  </View>
);

/** What somebody has written by hand: only a browser engine can draw all of it. */
export const HtmlBlock = perBlock(function HtmlBlock(props: BlockComponentProps) {
  const { block, viewWidth, colors, fontFamilyStyle, navigation, wrapStyle } = props;
  const baseUrl = useAppSelector(state => state.config.server_url ?? undefined);
  // Drive's pages don't stand in a frame: they open like a link that was pressed.
  const mayLoad = (request: LoadRequest) =>
    props.onShouldStartLoadWithRequest(
      request.url.includes(drive) ? { ...request, navigationType: 'click', loading: false } : request,
    );
  return (
    <View style={[styles.box, wrapStyle]}>
      <AutoheightWebView
        navigation={navigation}
        source={{
          html: htmlStyleWrapper(block.render ?? '', colors, fontFamilyStyle.fontFamily ?? 'System'),
          baseUrl,
        }}
        style={[styles.page, { minWidth: viewWidth }]}
        initialHeight={300}
        javaScriptEnabled
        domStorageEnabled
        originWhitelist={anywhere}
        allowsInlineMediaPlayback
        allowsFullscreenVideo
        startInLoadingState
        renderLoading={renderPageLoading}
        injectedJavaScript={withoutEmbedMeta}
        onShouldStartLoadWithRequest={mayLoad}
      />
    </View>
  );
});

const anywhere = ['*'];

const styles = StyleSheet.create({
  box: { paddingHorizontal: 15, justifyContent: 'center' },
  page: { overflow: 'hidden', backgroundColor: 'transparent' },
  waiting: { padding: 24, alignItems: 'center', justifyContent: 'center' },
});
