import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface ZoomViewProps {
  maximum: number; // times its own size, which is the least
  onZoom?(isZoomed: boolean): void; // zoomed in, or whole again
  onTap?(): void;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}
