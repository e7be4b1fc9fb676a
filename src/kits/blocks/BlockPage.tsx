import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { AutoheightWebView, type AutoheightWebViewProps } from '@/content/webViews/AutoheightWebView';

interface Props extends AutoheightWebViewProps {
  width: number; // points there are for it
}

/** The card of a page of the site says at its end where it is from: the app knows. */
const withoutEmbedMeta = "document.querySelector('.wp-embed-meta')?.remove(); true;";

/** A web page inside a block, as high as what stands in it. */
export const BlockPage = ({ width, style, ...props }: Props) => (
  <AutoheightWebView
    javaScriptEnabled
    domStorageEnabled
    originWhitelist={anywhere}
    allowsInlineMediaPlayback
    allowsFullscreenVideo
    startInLoadingState
    renderLoading={() => (
      <View style={styles.waiting}>
        <ActivityIndicator />
      </View>
    )}
    injectedJavaScript={withoutEmbedMeta}
    {...props}
    style={[styles.page, { minWidth: width }, style]}
  />
);

const anywhere = ['*'];

const styles = StyleSheet.create({
  page: { overflow: 'hidden', backgroundColor: 'transparent' },
  waiting: { padding: 24, alignItems: 'center', justifyContent: 'center' },
});
