/*
 * Turns a site's branding into the finished look that screens read, and keeps the latest result.
 * Colours are completed and made readable first; fixed colours, derived colours, fonts and the
 * style table are then worked out from them. The customer's applyStyles gets the table before the
 * HTML styles are made, so its changes to the shared texts reach those too. globalStyle is the
 * cached way in, and buildGlobalStyles does a full build on every call.
 */
import { StyleSheet } from 'react-native';

import type { BrandingStyles } from '../build/types';
import { fontFamilyMappingFunction } from '../fonts/mapping';
import { getCustomerLook } from './customerLook';
import { quizLabelColors } from './fixedColors';
import { createFontSetter, type TypographyRecords } from './fontSetter';
import { createFormStyles } from './formStyles';
import { createHtmlStyles, createStyleSheets } from './htmlStyles';
import { derivedColorsOf, fixedColorsOn, inputColorsOf, withFallbacks, withReadableColors } from './palette';
import { communityStyles } from './styleTable/community';
import { courseStyles } from './styleTable/courses';
import { formStyles } from './styleTable/forms';
import { generalStyles } from './styleTable/general';
import { headerStyles } from './styleTable/headers';
import { listStyles } from './styleTable/lists';
import { createStyler, type StyleInputs } from './styleTable/styler';
import { windowSize } from './windowSize';

type Styles = Pick<BrandingStyles, 'colors' | 'typography'>;

function createTable(inputs: StyleInputs) {
  const styler = createStyler(inputs);
  return {
    ...generalStyles(styler),
    ...headerStyles(styler),
    ...formStyles(styler),
    ...listStyles(styler),
    ...communityStyles(styler),
    ...courseStyles(styler),
  };
}

/** Everything that the site's branding decides about the look: named styles, fonts, colours, style sheets. */
export function buildGlobalStyles(styles: Styles, mapFamily = fontFamilyMappingFunction) {
  const { customColors, inputColors, filterContentCss, applyStyles } = getCustomerLook();
  // Fallbacks must come first: withReadableColors measures pairs such as authButtonBgColor and its
  // text, which a site may leave out, and withFallbacks may shift bodyBg, one of the grounds
  // measured against.
  const colors = withReadableColors(withFallbacks(styles.colors));
  const fixed = fixedColorsOn(colors);
  const typography = styles.typography as TypographyRecords;
  const derived = derivedColorsOf(colors);
  const fonts = createFontSetter(typography, mapFamily);
  const overlayColor = customColors.sectionHeader || colors.primaryColor;
  const hairline = StyleSheet.hairlineWidth;

  const table = createTable({ colors, fixed, derived, typography, fonts, overlayColor });
  const global = applyStyles(table, colors);
  const sheets = createStyleSheets(colors, fonts.calcFontSize, hairline);

  // Order matters here: htmlContentCss has to follow the spread sheets, or the unfiltered text
  // would replace the filtered one. Among the colours a later spread wins, so a customer's entry
  // replaces a branding, fixed or derived colour of the same name.
  return {
    calcFontSize: fonts.calcFontSize,
    global,
    _globalStyles: global,
    ...createHtmlStyles(colors, fonts, global, hairline),
    ...sheets,
    htmlContentCss: filterContentCss(sheets.htmlContentCss, styles.typography),
    baseFontStyle: (size: number | 'regular') =>
      fonts.setBodyFont({ size: size === 'regular' ? 16 : size, color: colors.textColor }),
    formStyles: createFormStyles(colors, derived.textIconColor, fonts),
    typography: styles.typography,
    colors: {
      ...colors,
      ...fixed,
      ...derived,
      ...(customColors as { subscribedActive?: string; subscribedInactive?: string }),
      ...quizLabelColors,
      authInputColors: inputColorsOf(colors, inputColors),
    },
  };
}

export type GlobalStyle = ReturnType<typeof buildGlobalStyles>;
export type GlobalStyles = GlobalStyle['global'];
export type ThemeColors = GlobalStyle['colors'];

let last: { styles: Styles; width: number; built: GlobalStyle } | undefined;

/** Keeps the set of the latest branding and window: screens ask for it with every draw. */
export function globalStyle(styles: Styles): GlobalStyle {
  const { width } = windowSize();
  // Branding is compared by identity: changing the object in place goes unnoticed, while an equal
  // copy causes a rebuild. A change of height alone keeps the set.
  if (last?.styles !== styles || last.width !== width)
    last = { styles, width, built: buildGlobalStyles(styles) };
  return last.built;
}
