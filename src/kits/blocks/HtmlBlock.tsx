import { StyleSheet, View } from 'react-native';

import type { LoadRequest } from '@/platform/webView/types';
import { useAppSelector } from '@/store/hooks';

import { BlockPage } from './BlockPage';
import { htmlStyleWrapper } from './htmlPage';
import { perBlock } from './sameBlock';
import type { BlockComponentProps } from './types';

const drive = 'drive.google.com';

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
      <BlockPage
        width={viewWidth}
        navigation={navigation}
        source={{
          html: htmlStyleWrapper(block.render ?? '', colors, fontFamilyStyle.fontFamily ?? 'System'),
          baseUrl,
        }}
        initialHeight={300}
        onShouldStartLoadWithRequest={mayLoad}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  box: { paddingHorizontal: 15, justifyContent: 'center' },
});
