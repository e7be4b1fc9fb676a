/*
 * Renders what there is to read in a lesson or an assignment. Native blocks win over the site's
 * own page, and with neither of them nothing follows the picture. The page is loaded by SitePage
 * with headers built from the server URL and the member's token, and it isn't requested before the
 * app has been online.
 */
import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { readingWidth, useWindow } from '@/config/theme/windowSize';
import { DynamicBlocks } from '@/content/webViews/DynamicBlocks';
import { buildCourseEmbedUrl, buildEmbedUrlHeaders } from '@/content/webViews/embedUrls';
import { pageInColors } from '@/content/webViews/pageInColors';
import { ContentBlocks } from '@/kits/courses/ContentBlocks';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import type { transformBlocks } from '@/store/viewModels/blocks';
import { AppImage } from '@/ui/images/AppImage';
import { EmptyList } from '@/ui/loaders/EmptyList';

import type { StudyNavigation } from './useStudyPlace';

/**
 * An empty blocks array is the signal to fall back to url, so blocks must be an array even when
 * the record has no content.
 */
interface Props {
  navigation: StudyNavigation;
  picture?: string;
  blocks: ReturnType<typeof transformBlocks>;
  url?: string; // of the site's own page, for what isn't made of blocks
}

function SitePage({ url }: { url: string }) {
  const { global, colors } = useTheme();
  const online = useAppSelector(state => state.network.online);
  const token = useAppSelector(state => state.auth.token);
  const serverUrl = useAppSelector(state => state.config.server_url) ?? '';
  // Who is reading keeps the page when the connection goes.
  const [isAsked, setAsked] = useState(online);
  // Setting state during render makes React render again at once, and the !isAsked test stops that
  // from looping. The flag goes one way: offline at first shows the empty list, coming online
  // switches to the page, and going offline later leaves the page mounted.
  if (online && !isAsked) setAsked(true);
  if (!isAsked) return <EmptyList global={global} emptyText={{}} online={false} />;
  return (
    <DynamicBlocks
      global={global}
      colors={colors}
      disableLoadingPadding
      source={{ uri: buildCourseEmbedUrl(url), headers: buildEmbedUrlHeaders(serverUrl, url, token) }}
      injectStyle={pageInColors(colors.bodyBg, colors.textColor)}
    />
  );
}

/** What there is to read: a picture, then blocks or the site's own page. */
export function StudyContent({ navigation, picture, blocks, url }: Props) {
  // The blocks need their width as a number. Two gutters come off for the padding of the
  // surrounding scroll content: a reading width of 390 with a gutter of 16 would leave 358.
  const width = useWindow(readingWidth) - 2 * GUTTER;
  const isFocused = useIsFocused();
  return (
    <View>
      {picture ? <AppImage source={{ uri: picture }} style={styles.picture} /> : null}
      {blocks.length > 0 ? (
        <ContentBlocks blocks={blocks} width={width} navigation={navigation} isNavActive={isFocused} />
      ) : url ? (
        <SitePage url={url} />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  picture: { width: '100%', aspectRatio: 16 / 9, borderRadius: 8, marginBottom: GUTTER },
});
