import type { ScrollView } from 'react-native';

import { languages } from '../languages';

const farthest = 1e6; // points; a browser stops at the end

/** In right-to-left pages browsers count from the right, downwards. */
export const toSidewaysEnd = (scroller: ScrollView | null) =>
  scroller?.scrollTo({ x: languages.isRTL() ? -farthest : farthest, animated: false });

export function readSideways(x: number, _hidden: number, isMirrored: boolean): number {
  'worklet';
  return isMirrored ? -x : x;
}

export const sidewaysTarget = (left: number, hidden: number) =>
  languages.isRTL() ? Math.min(0, left - hidden) : left;
