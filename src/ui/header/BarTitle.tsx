/*
 * Renders a header title with the heading role, in the theme's title style; a caller's own style
 * comes later and wins.
 */
import type { ReactNode } from 'react';
import type { StyleProp, TextStyle } from 'react-native';

import { useTheme } from '@/store/useTheme';

import { BarText } from './BarText';

/** The title in a screen's bar. */
export function BarTitle({ style, children }: { style?: StyleProp<TextStyle>; children?: ReactNode }) {
  const { global } = useTheme();
  return (
    <BarText role="heading" style={[global.appHeaderTitle, style]}>
      {children}
    </BarText>
  );
}
