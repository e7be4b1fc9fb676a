/*
 * Draws triangles from the borders of an empty box: the side borders are transparent and the
 * bottom one shows. At a height of 15 that is 30 wide and 21 tall.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { languages } from '@/platform/languages';

interface Props {
  style?: StyleProp<ViewStyle>;
  height?: number;
  color?: string;
}

/** Points up; twice as wide as its height. */
export const Triangle = ({ style, height = 15, color = 'gray' }: Props) => (
  <View
    style={[
      {
        width: 0,
        height: 0,
        borderLeftWidth: height,
        borderRightWidth: height,
        borderBottomWidth: height * 1.4,
        borderLeftColor: 'transparent',
        borderRightColor: 'transparent',
        borderBottomColor: color,
      },
      style,
    ]}
  />
);

/**
 * The caller's style comes last, so a transform in it replaces the rotation.
 */
const turned =
  (degrees: number) =>
  ({ style, ...props }: Props) => (
    <Triangle {...props} style={[{ transform: [{ rotate: `${degrees}deg` }] }, style]} />
  );

export const TriangleLeft = turned(-90);
export const TriangleRight = turned(90);
/**
 * Chosen once, when the module loads.
 */
export const TriangleStart = languages.isRTL() ? TriangleRight : TriangleLeft;
export const TriangleEnd = languages.isRTL() ? TriangleLeft : TriangleRight;
