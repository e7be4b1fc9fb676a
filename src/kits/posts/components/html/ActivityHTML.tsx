/*
 * Turns the HTML of a post or comment into native text, or into a web page when it contains a
 * script. The usual path goes through ReadMore, which passes the HTML to show to CustomHTML; there
 * temperActivity adjusts elements, and the renderers draw links, code, frames and pictures. The
 * other path puts the whole text into a web view that sizes itself. The caller supplies the
 * theme's parts, the width and the link handling.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';

import { wrapHtml } from '@/common/htmlPages';
import type { Translate } from '@/common/text';
import type { GlobalStyle } from '@/config/theme/globalStyle';
import { CustomHTML } from '@/content/html/CustomHTML';
import { HtmlPicture } from '@/content/html/HtmlPicture';
import type { HtmlStyles } from '@/content/html/htmlStyle';
import { ReadMore } from '@/content/html/ReadMore';
import type { HtmlRenderer } from '@/content/html/renderer';
import { iframeRender } from '@/content/html/renderers/iframeRender';
import { aTagRenderer } from '@/content/html/renderers/links';
import { preTagRenderer } from '@/content/html/renderers/preTagRenderer';
import { generateAssetsFontCss } from '@/content/webViews/fontCss';
import { ResizingWebView } from '@/content/webViews/ResizingWebView';
import type { Linking } from '@/navigation/links/useLinking';
import { ownSide } from '@/platform/texts';
import { escapeAttribute } from '@/platform/webView/script';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';

import { temperActivity } from './tempering';

type Theme = Pick<GlobalStyle, 'global' | 'colors' | 'tagsStyles' | 'classesStyles' | 'baseFontStyle'>;

export interface ActivityHTMLProps
  extends Theme, Pick<Linking, 'attemptDeepLink' | 'onShouldStartLoadWithRequest'> {
  itemContent: string;
  onPress?(): void;
  t: Translate;
  showReadMoreFullContent?: boolean;
  readMoreStyle?: StyleProp<TextStyle>;
  /**
   * Merged one level deep: an entry for p replaces the app's whole style for p, not just the
   * properties it names.
   */
  activityContentStyle?: HtmlStyles; // by tag
  computedWidth: number; // points
  /**
   * The base for relative addresses in a scripted text; on the usual path it goes to the renderer
   * of frames.
   */
  referer: string;
}

const previewLength = 200; // characters

/**
 * Margins are passed on only when the text sets them, so that no undefined value stands in the
 * wrapper's style. The class is searched for a part of a word, so any class containing 'gamipress'
 * centres its picture.
 */
const picture: HtmlRenderer = ({ element, style: { marginTop, marginBottom } }) => (
  <HtmlPicture
    element={element}
    wrapperStyle={{
      ...(marginTop !== undefined && { marginTop }),
      ...(marginBottom !== undefined && { marginBottom }),
      alignItems: element.attribs.class?.includes('gamipress') ? 'center' : 'flex-start',
    }}
  />
);

/** Only a page can run what such a text brings along. */
function ScriptedText({
  itemContent,
  computedWidth,
  referer,
  onShouldStartLoadWithRequest,
}: ActivityHTMLProps) {
  const { htmlContentCss, typography } = useTheme();
  const fonts = generateAssetsFontCss(typography.bodyText?.family ?? 'Default');
  // The body rule follows the app's CSS so that it wins over an equally specific one there. A
  // margin would add to the height and inset the text from its neighbours.
  const css = `${htmlContentCss} body { margin: 0; } ${fonts}`;
  return (
    <ResizingWebView
      source={{
        // Addresses in it count from the site, but the page isn't one of the site's: a member's script would have
        // its cookies.
        html: wrapHtml(css, true, `<base href="${escapeAttribute(referer)}">`)(itemContent),
      }}
      onShouldStartLoadWithRequest={onShouldStartLoadWithRequest}
      defaultHeight={20}
      width={computedWidth}
      style={styles.page}
    />
  );
}

/**
 * ReadMore gets a wrapper in either case; this one adds no view and ignores the press. Defined out
 * here it stays the same component between renders, so React doesn't mount the text anew.
 */
const Plain = ({ children }: { children?: ReactNode }) => children;

/** The text of a post or a comment. */
export function ActivityHTML(props: ActivityHTMLProps) {
  const { itemContent, onPress, t, global, colors, computedWidth, referer, attemptDeepLink } = props;
  // Ignores case and matches anywhere in the text. Such a text is shown whole: the preview length,
  // onPress and the styles by tag don't apply to it. As the content may change between renders, no
  // hook may be added below this return; ScriptedText calls its own.
  if (/<script/i.test(itemContent)) return <ScriptedText {...props} />;

  return (
    <ReadMore
      content={itemContent}
      size={previewLength}
      renderFullContent={props.showReadMoreFullContent}
      skipLoading
      shouldShowLoadingIndicator={false}
      t={t}
      global={global}
      colors={colors}
      style={[styles.readMore, props.readMoreStyle]}
      WrapperComponent={onPress ? AppTouchableOpacity : Plain}
      onPress={onPress}
    >
      {html => (
        <CustomHTML
          source={{ html }}
          allowedAllTags
          ignoredStyles={['fontFamily']}
          classesStyles={props.classesStyles}
          tagsStyles={{ ...props.tagsStyles, ...props.activityContentStyle }}
          baseStyle={[props.baseFontStyle(16), ownSide]}
          contentWidth={computedWidth}
          domVisitors={{
            // The width is the same as contentWidth, so frames fit the column: at 320 points one
            // becomes 320 by 180. Elements are changed in place, before they are drawn.
            onElement: element => temperActivity(element, { width: computedWidth, colors, global }),
          }}
          renderers={{
            a: aTagRenderer(),
            pre: preTagRenderer,
            iframe: iframeRender(referer),
            img: picture,
          }}
          renderersProps={{ a: { onPress: attemptDeepLink(false) } }}
        />
      )}
    </ReadMore>
  );
}

const styles = StyleSheet.create({
  page: { overflow: 'hidden' },
  readMore: { marginBottom: 10 },
});
