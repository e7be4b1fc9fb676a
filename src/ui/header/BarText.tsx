import { Text, type TextProps } from 'react-native';

import { barTextScale } from '@/config/theme/dimensions';

/** Words in a screen's bar, which keeps its height whatever size the member reads in. */
export const BarText = (props: TextProps) => (
  <Text numberOfLines={1} maxFontSizeMultiplier={barTextScale} {...props} />
);
