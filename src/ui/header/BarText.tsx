import { Text, type TextProps } from 'react-native';

import { barTextScale, GUTTER } from '@/config/theme/dimensions';
import { useWindowWidth } from '@/config/theme/windowSize';

/** Points that bring such words from the bar's own edge to where the page below begins. */
export const toMargin = GUTTER - 10;

/** Words in a screen's bar, which keeps its height whatever size the member reads in. */
export const BarText = (props: TextProps) => (
  <Text numberOfLines={1} maxFontSizeMultiplier={barTextScale} {...props} />
);

/** Those of a button beside the title: room for “Abbrechen”, in large letters too. */
export const BarButtonText = ({ style, ...props }: TextProps) => (
  <BarText {...props} style={[style, { maxWidth: useWindowWidth() * 0.3 }]} />
);
