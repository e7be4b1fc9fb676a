import { RefreshControl } from 'react-native';

import type { PullToRefreshProps } from './types';

export function PullToRefresh({ tintColor, ...props }: PullToRefreshProps) {
  return <RefreshControl {...props} tintColor={tintColor} colors={tintColor ? [tintColor] : undefined} />;
}
