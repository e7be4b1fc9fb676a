/*
 * Centres a caption below its block by handing its HTML to BlockHtml in the theme's caption
 * styles; a missing or empty caption takes no room at all, not even the margin.
 */
import { StyleSheet, View } from 'react-native';

import { BlockHtml } from './BlockHtml';
import type { BlockComponentProps } from './types';

/** The line under a picture, a video or a table. */
export function BlockCaption({ caption, ...props }: BlockComponentProps & { caption?: string }) {
  if (!caption) return null;
  const { global, fontFamilyStyle } = props;
  return (
    <View style={styles.caption}>
      <BlockHtml
        {...props}
        html={caption}
        baseStyle={[global.content, global.caption, fontFamilyStyle, styles.text]}
        linkStyle={global.linkContent}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  caption: { marginTop: 8, alignItems: 'center' },
  text: { marginTop: 0, textAlign: 'center' },
});
