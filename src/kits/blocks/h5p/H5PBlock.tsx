/*
 * Draws a card that opens a sheet over the page, with the H5P content in a web view inside it.
 * Content takes either the HTML rendered by the site or an address, and works out whether that is
 * the site's own; the token header and the early script depend on the answer. The page's script
 * then asks for the token by message, and the handler here answers by injecting a call with it.
 * Moves of the whole page to another host are stopped and handed to openFromPage.
 */
import { useRef } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { mayCarryToken, toSiteScheme } from '@/api/token';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { useWindowInsets } from '@/config/theme/windowInsets';
import { useWindowHeight } from '@/config/theme/windowSize';
import { openFromPage } from '@/content/webViews/otherApps';
import { WebFailure } from '@/content/webViews/WebFailure';
import { device } from '@/platform/device';
import { isRefused } from '@/platform/links/schemes';
import { WebView } from '@/platform/webView';
import type { LoadRequest, WebSource, WebViewHandle } from '@/platform/webView/types';
import type { BlockRecord } from '@/records/pages';
import { useAppSelector } from '@/store/hooks';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { BottomSheetCloseButton } from '@/ui/buttons/BottomSheetCloseButton';
import { SvgDrawing } from '@/ui/icons/SvgDrawing';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';

import { dataOf } from '../data/dataOf';
import { perBlock } from '../sameBlock';
import type { BlockComponentProps } from '../types';
import { H5PContentTypeIcons, replaceColor } from './contentTypeIcons';
import {
  getInjectedJavaScriptBeforeContentLoaded,
  getInjectedStringStr,
  tokenAnswer,
  tokenQuestion,
} from './pageScripts';

/**
 * Used for the header's own height and for the space left under it, so the two can't drift apart.
 */
const headerHeight = 65;

/**
 * Content that is a string or a list names no places, so both addresses come out undefined.
 */
const placesOf = ({ content }: BlockRecord) =>
  typeof content === 'object' && !Array.isArray(content) ? content : {};

/** The content itself: as the site has rendered it, else its own page. */
function Content({ block, colors }: Pick<BlockComponentProps, 'block' | 'colors'>) {
  const serverUrl = useAppSelector(state => state.config.server_url) ?? '';
  const token = useAppSelector(state => state.auth.token) ?? '';
  // Needed for two things: to inject the token into the page, and to load it again after a
  // failure.
  const page = useRef<WebViewHandle>(null);
  const { src, resizer_js_src: resizer } = placesOf(block);
  const uri = toSiteScheme(src ?? '', serverUrl);
  // Rendered HTML counts as the site's own because it is loaded with the server as its base
  // address; anything else has to pass the check by its address.
  const isOfSite = Boolean(block.render) || mayCarryToken(uri, serverUrl);
  // The header goes with the loading of the page itself. Requests sent later by the page's scripts
  // are signed by the injected script instead.
  const source: WebSource = block.render
    ? { html: block.render, baseUrl: serverUrl }
    : { uri, headers: isOfSite ? { accesstoken: token } : undefined };
  // Stands below the hooks, which have to run in the same order on each render.
  if (!block.render && !src) return null;
  /** Only the content's own host is shown here. */
  const mayLoad = ({ url, isTopFrame }: LoadRequest) => {
    // The check that guards the token also serves to compare hosts: content from elsewhere is
    // measured against its own address, so it can move about within its host.
    const home = isOfSite ? serverUrl : uri;
    // Frames inside the page may load what they like. Only an explicit false marks one; a request
    // that doesn't say is treated as the whole page.
    if (isTopFrame === false || mayCarryToken(toSiteScheme(url, home), home)) return true;
    // The page stays where it is in either case. An address with a refused scheme is dropped,
    // others go to openFromPage without waiting for it.
    if (!isRefused(url)) void openFromPage(url);
    return false;
  };
  return (
    <WebView
      ref={page}
      source={source}
      injectedJavaScriptBeforeContentLoaded={
        isOfSite ? getInjectedJavaScriptBeforeContentLoaded(serverUrl) : undefined
      }
      injectedJavaScript={getInjectedStringStr(resizer)}
      javaScriptEnabled
      domStorageEnabled
      nestedScrollEnabled
      originWhitelist={anywhere}
      onMessage={({ nativeEvent: { data, url } }) => {
        // The view may show another page by now, so the address that came with the message
        // decides, not the one first loaded. To a page from elsewhere the question simply stays
        // unanswered.
        if (data === tokenQuestion && mayCarryToken(url, serverUrl))
          page.current?.injectJavaScript(tokenAnswer(token));
      }}
      onShouldStartLoadWithRequest={mayLoad}
      allowsInlineMediaPlayback
      allowsFullscreenVideo
      allowsProtectedMedia
      mediaPlaybackRequiresUserAction={device.os === 'ios'}
      startInLoadingState
      renderLoading={() => (
        <View style={[StyleSheet.absoluteFill, styles.center, { backgroundColor: colors.bodyFrontBg }]}>
          <ActivityIndicator color={colors.textIconColor} />
        </View>
      )}
      renderError={code => <WebFailure code={code} isSmall={false} reload={() => page.current?.reload()} />}
      style={styles.page}
    />
  );
}

