import type { ReactNode } from 'react';
import { type StyleProp, Text, type TextStyle } from 'react-native';

import { barTextScale } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';

/** The title in a screen's bar, which keeps its height whatever size the member reads in. */
export function BarTitle({ style, children }: { style?: StyleProp<TextStyle>; children?: ReactNode }) {
  const { global } = useTheme();
  return (
    <Text
      role="heading"
      numberOfLines={1}
      maxFontSizeMultiplier={barTextScale}
      style={[global.appHeaderTitle, style]}
    >
      {children}
    </Text>
  );
}
