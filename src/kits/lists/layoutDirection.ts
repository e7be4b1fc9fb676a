import type { TextStyle } from 'react-native';

import { languages } from '@/platform/languages';

/** For lines of the app's own that begin with a name: "ليلى posted an update" runs as the app does, not as the name. */
export const layoutDirection = (): TextStyle => ({ writingDirection: languages.isRTL() ? 'rtl' : 'ltr' });
