/*
 * Builds the looks of HTML content from the palette and fonts, for two ways of drawing it.
 * createHtmlStyles returns style objects for native drawing, looked up by tag or by class name,
 * while createStyleSheets returns CSS text for web views. Both take sizes through calcFontSize, so
 * a site's font settings act on either path. Neither keeps state; the native half also needs the
 * finished global texts, so it can only run after the customer's changes to them.
 */
import { StyleSheet, type TextStyle, type ViewStyle } from 'react-native';

import { shadeColor } from '@/common/colors';
import { ownSide } from '@/platform/texts';

import type { FontSetter } from './fontSetter';
import { type FontWeightName, FontWeights } from './fontWeights';
import type { Palette } from './palette';

type GlobalTexts = { boldText: TextStyle; regularText: TextStyle };

/** How the site's HTML is drawn natively: by tag, and by the class names of its own markup. */
export function createHtmlStyles(colors: Palette, fonts: FontSetter, texts: GlobalTexts, hairline: number) {
  const { textColor, primaryColor, descLightTextColor, headingsColor, bodyFrontBg, borderColor } = colors;
  const { calcFontSize, setBodyFont, setHeadingFont } = fonts;
  // Rounds up so that the line is never lower than 1.31 times the letters: where calcFontSize
  // leaves 14 as it is, 18.34 becomes 19. Spread it after the font style, so that this line height
  // wins.
  const lineOf = (size: number) => ({ lineHeight: Math.ceil(calcFontSize(size) * 1.31) });
  const body = (size: number, color: string, weight: FontWeightName = 'regular'): TextStyle =>
    setBodyFont({ size, color, weight: FontWeights[weight] });
  // Every heading asks for size 26; what tells the levels apart is the tag handed to
  // setHeadingFont, the weight and the margin.
  const heading = (
    headingTag: 'h1' | 'h2' | 'h3' | 'h4' | 'h5' | 'h6',
    weight: FontWeightName,
    marginBottom: number,
  ): TextStyle => ({
    ...setHeadingFont({ headingTag, size: 26, color: headingsColor, weight: FontWeights[weight] }),
    marginBottom,
  });
  const bold: TextStyle = { ...body(14, textColor, 'heavy'), ...lineOf(14) };
  const listColor = shadeColor(textColor, 0.5);

  const htmlStyles: Record<string, TextStyle> = {
    strong: bold,
    b: bold,
    i: { ...body(14, descLightTextColor), ...lineOf(14) },
    a: { ...body(14, primaryColor), ...lineOf(14) },
    p: { ...body(14, descLightTextColor), ...lineOf(14) },
    h1: heading('h1', 'heavy', 23),
    h2: heading('h2', 'bold', 23),
    h3: heading('h3', 'semiBold', 22),
    h4: heading('h4', 'medium', 22),
    h5: heading('h5', 'regular', 23),
    h6: heading('h6', 'light', 23),
    ul: { ...body(16, listColor), ...lineOf(16), marginBottom: 20 },
    ol: { ...body(14, listColor), ...lineOf(14), marginBottom: 20 },
    li: { ...body(14, textColor), ...lineOf(14) },
    pre: { ...body(16, textColor), marginBottom: 20 },
  };

  // A customer's code may have laid a second style over these.
  const { fontSize = 15 } = StyleSheet.flatten(texts.regularText);
  // Weight and colour come from boldText but the size from regularText, or 15 if that has none, so
  // titles match the running text. Flattening is needed because spreading an array of styles would
  // give numbered keys instead of style properties.
  const title: TextStyle = {
    ...StyleSheet.flatten(texts.boldText),
    fontSize,
    ...ownSide,
  };
  // Keys must equal the class names in the site's markup. The line height of the points
  // description follows the regular text: at size 15 it is 17.55, rounded up to 18.
  const classesStyles: Record<string, TextStyle & ViewStyle> = {
    'activity-discussion-title-wrap': {
      ...title,
      padding: 16,
      paddingBottom: 8,
      marginBottom: 0,
      borderTopLeftRadius: 8,
      borderTopRightRadius: 8,
    },
    'fx-reply-lable': { color: descLightTextColor, fontWeight: '400' },
    'fx-content-inr-wrap': { padding: 16, paddingTop: 0, marginBottom: -12 },
    'fx-post-title': { ...title, color: textColor },
    'fx-content-wrp': { padding: 16 },
    'gamipress-points-award': {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      justifyContent: 'center',
    },
    'user-has-earned': {
      padding: 16,
      borderRadius: 5,
      backgroundColor: bodyFrontBg,
      borderWidth: hairline,
      borderColor,
    },
    'wp-post-image': { width: 50, height: 50 },
    'gamipress-points-type-image': { width: 50, marginEnd: 15 },
    'gamipress-points-type-description': {
      flex: 1,
      lineHeight: Math.ceil(fontSize * 1.17),
    },
  };

  // The type is widened because React Native's TextStyle has no whiteSpace. The quote's border and
  // padding use start instead of left, so they change sides in right-to-left layouts.
  const tagsStyles: Record<string, TextStyle & { whiteSpace?: string }> = {
    p: { color: textColor, marginBottom: 8 },
    a: { color: primaryColor, textDecorationLine: 'none' },
    blockquote: {
      whiteSpace: 'pre-wrap',
      borderStartWidth: 3,
      borderStartColor: borderColor,
      margin: 5,
      paddingTop: 5,
      paddingStart: 8,
    },
  };
  return { htmlStyles, classesStyles, tagsStyles };
}

/** Style sheets that web views get. */
export function createStyleSheets(
  { textColor, borderColor }: Palette,
  calcFontSize: (size: number) => number,
  hairline: number,
) {
  // CSS sizes need a unit, unlike the native styles above, so a result of 16 is written as "16px".
  const px = (size: number) => `${calcFontSize(size)}px`;
  return {
    // A screen that lets such content scroll takes ";overflow: hidden" out of this text.
    htmlStylesCss: `body { margin: 0; color: ${textColor}; font-size: ${px(16)};overflow: hidden; padding-top: 14px; padding-bottom: 14px; box-sizing: border-box; display: block; }`,
    htmlActivityStylesCss: `body { color: ${textColor}; } p, table { color: ${textColor}; }`,
    htmlAdjustedCss: `body { font-size: ${px(16)}; line-height: 1.44; }`,
    htmlContentCss: `body, p { font-size: ${px(16)}; color: ${textColor}; line-height: 1.47; }`,
    htmlCourseMaterials:
      `a { text-decoration: none; font-size: ${px(15)}; display: block; border-bottom-color: ${borderColor}; border-bottom-style: solid; border-bottom-width: ${hairline}px; padding: 14px 32px 14px 0; }` +
      ' body { margin-bottom: -4px; } iframe { display: none !important; }',
  };
}
