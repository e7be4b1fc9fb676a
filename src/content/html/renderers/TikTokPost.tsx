import { StyleSheet } from 'react-native';

import { services } from '../../services';
import { AutoheightWebView } from '../../webViews/AutoheightWebView';

/** Its script turns the quote into a player, which needs a page around it. */
export default function TikTokPost({ html }: { html: string }) {
  return (
    <AutoheightWebView
      source={{ html, baseUrl: services.tikTok }}
      allowsInlineMediaPlayback
      allowsFullscreenVideo={false}
      domStorageEnabled
      javaScriptEnabled
      originWhitelist={['*']}
      style={styles.page}
    />
  );
}

const styles = StyleSheet.create({ page: { backgroundColor: 'transparent', overflow: 'hidden' } });
