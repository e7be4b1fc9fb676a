import type { ReactElement } from 'react';

export type PullToRefreshProps = {
  refreshing: boolean;
  onRefresh?(): void;
  enabled?: boolean;
  tintColor?: string;
  progressViewOffset?: number;
  children?: ReactElement;
};
