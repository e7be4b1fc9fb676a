import type { ReactElement } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** For the `refreshControl` of a scroll view, which adds its own style and itself as the child. */
export type PullToRefreshProps = {
  refreshing: boolean;
  onRefresh?(): void;
  enabled?: boolean;
  tintColor?: string;
  progressViewOffset?: number; // points below the top
  label?: string; // of the button that browsers have for it
  style?: StyleProp<ViewStyle>;
  children?: ReactElement;
};
