import type { TextStyle, ViewStyle } from 'react-native';

import { beginsAtRight } from '@/common/letters';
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

/** Reads in its own direction within a text of another one: "2.0 MB" keeps its order. */
export const isolated = (fact: string) => `\u2068${fact}\u2069`;

/** For rows of words and fields: a sentence runs as its language does, whatever the app's own runs like. */
export function rowDirection(sentence: string): ViewStyle {
  const isBackwards = beginsAtRight(sentence);
  return isBackwards === undefined ? {} : { direction: isBackwards ? 'rtl' : 'ltr' };
}

/** Facts in one line: "Public • 12 members". */
export function dotted(facts: readonly (string | false | undefined)[], dot = '•'): string {
  const known = facts.flatMap(fact => fact || []);
  const mark = languages.isRTL() ? '\u200f' : beginsAtRight(known[0] ?? '') ? '\u200e' : '';
  return mark + (mark ? known.map(isolated) : known).join(` ${dot} `);
}
