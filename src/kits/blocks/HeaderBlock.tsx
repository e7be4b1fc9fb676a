/*
 * Draws a heading as HTML, with styles for all six levels since the markup decides which is used.
 * The block's own values are gathered in `override`, with size and colour falling back to those of
 * the block around it, and are laid over the theme's style for a level. Each result then passes
 * through `withWholeWords`, which tempers the size for members who read large letters. A
 * background or gradient adds padding around the text.
 */
import { StyleSheet, type TextStyle } from 'react-native';

import { fromPhp } from '@/common/records';
import { stripHTMLTags } from '@/common/text';
import { GUTTER } from '@/config/theme/dimensions';
import { useTextScale, useWindowWidth } from '@/config/theme/windowSize';
import { imgRenderer } from '@/content/html/renderers/imgRenderer';
import { wholeWordScale } from '@/ui/wholeWords';

import { BlockGround } from './BlockGround';
import { BlockHtml } from './BlockHtml';
import { getSizeWithUnit, letterSizeOf } from './blockLengths';
import { crossSideOf } from './blockStyle';
import { withoutLetterSpacing } from './blockTexts';
import { perBlock } from './sameBlock';
import type { BlockComponentProps } from './types';

const levels = ['h1', 'h2', 'h3', 'h4', 'h5', 'h6'] as const;
/**
 * Made once here, so that each render passes the same object.
 */
const renderers = { img: imgRenderer({ height: 150 }) };

/** Only a size of its own grows with the site's headings. */
function fontSizeOf(own: unknown, outer: unknown, calcFontSize: BlockComponentProps['calcFontSize']) {
  // The block's own size goes through `calcFontSize`; the outer one is taken as it is. With
  // neither, the result is undefined and the theme's size stays.
  const size = letterSizeOf(own);
  return size ? calcFontSize(size, 'appHeadings') : letterSizeOf(outer);
}

/** Headings are large already: for members who read large letters they grow as far as their words stay whole. */
function withWholeWords(style: TextStyle, words: string, fontScale: number, width: number): TextStyle {
  const { fontSize, lineHeight } = style;
  // Nothing to temper without a size, or when letters aren't enlarged.
  if (!fontSize || fontScale <= 1) return style;
  const room = width - 4 * GUTTER; // also within a cover
  // The system enlarges the text again later, hence the division. If whole words allow 1.5 of a
  // scale of 2, `part` is 0.75: a size of 24 becomes 18 and appears as 36, which is 24 * 1.5.
  const part = wholeWordScale(words, room, fontSize, fontScale) / fontScale;
  return { ...style, fontSize: fontSize * part, ...(lineHeight && { lineHeight: lineHeight * part }) };
}

export const HeaderBlock = perBlock(function HeaderBlock(props: BlockComponentProps) {
  const { block, global, colors, calcFontSize, fontFamilyStyle, wrapStyle } = props;
  const style = fromPhp(block.style);
  const outer = fromPhp(style.parent_style);
  const { backgroundColor } = style;
  const fontSize = fontSizeOf(style.fontSize, outer.fontSize, calcFontSize);
  const color = (style.color as string | undefined) ?? outer.textColor;
  // Colour and size are left out when unset, because `StyleSheet.flatten` would let an undefined
  // value replace the theme's. A size of 24 brings a line height of 30 with it.
  const override: TextStyle = {
    textAlign: style.textAlign as TextStyle['textAlign'],
    marginBottom: -5,
    ...(color && { color }),
    ...(fontSize && { fontSize, lineHeight: Math.round(fontSize * 1.25) }),
    ...(style.letterSpacing
      ? { letterSpacing: getSizeWithUnit(style.letterSpacing) ?? undefined }
      : undefined),
  };
  const textScale = useTextScale();
  const windowWidth = useWindowWidth();
  // Tags are removed so that their names and attributes aren't measured as words.
  const words = stripHTMLTags(block.render ?? '');
  const side = crossSideOf(outer.justifyContent);
  const tagsStyles = Object.fromEntries(
    levels.map(level => {
      // A theme style may be one object or a list. `override` goes right after the first entry, so
      // later entries still win over it.
      const [base, ...later] = [global[level]].flat();
      const look = StyleSheet.flatten<TextStyle>([fontFamilyStyle, base, override, ...later]);
      return [level, withWholeWords(look, words, textScale, windowWidth)];
    }),
  );
  return (
    <BlockGround
      gradient={style.gradient}
      style={[
        {
          flex: 1,
          backgroundColor,
          marginHorizontal: style.align === 'full' ? 0 : GUTTER,
          flexWrap: (outer.flexWrap as 'wrap' | undefined) ?? 'nowrap',
        },
        (backgroundColor || style.gradient) && styles.box,
        wrapStyle,
        side && { alignItems: side, alignContent: side },
      ]}
    >
      <BlockHtml
        {...props}
        html={withoutLetterSpacing(block.render)}
        tagsStyles={tagsStyles}
        linkStyle={[override, { color: colors.linkColor }]}
        ignoredStyles={fontSize ? ['fontSize'] : undefined}
        renderers={renderers}
      />
    </BlockGround>
  );
});

/**
 * For headings with a ground; others have no padding.
 */
const styles = StyleSheet.create({ box: { padding: 38 } });
