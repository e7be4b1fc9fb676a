import type { StyleProp, ViewStyle } from 'react-native';

export interface SvgDrawingProps {
  text: string; // of the whole document
  color?: string; // for parts drawn in the current colour
  width?: number | string;
  height?: number | string;
  preserveAspectRatio?: string;
  style?: StyleProp<ViewStyle>;
}
