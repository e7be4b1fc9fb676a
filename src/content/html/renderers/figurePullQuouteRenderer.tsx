import type { StyleProp, ViewStyle } from 'react-native';

import { GradientWrapper } from '@/ui/loaders/GradientWrapper';

import type { HtmlRenderer } from '../renderer';

/** A quote that stands out, on a gradient as style sheets write them. */
export const figurePullQuouteRenderer =
  (style?: StyleProp<ViewStyle>, gradient?: string): HtmlRenderer =>
  ({ style: own, children }) => (
    <GradientWrapper showGradient={Boolean(gradient)} gradientString={gradient} style={[own, style]}>
      {children}
    </GradientWrapper>
  );
