/*
 * Shows the phone's camera, set to QR codes alone, and hands their text to onRead.
 */
import { CameraView } from 'expo-camera';

import type { QrScannerProps } from './types';

export function QrScanner({ onRead, style }: QrScannerProps) {
  return (
    <CameraView
      style={style}
      barcodeScannerSettings={{ barcodeTypes: ['qr'] }}
      onBarcodeScanned={({ data }) => onRead({ data })}
    />
  );
}
