import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface PulsingProps {
  from: string; // its colour at rest
  to: string;
  duration: number; // ms there and back
  isPulsing: boolean; // unless the member wants less to move
  style: StyleProp<ViewStyle>;
  children?: ReactNode;
}
