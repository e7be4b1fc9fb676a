import type { StyleProp, ViewStyle } from 'react-native';

/** May read the same code many times. */
export type QrScannerProps = {
  onRead(code: { data: string }): void;
  style?: StyleProp<ViewStyle>;
};
