/*
 * Turns wishes for a text's look into React Native text styles for one branding. The setters for
 * roles lay a request over the role's typography and hand it to setFont, which finds the face,
 * scales the size, adds direction, colour and line height, and remembers the result. Direction and
 * system are not part of what it remembers by, so a change of either needs a new setter.
 */
import type { TextStyle } from 'react-native';

import { device } from '@/platform/device';

import type { Typography } from '../build/types';
import { FontManager } from '../fonts/FontManager';
import { fontFamilyMappingFunction } from '../fonts/mapping';
import { isCJKFont, type TypographyName } from '../fonts/typographies';
import { type FontWeightName, FontWeights } from './fontWeights';
import { textRTLStyleFix } from './rtl';

export type HeadingTag = 'h1' | 'h2' | 'h3' | 'h4' | 'h5' | 'h6';
export type TypographyRecord = Typography & { size?: number; color?: string };
export type TypographyRecords = Readonly<Record<TypographyName, TypographyRecord>>;

/** A wish for a text's look; `typography` selects the scale, `family` the font. */
export interface FontRequest {
  size?: number; // before scaling
  family?: string;
  weight?: TextStyle['fontWeight'];
  color?: string;
  typography?: TypographyName;
  headingTag?: HeadingTag;
}

const headingFactors: Record<HeadingTag, number> = { h1: 2, h2: 1.6, h3: 1.2, h4: 1, h5: 0.8, h6: 0.6 };

const weightNamed = (family = '') => {
  // The first name that fits wins, so the order of FontWeights matters: NotoSansTC-SemiBold has to
  // meet semiBold before bold.
  const name = (Object.keys(FontWeights) as FontWeightName[]).find(each =>
    family.toLowerCase().includes(each.toLowerCase()),
  );
  return name && FontWeights[name];
};

/** Text styles for one branding. Equal requests share one record, which nobody changes. */
export function createFontSetter(typography: TypographyRecords, mapFamily = fontFamilyMappingFunction) {
  // A scale of 0 or none counts as 100; with 120, a size of 16 becomes 19.2.
  const calcFontSize = (size: number, name: TypographyName = 'bodyText') =>
    (size * (typography[name]?.scale || 100)) / 100; // Android ends the app over a size of 0
  // The scale is that of appHeadings, whatever role asks. With 150, the base of 26 becomes 39, and
  // h2 gets 62.4, cut to 62.
  const calcHeadingFontSize = (tag: HeadingTag, base = 26) =>
    Math.floor(calcFontSize(base, 'appHeadings') * (headingFactors[tag] ?? 1));

  const faceOf = (family: string, weight: TextStyle['fontWeight']): TextStyle => {
    if (family === 'Default') return { fontFamily: mapFamily(family), fontWeight: weight };
    const face = FontManager.createFontStyles(family, { weight: Number(weight) });
    // A weight in the face's name replaces the one that the font manager gave.
    const named = weightNamed(face.fontFamily);
    return { ...face, ...(named && { fontWeight: named }) } as TextStyle;
  };

  const known = new Map<string, TextStyle>();
  const setFont = (request: FontRequest): TextStyle => {
    // The order of the fields counts: the same wishes in another order make a second record.
    const key = JSON.stringify(request);
    const before = known.get(key);
    if (before) return before;
    const { family = 'Default', weight = FontWeights.regular, color, headingTag, size } = request;
    const face = faceOf(family, weight);
    const fontSize = headingTag
      ? calcHeadingFontSize(headingTag, size)
      : calcFontSize(size ?? 16, request.typography);
    // Latin fonts and iOS keep their natural line height.
    const isTall = device.os === 'android' && isCJKFont(face.fontFamily || family);
    const style: TextStyle = {
      ...face,
      fontSize,
      ...textRTLStyleFix(),
      ...(color && { color }),
      ...(isTall && { lineHeight: Math.round(fontSize * 1.5) }),
    };
    known.set(key, style);
    return style;
  };

  // The role's typography comes last, so a request can change the font but not the scale. An
  // undefined weight falls back to the role's.
  const ofRole =
    (role: TypographyName, weight: TextStyle['fontWeight']) =>
    (request: FontRequest = {}): TextStyle =>
      setFont({ ...typography[role], ...request, weight: request.weight ?? weight, typography: role });

  return {
    calcFontSize,
    calcHeadingFontSize,
    setFont,
    // A request that names another typography takes its scale, yet keeps the body's font.
    setBodyFont: (request: FontRequest): TextStyle => setFont({ ...typography.bodyText, ...request }),
    setHeadingFont: ofRole('appHeadings', FontWeights.regular),
    setListHeaderFont: ofRole('appHeaderTitle', FontWeights.bold),
    setAppMenusFont: ofRole('appMenus', FontWeights.semiBold),
  };
}

export type FontSetter = ReturnType<typeof createFontSetter>;
