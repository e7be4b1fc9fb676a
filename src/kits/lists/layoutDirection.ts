import type { TextStyle } from 'react-native';

import { hasRightToLeft } from '@/common/letters';
import { languages } from '@/platform/languages';

/** For lines of the app's own that begin with a name: "ليلى posted an update" runs as the app does, not as the name. */
export const layoutDirection = (): TextStyle => ({ writingDirection: languages.isRTL() ? 'rtl' : 'ltr' });

/** The same for a line that may be cut: one in Latin letters alone would lose its beginning. */
export const cutDirection = (line: string): TextStyle =>
  languages.isRTL() && !hasRightToLeft(line) ? { writingDirection: 'auto' } : layoutDirection();
