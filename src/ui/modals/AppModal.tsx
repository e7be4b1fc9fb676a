import { type ReactNode, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { runOnJS, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/config/theme/dimensions';
import { backButton } from '@/platform/backButton';

import { Portal } from '../Portal';

interface ModalSettings {
  swipeDirection?: 'down' | null;
  onBackdropPress?(): void;
}

interface Props {
  children?: ReactNode;
  visible: boolean;
  onRequestClose(): void; // by a swipe or the back key; the owner closes
  onClose?(): void; // hidden
  disableSwipe?: boolean;
  modalProps?: ModalSettings;
}

const time = 250; // ms
const farSwipe = 120; // points

/** A window over the whole app. */
export function AppModal({ children, visible, onRequestClose, onClose, disableSwipe, modalProps }: Props) {
  const [isDrawn, setDrawn] = useState(visible);
  const shown = useSharedValue(0);
  const drag = useSharedValue(0);
  const request = useRef(onRequestClose);
  request.current = onRequestClose;
  const closed = useRef(onClose);
  closed.current = onClose;

  useEffect(() => {
    if (visible) {
      setDrawn(true);
      drag.value = 0;
      shown.value = withTiming(1, { duration: time });
      return backButton.subscribe(() => {
        request.current();
        return true;
      });
    }
    const hide = () => {
      setDrawn(false);
      closed.current?.();
    };
    if (isDrawn)
      shown.value = withTiming(0, { duration: time }, () => {
        runOnJS(hide)();
      });
    return undefined;
  }, [visible]); // oxlint-disable-line react/exhaustive-deps -- runs when the owner opens or closes, not when the drawing ends

  const ask = () => request.current();
  const maySwipe = !disableSwipe && modalProps?.swipeDirection !== null;
  const pan = Gesture.Pan()
    .enabled(maySwipe)
    .activeOffsetY(12)
    .onUpdate(event => {
      drag.value = Math.max(0, event.translationY);
    })
    .onEnd(event => {
      if (event.translationY > farSwipe) runOnJS(ask)();
      else drag.value = withTiming(0);
    });
  const fading = useAnimatedStyle(() => ({ opacity: shown.value }));
  const moving = useAnimatedStyle(() => ({
    opacity: shown.value,
    transform: [{ translateY: drag.value + (1 - shown.value) * 40 }],
  }));

  if (!isDrawn) return null;
  return (
    <Portal>
      <View role="dialog" aria-modal style={[StyleSheet.absoluteFill, styles.layer]}>
        <Animated.View
          style={[StyleSheet.absoluteFill, styles.backdrop, fading]}
          onTouchEnd={modalProps?.onBackdropPress}
        />
        <GestureDetector gesture={pan}>
          <Animated.View style={[styles.window, moving]}>{children}</Animated.View>
        </GestureDetector>
      </View>
    </Portal>
  );
}

const styles = StyleSheet.create({
  layer: { zIndex: 200 },
  backdrop: { backgroundColor: 'rgba(0,0,0,0.3)' },
  window: {
    width: DEVICE_WIDTH,
    height: DEVICE_HEIGHT,
    maxWidth: '100%',
    maxHeight: '100%',
    pointerEvents: 'box-none',
  },
});
