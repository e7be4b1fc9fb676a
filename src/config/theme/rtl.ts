import type { TextStyle, ViewStyle } from 'react-native';

import { languages } from '@/platform/languages';
import { rtlText } from '@/platform/texts';

/** For texts and inputs: the given style in right-to-left layouts, else the fallback. */
export const textRTLStyleFix = (style: TextStyle = {}, fallback: TextStyle = {}): TextStyle =>
  languages.isRTL() ? { ...rtlText, ...style } : fallback;

/** Mirrors what points somewhere, such as arrows. */
export const viewRTLStyleFix = (style: ViewStyle = {}, fallback: ViewStyle = {}): ViewStyle =>
  languages.isRTL() ? { transform: [{ scaleX: -1 }], ...style } : fallback;

export const gradientViewRTLFix = <P>({ start, end }: { start: P; end: P }) =>
  languages.isRTL() ? { start: end, end: start } : { start, end };

/** In a right-to-left line, begun by its mark, each fact reads in its own direction: "2.0 MB" keeps its order. */
const isolated = (fact: string) => `\u2068${fact}\u2069`;

/** Facts in one line: "Public • 12 members". */
export function dotted(facts: readonly (string | false | undefined)[]): string {
  const known = facts.flatMap(fact => fact || []);
  return languages.isRTL() ? `\u200f${known.map(isolated).join(' • ')}` : known.join(' • ');
}
