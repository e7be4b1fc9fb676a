/*
 * Builds the bordered card for preview HTML and leaves the drawing to `CustomHTML`, with styles,
 * renderers and a visitor for frames made for this card. The sizes are worked out first from
 * `width`, because the visitor and the content width both depend on them.
 */
import { StyleSheet, View } from 'react-native';

import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { isTabletOrIPad, windowSize } from '@/config/theme/windowSize';
import { ownSide } from '@/platform/texts';

import { CustomHTML } from './CustomHTML';
import { iframeDomTempering, videoHeight } from './domTempering';
import { blockquoteTagRenderer } from './renderers/blockquoteTagRenderer';
import { iframeRender } from './renderers/iframeRender';
import { imgRenderer } from './renderers/imgRenderer';
import { aTagRenderer } from './renderers/links';
import { preTagRenderer } from './renderers/preTagRenderer';
import { italicRenderer } from './renderers/spacedTexts';

/**
 * Takes the setting first and returns the handler for presses; the card asks for it with false.
 */
type LinkHandler = (keepUnresolved?: boolean) => (event: unknown, url: string) => unknown;

const inset = 32;

/** The card of a page that somebody linked to. */
export function renderPreviewData(
  html: string,
  isDiscussion: boolean,
  width: number,
  referer: string,
  attemptDeepLink: LinkHandler,
  colors: Pick<ThemeColors, 'textColor' | 'borderColor'>,
  global: GlobalStyles,
) {
  const tabletInset = isTabletOrIPad() ? inset : 0;
  // The global style may be a nested list, so it is flattened to read its font size, with 15 when
  // it names none.
  const { fontSize = 15 } = StyleSheet.flatten(global.activityHtmla);
  // On a phone with a width of 400, a discussion gets a frame height for 368 points and any other
  // page one for 400.
  const frameHeight = videoHeight(width - (isDiscussion ? inset : tabletInset));
  return (
    <View style={[styles.embeddedContentContainer, { borderColor: colors.borderColor }]}>
      <CustomHTML
        source={{ html }}
        allowedAllTags
        contentWidth={width - (isDiscussion ? inset : 0) - tabletInset}
        tagsStyles={{
          a: [global.activityHtmla, ownSide, styles.link, { fontSize: fontSize * 1.2 }], // 18 at the usual text size
          p: [global.activityHtmlp, ownSide, styles.line, { color: colors.textColor }],
        }}
        renderersProps={{ a: { onPress: attemptDeepLink(false) } }}
        domVisitors={{
          onElement(element) {
            if (element.name === 'iframe') iframeDomTempering(element, width, frameHeight);
          },
        }}
        renderers={{
          a: aTagRenderer(),
          i: italicRenderer,
          // The limit reaches a paragraph only when it is drawn as a single text view; one that
          // holds blocks is not cut to one line.
          p: ({ drawUsual }) => drawUsual({ numberOfLines: 1 }),
          iframe: iframeRender(referer, false, false, true),
          img: imgRenderer({ height: 0.55 * windowSize().width, width: '100%' }, 'cover', true),
          blockquote: blockquoteTagRenderer,
          pre: preTagRenderer,
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  embeddedContentContainer: {
    marginBottom: 8,
    overflow: 'hidden',
    borderRadius: 10,
    borderWidth: StyleSheet.hairlineWidth,
    width: '100%',
  },
  link: { fontWeight: 'bold', textDecorationLine: 'none' },
  line: { marginTop: 8 },
});
