import { useCallback, useEffect, useMemo, useRef } from 'react';
import type { LayoutChangeEvent } from 'react-native';

import { windowSize } from '@/config/theme/windowSize';
import { Easing, scheduleOnRN, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animation';
import { Gesture, type PanGesture } from '@/platform/gestures';

import { useLatest } from '../sharedHooks/useLatest';
import type { SheetEvents, SheetHandle } from './BottomSheet';

interface Options extends SheetEvents {
  threshold?: number; // points after which a swipe closes
}

const openingTime = 300; // ms
const closingTime = 350; // ms
const fastSwipe = 800; // points a second

/** Slides the sheet in when it is drawn, and out again, and lets a finger take it along. */
export function useSheetMotion({ threshold = 120, ...events }: Options) {
  const phase = useRef<'open' | 'closing' | 'gone'>('open');
  const tell = useLatest<SheetEvents>(events);
  const height = useSharedValue(windowSize().height);
  const offset = useSharedValue(windowSize().height); // how far the sheet lies below its place
  const isLeaving = useSharedValue(false); // a finger no longer holds it

  const slideIn = useCallback(() => {
    const finish = () => {
      if (phase.current === 'open') tell.current.onOpened?.();
    };
    offset.set(
      withTiming(0, { duration: openingTime, easing: Easing.out(Easing.cubic) }, isDone => {
        if (isDone) scheduleOnRN(finish);
      }),
    );
  }, [offset, tell]);

  const open = useCallback(() => {
    phase.current = 'open';
    isLeaving.set(false);
    tell.current.onOpen?.();
    slideIn();
  }, [slideIn, tell, isLeaving]);
  useEffect(() => {
    open();
    return () => {
      phase.current = 'gone'; // thrown away while it closes, a sheet tells nobody of its end
    };
  }, [open]);

  const close = useCallback(() => {
    if (phase.current !== 'open') return;
    phase.current = 'closing';
    isLeaving.set(true);
    tell.current.onClose?.();
    const finish = () => {
      if (phase.current === 'closing') tell.current.onClosed?.();
    };
    offset.set(
      withTiming(height.get(), { duration: closingTime, easing: Easing.inOut(Easing.cubic) }, isDone => {
        if (isDone) scheduleOnRN(finish);
      }),
    );
  }, [offset, height, tell, isLeaving]);

  const measure = useCallback(
    ({ nativeEvent }: LayoutChangeEvent) => {
      const { height: measured } = nativeEvent.layout;
      height.set(measured);
      // A low sheet has less way to go than it began with.
      if (offset.get() <= measured || phase.current !== 'open') return;
      offset.set(measured);
      slideIn();
    },
    [offset, height, slideIn],
  );

  /** Each place from which the sheet can be dragged needs a gesture of its own. */
  const createDrag = useCallback(
    (): PanGesture =>
      Gesture.Pan()
        .activeOffsetY(8)
        .failOffsetY(-6)
        .failOffsetX([-16, 16])
        .onUpdate(({ translationY }) => {
          if (!isLeaving.get()) offset.set(Math.max(0, translationY));
        })
        .onEnd(({ translationY, velocityY }, isDone) => {
          if (isLeaving.get()) return;
          const isFar = translationY > Math.min(threshold, height.get() / 2);
          if (isDone && (isFar || velocityY > fastSwipe)) scheduleOnRN(close);
          else offset.set(withTiming(0, { duration: 200 }));
        }),
    [offset, height, threshold, close, isLeaving],
  );

  const sheetStyle = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }));
  const overlayStyle = useAnimatedStyle(() => ({ opacity: 1 - Math.min(1, offset.get() / height.get()) }));
  const handle = useMemo<SheetHandle>(
    () => ({
      open() {
        if (phase.current === 'closing') open();
      },
      close,
    }),
    [open, close],
  );
  return { handle, measure, createDrag, sheetStyle, overlayStyle };
}