/** A quiz, a recorder or the like, made with H5P: a card that opens it over the page. */
export const H5PBlock = perBlock(function H5PBlock(props: BlockComponentProps) {
  const { block, global, colors, wrapStyle } = props;
  // The title and type come from the block's data, whereas the addresses used by Content come from
  // its content field.
  const { title = '', content_type: type = '' } = dataOf(block);
  const sheet = useRef<SheetHandle>(null);
  const { bottom } = useWindowInsets();
  // In a window 800 high the sheet gets 720, and 655 are left below the header; the padding for
  // the bottom safe area is taken out of those.
  const sheetHeight = useWindowHeight() * 0.9;
  // A type without a drawing gives undefined here, and the card then shows its title alone.
  const icon = H5PContentTypeIcons[type];
  return (
    <View style={wrapStyle}>
      <View style={styles.side}>
        <AppTouchableOpacity
          activeOpacity={0.9}
          onPress={() => sheet.current?.open()}
          style={[global.buttonSecondary, styles.card]}
        >
          {icon ? (
            <SvgDrawing
              text={replaceColor(icon, colors.secondaryButtonColor, colors.secondaryButtonBg)}
              width={72}
              height={72}
            />
          ) : null}
          <Text numberOfLines={2} style={[global.h5pTitle, styles.title]}>
            {title}
          </Text>
        </AppTouchableOpacity>
      </View>
      <PortalScrollableModal
        ref={sheet}
        bottomEdgeAdjusted
        adjustToContentHeight={false}
        modalHeight={sheetHeight}
        panGestureEnabled={device.os === 'ios'}
        scrollViewProps={{ scrollEnabled: false, style: { backgroundColor: colors.bodyFrontBg } }}
        HeaderComponent={
          <View style={[styles.header, global.bottomBorder, { backgroundColor: colors.bodyBg }]}>
            <Text role="heading" numberOfLines={1} style={global.courseDescriptionTitle}>
              {title}
            </Text>
            <BottomSheetCloseButton
              onClose={() => sheet.current?.close()}
              colors={colors}
              style={styles.close}
            />
          </View>
        }
      >
        <View style={{ height: sheetHeight - headerHeight, paddingBottom: correctBottomSafeArea(bottom) }}>
          <Content block={block} colors={colors} />
        </View>
      </PortalScrollableModal>
    </View>
  );
});

/**
 * Matches each origin, which leaves the choice to mayLoad. Kept outside the component so that
 * renders pass the same array.
 */
const anywhere = ['*'];

/**
 * The header's side padding of 60 keeps a long title clear of the close button, which is placed
 * absolutely, 14 from the end.
 */
const styles = StyleSheet.create({
  side: { marginHorizontal: 15 },
  card: { flexDirection: 'column', height: 165, paddingHorizontal: 16 },
  title: { marginTop: 14, textAlign: 'center' },
  center: { alignItems: 'center', justifyContent: 'center' },
  header: {
    height: headerHeight,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 60,
    borderTopStartRadius: 15,
    borderTopEndRadius: 15,
  },
  close: { position: 'absolute', end: 14, top: 19 },
  page: { flex: 1 },
});
