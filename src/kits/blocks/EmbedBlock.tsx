/*
 * Draws an embed block in a web view, with a caption once the page has loaded. What is shown
 * depends on `src`: an address of the site itself is opened as its `/embed` page with request
 * headers, anything else becomes local HTML. For that HTML the first frame found in `render` is
 * put on a page of its own; without a usable frame the markup is shown as it stands. The same
 * choice sets the initial height and whether frame widths are restricted.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { getBaseUrl, isSameSite } from '@/common/links';
import { fromPhp } from '@/common/records';
import { decodeHtmlEntities } from '@/common/text';
import { WHITE_COLOR } from '@/config/theme/fixedColors';
import { buildEmbedUrlHeaders } from '@/content/webViews/embedUrls';
import { escapeAttribute } from '@/platform/webView/script';
import type { WebSource } from '@/platform/webView/types';
import { useAppSelector } from '@/store/hooks';

import { BlockCaption } from './BlockCaption';
import { BlockPage } from './BlockPage';
import { dataOf } from './data/dataOf';
import { perBlock } from './sameBlock';
import type { BlockComponentProps } from './types';

const features =
  'accelerometer; autoplay; clipboard-write; encrypted-media; gyroscope; picture-in-picture; web-share';

/** Address of the first frame in the text; one that isn't a web page's could act as the site. */
export function frameSource(render: string): string | undefined {
  // The blank before `src` keeps `data-src` from matching, and `\1` ends the value at the quote
  // that opened it. Without a match the empty default goes on and yields undefined below.
  const [, , src = ''] = /<iframe[^>]*?\ssrc=(["'])(.*?)\1/is.exec(render) ?? [];
  const address = decodeHtmlEntities(src).replace(/^\/\//, 'https://');
  return /^https?:\/\//i.test(address) ? address : undefined;
}

/** A page with one frame, as wide as the view: the same page in each, else a film would begin anew when a phone turns. */
const framePage = (src: string) =>
  `<!DOCTYPE html><html><head>
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no">
<style>* { margin: 0; padding: 0; box-sizing: border-box } html, body { width: 100%; height: 100%; overflow: hidden }
iframe { display: block; border: 0; width: 100%; height: 56.25vw }</style></head>
<body><iframe src="${escapeAttribute(src)}" allowfullscreen allow="${features}"></iframe></body></html>`;

/** Something from elsewhere, or the card of a page of the site. */
export const EmbedBlock = perBlock(function EmbedBlock(props: BlockComponentProps) {
  const { block, viewWidth, wrapStyle, navigation } = props;
  const { render = '' } = block;
  const { src, align, caption } = dataOf(block);
  const isFull = fromPhp(block.style).align === 'full';
  const serverUrl = useAppSelector(state => state.config.server_url) ?? '';
  const token = useAppSelector(state => state.auth.token);
  // Turns true at the first load end and isn't set back; it lets the caption appear and is handed
  // on as `allowWebViewNavigation`.
  const [isLoaded, setLoaded] = useState(false);
  // A full block has no side padding, so it gets both sides back: 360 points become 390, and the
  // frame 390 * 0.5625 = 219.375 high, the same proportion as `56.25vw` in the page.
  const width = viewWidth + (isFull ? 2 * side : 0);
  const frameHeight = width * 0.5625;
  const isOfSite = isSameSite(serverUrl, src);
  const frame = useMemo(() => (isOfSite ? undefined : frameSource(render)), [isOfSite, render]);
  // Has to stay below the hooks, which must run in the same order on each render.
  if (!render || !src) return null;

  const source = (): WebSource => {
    if (isOfSite) {
      // A slash at the end is dropped first, so that `/news/` and `/news` both give `/news/embed`.
      const uri = `${src.replace(/\/$/, '')}/embed`;
      return { uri, headers: { ...buildEmbedUrlHeaders(serverUrl, uri, token), pagemode: 'template' } };
    }
    return frame
      ? { html: framePage(frame), baseUrl: serverUrl }
      : { html: render, baseUrl: getBaseUrl(src) };
  };
  // Takes the whole element with its tags; the caption in the block's data is used when the markup
  // has none.
  const ownCaption = /<figcaption.*?<\/figcaption>/is.exec(render)?.[0];
  const place = align === 'center' ? 'stretch' : align === 'right' ? 'flex-end' : 'flex-start';
  return (
    <View style={[styles.outer, !isFull && styles.side, wrapStyle]}>
      <View style={{ alignItems: place }}>
        <BlockPage
          width={width}
          navigation={navigation}
          source={source()}
          containerStyle={{ width }}
          style={styles.page}
          initialHeight={frame ? frameHeight : 100}
          restrictIframeWidth={!frame}
          sharedCookiesEnabled
          mediaPlaybackRequiresUserAction={false}
          allowWebViewNavigation={isLoaded}
          onLoadEnd={() => setLoaded(true)}
        />
      </View>
      {isLoaded ? <BlockCaption {...props} caption={ownCaption ?? caption} /> : null}
    </View>
  );
});

/**
 * Both the padding and the width of a full block count on this number.
 */
const side = 15; // points

const styles = StyleSheet.create({
  outer: { flex: 1, paddingBottom: 16 },
  side: { paddingHorizontal: side },
  page: { backgroundColor: WHITE_COLOR }, // pages from elsewhere count on it
});
