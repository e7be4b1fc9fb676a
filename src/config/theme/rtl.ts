import type { TextStyle, ViewStyle } from 'react-native';

import { languages } from '@/platform/languages';

/** For texts and inputs: the given style in right-to-left layouts, else the fallback. */
export const textRTLStyleFix = (style: TextStyle = {}, fallback: TextStyle = {}): TextStyle =>
  languages.isRTL() ? { writingDirection: 'rtl', ...style } : fallback;

/** Mirrors what points somewhere, such as arrows. */
export const viewRTLStyleFix = (style: ViewStyle = {}, fallback: ViewStyle = {}): ViewStyle =>
  languages.isRTL() ? { transform: [{ scaleX: -1 }], ...style } : fallback;

export const gradientViewRTLFix = <P>({ start, end }: { start: P; end: P }) =>
  languages.isRTL() ? { start: end, end: start } : { start, end };

const afterDot = '\u200F'; // Else a number changes places with the Latin word before it.

/** Facts in one line: "Public • 12 members". */
export const dotted = (facts: readonly (string | false | undefined)[]): string =>
  facts.filter(Boolean).join(languages.isRTL() ? ` •${afterDot} ` : ' • ');
