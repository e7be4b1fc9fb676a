import type { TextStyle } from 'react-native';

import { languages } from '../languages';

/** Browsers know from its first letter how a text runs. */
export const rtlText: TextStyle = {};

/** Members' own words begin at the side of their language. */
export const ownSide: TextStyle = { writingDirection: 'auto', textAlign: 'initial' as never };

/** All other texts begin where the layout does, as on phones. */
export const layoutSide: TextStyle = { textAlign: languages.isRTL() ? 'right' : 'left' };

/** Titles that members wrote, in rows. Browsers know their direction. */
export const ownTitle: TextStyle = {};
