import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface LayerProps {
  isCovered: boolean; // by a dialog: nothing in it can be pressed or read
  isDialog?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}
