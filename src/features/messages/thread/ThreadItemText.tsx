/*
 * Renders the HTML of a message. ReadMore gets the content and calls back with the html to show,
 * which is prepared once and given to CustomHTML. On the way the parsed nodes are changed in
 * place: frames are fitted to the row's width, and a quoted video is kept from showing twice.
 * Links go to attemptDeepLink.
 */
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';

import { prepareHtml } from '@/common/html';
import type { Translate } from '@/common/text';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { CustomHTML } from '@/content/html/CustomHTML';
import type { HtmlElement, HtmlNode } from '@/content/html/dom';
import { iframeDomTempering, videoHeight } from '@/content/html/domTempering';
import { ReadMore } from '@/content/html/ReadMore';
import { blockquoteTagRenderer } from '@/content/html/renderers/blockquoteTagRenderer';
import { iframeRender } from '@/content/html/renderers/iframeRender';
import { preTagRenderer } from '@/content/html/renderers/preTagRenderer';
import type { Linking } from '@/navigation/links/useLinking';
import { layoutSide, ownSide } from '@/platform/texts';

interface Props extends Pick<Linking, 'attemptDeepLink'> {
  /**
   * Asks for no more than the text itself; a missing one is rendered as an empty string.
   */
  message: { message?: string };
  t: Translate;
  colors: ThemeColors;
  global: GlobalStyles;
  referer: string;
  computedWidth: number;
  size: number;
}

/**
 * A type guard that also takes undefined, so callers can test a child that may not exist and then
 * use its attribs.
 */
const isTag = (node: HtmlNode | undefined, name: string): node is HtmlElement =>
  node?.type === 'tag' && node.name === name;

/** Members quote a video with a text above it: the site then sends the quoted frame once more, empty. */
function temperQuote({ children: [first, second] }: HtmlElement) {
  const frame = second?.type === 'tag' ? second.children[0] : undefined;
  if (!isTag(first, 'blockquote') || !isTag(frame, 'iframe')) return;
  first.attribs.id = 'beforeChild';
  // Without attributes the second frame has no source left to load.
  frame.attribs = {};
}

export function ThreadItemText(props: Props) {
  const { message, t, colors, global, referer, computedWidth, size, attemptDeepLink } = props;
  const text: StyleProp<TextStyle> = [global.messageExcerpt, styles.text];
  return (
    <ReadMore content={message.message ?? ''} size={size} skipLoading t={t} global={global} colors={colors}>
      {html => {
        // The same string serves as source and as the html of the blockquote renderer, so both
        // work on equal markup.
        const prepared = prepareHtml(html);
        return (
          <CustomHTML
            source={{ html: prepared }}
            allowedAllTags
            ignoredStyles={['fontFamily']}
            tagsStyles={{ p: text, a: { color: colors.linkColor } }}
            baseStyle={[text, { color: colors.descTextColor }]}
            contentWidth={computedWidth}
            domVisitors={{
              onElement(element) {
                if (element.name === 'iframe')
                  iframeDomTempering(element, computedWidth, videoHeight(computedWidth));
              },
              onDocument: temperQuote,
            }}
            renderers={{
              iframe: iframeRender(referer, true, true, false, computedWidth),
              blockquote: blockquoteTagRenderer,
              pre: preTagRenderer,
            }}
            renderersProps={{ a: { onPress: attemptDeepLink(false) }, blockquote: { html: prepared } }}
          />
        );
      }}
    </ReadMore>
  );
}

const styles = StyleSheet.create({
  // Each in its own direction, and beside its writer.
  text: { marginTop: 0, marginBottom: 6, ...ownSide, ...layoutSide },
});
