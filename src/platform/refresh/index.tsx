import { Platform, RefreshControl } from 'react-native';

import type { PullToRefreshProps } from './types';

export function PullToRefresh({ tintColor, label: _label, ...props }: PullToRefreshProps) {
  // Only Androids can forbid the pull: on iPhones there is nothing to pull then.
  if (Platform.OS === 'ios' && props.enabled === false && !props.refreshing) return null;
  return <RefreshControl {...props} tintColor={tintColor} colors={tintColor ? [tintColor] : undefined} />;
}
