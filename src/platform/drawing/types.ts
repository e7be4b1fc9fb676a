import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** A square drawing. */
export interface DrawingProps {
  size: number; // points
  side: number; // in the units of the shapes inside
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}
