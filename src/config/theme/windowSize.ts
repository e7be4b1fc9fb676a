import { useSyncExternalStore } from 'react';
import { PixelRatio } from 'react-native';

import { device } from '@/platform/device';
import { createEmitter } from '@/platform/emitter';
import type { Size } from '@/platform/types';

/** In points. It changes while the app runs: phones fold, tablets turn, browsers are resized. */
let now = device.currentWindow();
const changes = createEmitter();
device.onWindowChange(({ window }) => {
  now = window;
  changes.emit();
});

/** The window as it is now, for what is worked out on a press. What is drawn asks `useWindow`. */
export const windowSize = (): Size => now;

/** Something measured on the window. A component draws anew only when just that changes. */
export const useWindow = <T extends number | boolean>(measure: (window: Size) => T): T =>
  useSyncExternalStore(changes.add, () => measure(now));

const widthOf = ({ width }: Size) => width;
const heightOf = ({ height }: Size) => height;
export const useWindowWidth = (): number => useWindow(widthOf);
export const useWindowHeight = (): number => useWindow(heightOf);

/** How much larger than usual the member reads. Phones tell of it together with the window. */
export const useTextScale = (): number => useSyncExternalStore(changes.add, () => PixelRatio.getFontScale());

/** By the room there is, not by the device: an unfolded phone has a tablet's, a narrow half of an iPad a phone's. */
export const isTabletOrIPad = ({ width, height }: Size = now): boolean => Math.min(width, height) >= 600;

/** What there is to read keeps to the column that posts have. */
export const readingWidth = (window: Size = now): number =>
  isTabletOrIPad(window) ? window.width / 1.4 : window.width;

/** The style for the content of a page that is read. */
export function useReadingColumn() {
  const maxWidth = useWindow(readingWidth);
  return useWindow(isTabletOrIPad) ? ({ width: '100%', maxWidth, alignSelf: 'center' } as const) : undefined;
}
