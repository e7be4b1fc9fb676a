import { StyleSheet } from 'react-native';

import { playTextSize } from '../fonts/textSize';
import { layoutSide } from '../texts';

/** The toolkit's own style of all texts lets each begin at the side of its language; on phones the layout decides. */
const ofAllTexts = 'text$raw';

const make = StyleSheet.create as (styles: Record<string, object>) => object;

StyleSheet.create = ((styles: Record<string, object>) =>
  make(
    ofAllTexts in styles ? { ...styles, [ofAllTexts]: { ...styles[ofAllTexts], ...layoutSide } } : styles,
  )) as typeof StyleSheet.create;

playTextSize();
