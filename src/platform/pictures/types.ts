import type { ImageStyle, LayoutChangeEvent, StyleProp } from 'react-native';

import type { HeaderRecord, Size } from '../types';

export type ShippedPicture =
  | number
  | { readonly uri: string; readonly width: number; readonly height: number };

export type PictureSource =
  | ShippedPicture
  | { uri: string; headers?: HeaderRecord; width?: number; height?: number };

export interface PictureProps {
  source: PictureSource;
  style?: StyleProp<ImageStyle>;
  resizeMode?: 'cover' | 'contain' | 'stretch' | 'center';
  blurRadius?: number;
  fadeDuration?: number;
  tintColor?: string;
  accessibilityLabel?: string;
  onLoad?(size: Size): void;
  onError?(reason?: string): void;
  onLayout?(event: LayoutChangeEvent): void;
}

// both may reject
export interface Pictures {
  isShipped(source: unknown): source is ShippedPicture; // in the browser a shipped picture is a record, not a number
  preload(uris: readonly string[], headers?: HeaderRecord): Promise<void>;
  size(uri: string): Promise<Size>;
}
