import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { GradientWrapper } from '@/ui/loaders/GradientWrapper';

interface Props {
  gradient?: string;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** The box of a block, on the gradient that the editor gave it. */
export const BlockGround = ({ gradient, style, children }: Props) => (
  <GradientWrapper showGradient={Boolean(gradient)} gradientString={gradient} style={style}>
    {children}
  </GradientWrapper>
);
