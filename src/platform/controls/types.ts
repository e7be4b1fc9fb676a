import type { ReactNode, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { Point } from '../types';

// Android: fallbackColor
export type BlurProps = {
  kind: 'dark' | 'light';
  amount: number;
  fallbackColor: string;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

// radius: radial
export type GradientProps = {
  colors: readonly string[];
  stops?: readonly number[];
  angle?: number;
  start?: Point;
  end?: Point;
  radius?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

export interface PagerHandle {
  setPage(index: number): void;
  setPageWithoutAnimation(index: number): void;
}

export type PagerProps = {
  ref?: Ref<PagerHandle>;
  initialPage?: number;
  scrollEnabled?: boolean;
  peek?: number;
  onPageSelected?(event: { nativeEvent: { position: number } }): void;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

export type SliderProps = {
  value: number;
  minimum?: number;
  maximum: number;
  disabled?: boolean;
  onChange?(value: number): void;
  onRelease?(value: number): void;
  trackColor?: string;
  restColor?: string;
  thumbColor?: string;
  style?: StyleProp<ViewStyle>;
};

// drawn = open; null = dismissed
export type DatePickerProps = {
  mode: 'date' | 'time';
  value: Date;
  minimum?: Date;
  maximum?: Date;
  locale?: string;
  inline?: boolean;
  ok?: string;
  cancel?: string;
  color?: string;
  onChange(date: Date | null): void;
};

export type WheelPickerProps = {
  items: readonly { label: string; value: string }[];
  value?: string;
  onChange(value: string): void;
  onDone?(): void;
};
