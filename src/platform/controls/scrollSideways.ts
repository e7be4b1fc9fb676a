import type { ScrollView } from 'react-native';

/** To the side that a row of the layout ends at, at once. */
export const toSidewaysEnd = (scroller: ScrollView | null) => scroller?.scrollToEnd({ animated: false });

/**
 * How far a row has been scrolled from where reading starts. Phones count from the left in every language; `hidden`
 * is what lies beyond both sides together.
 */
export function readSideways(x: number, hidden: number, isMirrored: boolean): number {
  'worklet';
  return isMirrored ? hidden - x : x;
}

/** The target that brings what lies so far from the left to the left side. */
export const sidewaysTarget = (left: number, _hidden: number) => left;
