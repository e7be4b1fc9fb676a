/*
 * Turns a site's HTML into native views by handing the text, the renderers and a set of look-up
 * functions to drawHtml, and remembers the result. What is drawn keeps the props of the render
 * that drew it, whereas a pressed link reads the newest ones through a ref. That split lets old
 * views stay on screen without calling outdated handlers.
 */
import { type ReactNode, useContext, useMemo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { decodePart } from '@/common/files';
import { useWindowWidth } from '@/config/theme/windowSize';
import { links } from '@/platform/links';
import { isRefused } from '@/platform/links/schemes';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { absoluteAddress } from './addresses';
import { linkOf } from './dom';
import { drawHtml, type HtmlOptions } from './drawHtml';
import { NamedPlacesContext } from './namedPlaces';
import type { HtmlRenderer, HtmlRendererOptions, HtmlRenderers } from './renderer';
import { useGradually } from './useGradually';

export interface CustomHTMLProps extends HtmlOptions {
  source: { html: string };
  renderers?: HtmlRenderers;
  renderersProps?: HtmlRendererOptions;
  contentWidth?: number; // points; as wide as the window without it
  computeEmbeddedMaxWidth?(contentWidth: number, tag: string): number;
  containerStyle?: StyleProp<ViewStyle>;
  customWrapper?(content: ReactNode): ReactNode;
}

type LinkPress = (event: unknown, address: string) => void;

/** Media elements show what their sources are drawn as. */
export const videoRenderer: HtmlRenderer = ({ children }) => children;
export { videoRenderer as audioRenderer };

const countOf = (record: object | null | undefined) => Object.keys(record ?? {}).length;
const genericFonts = ['monospace', 'serif', 'sans-serif', 'system'];

/**
 * Site HTML as native views. A new text, another width or another number of settings draws it anew; other
 * changes wait until then, so callers may pass fresh records each time they draw.
 */
export function CustomHTML(props: CustomHTMLProps) {
  const { source, renderers: given, allowedAllTags, ignoredDomTags, containerStyle, customWrapper } = props;
  const html = useGradually(source.html);
  const windowWidth = useWindowWidth();
  const contentWidth = props.contentWidth ?? windowWidth;
  const { baseFontStyle, colors } = useTheme();
  const fonts = useAppSelector(state => state.config.styles.fonts);
  const latest = useLatest(props);
  const places = useLatest(useContext(NamedPlacesContext));

  const rendererCount = countOf(given);
  // Later sources win in Object.assign, so a caller's own video or audio renderer replaces the
  // default, which is there only when the caller draws sources. The memo follows the number of
  // renderers: swapping one for another under the same count keeps the old set.
  const renderers = useMemo<HtmlRenderers>(
    () =>
      Object.assign(
        Object.create(null) as HtmlRenderers, // a text may hold a "<constructor>"
        given?.source && { video: videoRenderer, audio: videoRenderer },
        given,
      ),
    // oxlint-disable-next-line react/exhaustive-deps -- callers make them anew each time
    [rendererCount],
  );
  // Joined into one string because the memo below compares by identity, and a new array would draw
  // the text anew at each render. Records count by their number of keys: going from one visitor to
  // two redraws, changing a value inside does not.
  const settings = [
    allowedAllTags,
    ignoredDomTags,
    props.textProps?.numberOfLines,
    ...[StyleSheet.flatten(props.baseStyle), props.domVisitors, props.renderersProps].map(countOf),
  ].join();
  const drawn = useMemo(
    () =>
      drawHtml(html, props, {
        renderers,
        contentWidth,
        ground: baseFontStyle(14),
        lineColor: colors.borderColor,
        optionsOf: tag => props.renderersProps?.[tag] ?? {},
        maxWidthOf: (width, tag) => props.computeEmbeddedMaxWidth?.(width, tag) ?? width,
        isKnownFont: family =>
          genericFonts.includes(family) ||
          Object.values(fonts ?? {}).some(files => files.some(({ name }) => name === family)),
        openLink(event, element) {
          const href = linkOf(element) ?? '';
          // The part behind the # is decoded before the look-up, so "#part%202" shows the place
          // "part 2".
          if (href.startsWith('#')) places.current?.show(decodePart(href.slice(1)));
          const address = absoluteAddress(href);
          const onPress = latest.current.renderersProps?.a?.onPress as LinkPress | undefined;
          // Checked ahead of the caller's handler, so a refused address reaches neither that
          // handler nor the phone.
          if (!address || isRefused(address)) return;
          if (onPress) onPress(event, address);
          else links.open(address).catch(() => undefined);
        },
      }),
    // oxlint-disable-next-line react/exhaustive-deps -- as said above
    [html, contentWidth, renderers, settings],
  );
  return <View style={containerStyle}>{customWrapper ? customWrapper(drawn) : drawn}</View>;
}
