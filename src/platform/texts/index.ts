import type { TextStyle } from 'react-native';

/** In right-to-left layouts: iPhones begin a text at the side that it runs from. */
export const rtlText: TextStyle = { writingDirection: 'rtl' };

/** Members' own words run as their language does and begin at its side. */
export const ownSide: TextStyle = { writingDirection: 'auto' };

/** What stands among other texts, such as the answer below a question, begins where they do. */
export const layoutSide: TextStyle = { textAlign: 'left' }; // phones turn it round in right-to-left layouts

/** Titles that members wrote, in rows: each in its own direction, beside the row's picture. */
export const ownTitle: TextStyle = { ...ownSide, ...layoutSide };
