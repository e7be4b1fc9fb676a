import type { ScrollView } from 'react-native';

/** To the side that a row of the layout ends at, at once. */
export const toSidewaysEnd = (scroller: ScrollView | null) => scroller?.scrollToEnd({ animated: false });
