import { type ImageStyle, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';

import { shadeColor } from '@/common/colors';

import type { fixedColors } from '../fixedColors';
import type { FontSetter, TypographyRecords } from '../fontSetter';
import { type FontWeightName, FontWeights } from '../fontWeights';
import { type derivedColorsOf, faintOnPages, type Palette } from '../palette';

/** A named style. Its kind is known where it is used; each screen takes what fits its element. */
export type NamedStyle = TextStyle;

export interface StyleInputs {
  colors: Palette;
  fixed: typeof fixedColors;
  derived: ReturnType<typeof derivedColorsOf>;
  typography: TypographyRecords;
  fonts: FontSetter;
  overlayColor: string;
}

/** The few words in which the tables of styles are written. */
export function createStyler({ colors, fixed, derived, typography, fonts, overlayColor }: StyleInputs) {
  const c = { ...colors, ...fixed, textIconColor: derived.textIconColor };
  return {
    c,
    typography,
    fonts,
    overlayColor,
    hairline: StyleSheet.hairlineWidth,
    tint: shadeColor,
    /** A weaker colour for texts that matter less. */
    faint: (color: string, strength: number) => faintOnPages(color, strength, colors),
    /**
     * A text in the body's font: size before scaling, colour, weight, and what else the style holds.
     * New styles take a size of 12, 13, 15, 16, 17, 20, 24 or 28; the others stay, as customers' code builds on them.
     */
    text: (size: number, color: string, weight: FontWeightName = 'regular', more?: TextStyle): TextStyle => {
      const style = fonts.setBodyFont({ size, color, weight: FontWeights[weight] });
      return more ? { ...style, ...more } : style;
    },
    /** A text in the body's font that takes its colour from where it stands. */
    uncoloured: (size: number, weight: FontWeightName = 'regular', more?: TextStyle): TextStyle => ({
      ...fonts.setBodyFont({ size, weight: FontWeights[weight] }),
      ...more,
    }),
    heading: (size: number, color: string, weight: FontWeightName, more?: TextStyle): TextStyle => ({
      ...fonts.setHeadingFont({ size, color, weight: FontWeights[weight] }),
      ...more,
    }),
    /** In the phone's font, at a size that no branding scales. */
    plain: (size: number | undefined, color: string, weight?: FontWeightName): TextStyle => ({
      ...(size && { fontSize: size }),
      color,
      ...(weight && { fontWeight: FontWeights[weight] }),
    }),
    square: (side: number, more?: ViewStyle): ViewStyle => ({ width: side, height: side, ...more }),
    round: (side: number, more?: ViewStyle): ViewStyle => ({
      width: side,
      height: side,
      borderRadius: side / 2,
      ...more,
    }),
    row: { flexDirection: 'row', alignItems: 'center' } as ViewStyle,
    center: { alignItems: 'center', justifyContent: 'center' } as ViewStyle,
  };
}

export type Styler = ReturnType<typeof createStyler>;

/** Keeps the names of a table for the compiler and gives each entry the type of a named style. */
export const table = <K extends string>(styles: Record<K, TextStyle | ViewStyle | ImageStyle>) =>
  styles as Record<K, NamedStyle>;
