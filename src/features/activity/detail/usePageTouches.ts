import { useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

import { device } from '@/platform/device';

const fling = device.os === 'ios' ? 4 : 10; // from this speed on

/** A tap on the page or a fling puts the keyboard away. */
export function usePageTouches(hideKeyboard: () => void) {
  const isSpared = useRef(false); // the touch scrolls, or it asked for the text itself
  const endTouch = () =>
    requestAnimationFrame(() => {
      isSpared.current = false;
    });
  return {
    spareKeyboard() {
      isSpared.current = true;
      endTouch();
    },
    onTouchEnd() {
      if (!isSpared.current) hideKeyboard();
    },
    onScrollBeginDrag() {
      isSpared.current = true;
    },
    onScrollEndDrag({ nativeEvent: { velocity } }: NativeSyntheticEvent<NativeScrollEvent>) {
      endTouch();
      if (Math.abs(velocity?.y ?? 0) > fling) requestAnimationFrame(hideKeyboard);
    },
  };
}

export type PageTouches = ReturnType<typeof usePageTouches>;
