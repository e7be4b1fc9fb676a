/*
 * Lays children on a gradient described either by a style sheet string or by separate props. The
 * string is parsed into the props that `Gradient` takes; with the gradient switched off, or a
 * string that yields no colours, the children stand in a plain `View` of the same style.
 */
import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import {
  retrieveLinearGradientPropsFromString,
  retrieveRadialGradientPropsFromString,
} from '@/config/theme/gradients';
import { Gradient } from '@/platform/controls';
import type { GradientProps } from '@/platform/controls/types';

interface Props extends Partial<GradientProps> {
  showGradient?: boolean;
  gradientString?: string; // as in a style sheet
  gradientType?: 'linear' | 'radial';
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

function readGradient(text: string): GradientProps | undefined {
  // The radius of 1 is a default: the parsed props are spread after it, so one of their own would
  // win.
  if (text.includes('radial-gradient')) return { radius: 1, ...retrieveRadialGradientPropsFromString(text) };
  if (!text.includes('linear-gradient')) return undefined;
  // The linear reader names the positions `locations`, while `Gradient` takes them as `stops`.
  const { locations, ...linear } = retrieveLinearGradientPropsFromString(text);
  return { ...linear, stops: locations };
}

/** A ground of colours that run into each other; a plain one when the text can't be read. */
export function GradientWrapper(props: Props) {
  const { showGradient = true, gradientString, gradientType = 'linear', style, children, ...rest } = props;
  const plain = <View style={style}>{children}</View>;
  if (!showGradient) return plain;
  if (!gradientString) {
    const { colors = [], ...others } = rest;
    return (
      <Gradient colors={colors} radius={gradientType === 'radial' ? 1 : undefined} {...others} style={style}>
        {children}
      </Gradient>
    );
  }
  const read = readGradient(gradientString);
  if (!read?.colors.length) return plain;
  // The separate props are spread last, so they override what the string says.
  return (
    <Gradient {...read} {...rest} style={style}>
      {children}
    </Gradient>
  );
}
