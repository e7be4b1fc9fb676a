import type { ImageStyle, LayoutChangeEvent, StyleProp } from 'react-native';

import type { HeaderRecord, Size } from '../types';

/** What `require` gives for a picture of the app's own: a number on phones, a record in the browser. */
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
  fadeDuration?: number; // ms
  tintColor?: string;
  colorMatrix?: readonly number[]; // twenty numbers that make new colours of the old
  accessibilityLabel?: string;
  onLoad?(size: Size): void;
  onError?(reason?: string): void;
  onLayout?(event: LayoutChangeEvent): void;
}

export interface Pictures {
  isShipped(source: unknown): source is ShippedPicture;
  preload(uris: readonly string[], headers?: HeaderRecord): Promise<void>; // may reject
  /** Loads the picture as it is drawn, and keeps it for that. Wide ones answer smaller, in the same shape. */
  size(uri: string, headers?: HeaderRecord): Promise<Size>; // may reject
}
