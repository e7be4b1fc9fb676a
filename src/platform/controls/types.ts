import type { ReactNode, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { Point } from '../types';

export type BlurProps = {
  kind: 'dark' | 'light';
  amount: number; // 0 to 100
  fallbackColor: string; // Android shows this colour instead
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

export type GradientProps = {
  colors: readonly string[]; // a stop may stand behind a colour, as in a style sheet: "rgba(0,0,0,1) 40%"
  stops?: readonly number[]; // 0 to 1, one a colour
  angle?: number; // degrees, as in a style sheet
  start?: Point; // instead of an angle; 0 to 1 in both directions
  end?: Point;
  radius?: number; // makes it radial; 1 reaches the corners
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** An index outside the pages does nothing. */
export interface PagerHandle {
  setPage(index: number): void;
  setPageWithoutAnimation(index: number): void;
}

export type PagerProps = {
  ref?: Ref<PagerHandle>;
  initialPage?: number;
  scrollEnabled?: boolean;
  peek?: number; // points of the neighbours that show at both edges
  onPageSelected?(event: { nativeEvent: { position: number } }): void; // also when a program turned the page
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
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
};

/** Drawn means open. `onChange` gets null when the member dismisses it. */
export type DatePickerProps = {
  mode: 'date' | 'time';
  value: Date;
  minimum?: Date;
  maximum?: Date;
  locale?: string;
  inline?: boolean; // stands in the page instead of opening over it, and tells each change
  wheels?: boolean; // iPhones: wheels in the page in place of the small button that opens a calendar
  dark?: boolean;
  ok?: string;
  cancel?: string;
  color?: string;
  okColor?: string;
  cancelColor?: string;
  onChange(date: Date | null): void;
};

export type WheelPickerProps = {
  items: readonly { label: string; value: string }[];
  value?: string;
  onChange(value: string): void;
  onDone?(): void;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
};
