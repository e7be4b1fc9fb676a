import type { StyleProp, ViewStyle } from 'react-native';

import type { Unsubscribe } from '../types';

export interface Shake {
  onShake(listener: () => void): Unsubscribe;
  removeAll(): void;
}

/** May read the same code many times. */
export type QrScannerProps = {
  onRead(code: { data: string }): void;
  style?: StyleProp<ViewStyle>;
};

/** Other script bundles: in test builds only, else "refused". */
export interface Bundles {
  loadBundle(url: string, assetsUrl: string, onPercent: (percent: number) => void): Promise<void>;
  resetOriginal(): Promise<void>;
}
