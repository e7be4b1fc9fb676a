import { RefreshControl } from 'react-native';

import type { PullToRefreshProps } from './types';

export function PullToRefresh({ tintColor, label: _label, ...props }: PullToRefreshProps) {
  return <RefreshControl {...props} tintColor={tintColor} colors={tintColor ? [tintColor] : undefined} />;
}
