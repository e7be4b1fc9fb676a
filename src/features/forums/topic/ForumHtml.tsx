/*
 * Renders the HTML of a forum post, shortened when it is long. The text first has its empty
 * paragraphs filled, then goes to ReadMore, which hands the part to be shown to the renderer.
 * Links, images and frames get renderers of their own, and the look comes from the theme except
 * for the links' colour and missing underline.
 */
import { getReferer } from '@/config/build/predicates';
import { t } from '@/config/languages/i18n';
import { CustomHTML } from '@/content/html/CustomHTML';
import { elementDomTempering } from '@/content/html/domTempering';
import { ReadMore } from '@/content/html/ReadMore';
import { iframeRender } from '@/content/html/renderers/iframeRender';
import { imgRenderer } from '@/content/html/renderers/imgRenderer';
import { aTagRenderer } from '@/content/html/renderers/links';
import type { Linking } from '@/navigation/links/useLinking';
import { ownSide } from '@/platform/texts';
import { useTheme } from '@/store/useTheme';

/**
 * Replaces exactly '<p></p>'; a paragraph with a space or an attribute in it stays as it is.
 * ReadMore gets the text after this, with four characters more for each such paragraph.
 */
const blankLine = '<p><br></p>'; // an empty paragraph would have no height

interface Props {
  html: string;
  limit: number; // characters; a longer text opens with a press
  /**
   * Serves both as the renderer's contentWidth and for the tempering of elements, so both reckon
   * with the same space.
   */
  width: number;
  /**
   * Called with false while rendering; what it returns is the handler for a pressed link.
   */
  attemptDeepLink: Linking['attemptDeepLink'];
}

/** What somebody has written in a discussion. */
export function ForumHtml({ html: content, limit, width, attemptDeepLink }: Props) {
  // The prop html is called content in here, because the function inside ReadMore gets an html of
  // its own, and that is the one to render.
  const { global, colors, tagsStyles, classesStyles } = useTheme();
  return (
    <ReadMore
      content={content.replaceAll('<p></p>', blankLine)}
      size={limit}
      skipLoading
      t={t}
      global={global}
      colors={colors}
    >
      {html => (
        <CustomHTML
          source={{ html }}
          allowedAllTags
          ignoredStyles={['fontFamily']}
          classesStyles={classesStyles}
          tagsStyles={{ ...tagsStyles, a: { color: colors.linkColor, textDecorationLine: 'none' } }}
          baseStyle={[global.content, ownSide]}
          contentWidth={width}
          domVisitors={{ onElement: elementDomTempering(width) }}
          renderers={{ a: aTagRenderer(), img: imgRenderer(), iframe: iframeRender(getReferer()) }}
          renderersProps={{ a: { onPress: attemptDeepLink(false) } }}
        />
      )}
    </ReadMore>
  );
}
