import type { TextStyle } from 'react-native';

import { endsAtLeft, hasRightToLeft } from '@/common/letters';
import { stripHTMLTags } from '@/common/text';
import { languages } from '@/platform/languages';
import { layoutSide } from '@/platform/texts';

/** For lines of the app's own that begin with a name: "ليلى posted an update" runs as the app does, not as the name. */
const layoutDirection = (): TextStyle => ({ writingDirection: languages.isRTL() ? 'rtl' : 'ltr' });

const names = /<(a|b|strong)\b[^<>]*>.*?<\/\1\s*>/gis;

/**
 * The same for sentences of the site, which may be in another language than the app: what stands beside the names tells,
 * or else the end.
 */
export function sentenceDirection(html = ''): TextStyle {
  const beside = stripHTMLTags(html.replace(names, ' '));
  const isBackwards = endsAtLeft(beside) ?? endsAtLeft(stripHTMLTags(html));
  return isBackwards ? { writingDirection: 'rtl', ...layoutSide } : layoutDirection();
}

/** The same for a line that may be cut: one in Latin letters alone would lose its beginning. */
export const cutDirection = (line: string): TextStyle =>
  languages.isRTL() && !hasRightToLeft(line) ? { writingDirection: 'auto' } : layoutDirection();
