import type { StyleProp, ViewStyle } from 'react-native';

import type { Unsubscribe } from '../types';

export interface Shake {
  onShake(listener: () => void): Unsubscribe;
  removeAll(): void;
}

// may read the same code many times
export type QrScannerProps = {
  onRead(code: { data: string }): void;
  style?: StyleProp<ViewStyle>;
};

// test builds only, else "refused" (5.123)
export interface Bundles {
  loadBundle(url: string, assetsUrl: string, onPercent: (percent: number) => void): Promise<void>;
  resetOriginal(): Promise<void>;
}
