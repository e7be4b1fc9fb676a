/*
 * Shows content in a window over the app that fades and rises into place. A swipe down, the back
 * key or the accessibility escape only calls `onRequestClose`; the owner closes by turning
 * `visible` false. `AppModal` keeps the window mounted until the fade out has ended, then removes
 * it and calls `onClose`. Two shared values drive the movement: `shown` runs from 0 to 1, `drag`
 * holds the points swiped.
 */
import { type ReactNode, useEffect, useMemo, useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { Animated, scheduleOnRN, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animation';
import { Gesture, GestureDetector } from '@/platform/gestures';

import { onDismissal } from '../onDismissal';
import { Portal } from '../Portal';
import { useLatest } from '../sharedHooks/useLatest';
import { useFocusInside } from '../sheets/useFocusInside';

interface ModalSettings {
  swipeDirection?: 'down' | null; // null: no swipe closes
  onBackdropPress?(): void; // for windows that leave a part of the app uncovered
}

interface Props {
  children?: ReactNode;
  visible: boolean;
  title?: string; // spoken; in the browser a heading in the window does as well
  onRequestClose(): void; // by a swipe or the back key; the owner closes
  onClose?(): void; // hidden
  disableSwipe?: boolean;
  modalProps?: ModalSettings;
}

const time = 250; // ms
const farSwipe = 120; // points
const rise = 40; // points

function ModalWindow(props: Props & { onHidden(): void }) {
  const { children, visible, disableSwipe, modalProps } = props;
  const shown = useSharedValue(0);
  const drag = useSharedValue(0);
  // The effect and the gesture read callbacks through this, so a new function from the owner
  // neither restarts the fade nor rebuilds the gesture.
  const latest = useLatest(props);
  const dialog = useRef<View>(null);
  useFocusInside(dialog, props.title);

  useEffect(() => {
    if (visible) {
      // A window opened again during its fade out may still stand where a swipe left it.
      drag.set(0);
      shown.set(withTiming(1, { duration: time }));
      // The returned function is the effect's cleanup, so it runs as soon as `visible` turns
      // false, before the fade out begins.
      return onDismissal(() => latest.current.onRequestClose());
    }
    const hide = () => latest.current.onHidden();
    shown.set(
      withTiming(0, { duration: time }, isDone => {
        // A fade cut short by opening again ends with false and must not remove the window. `hide`
        // sets React state, so it is handed over to the React Native side.
        if (isDone) scheduleOnRN(hide);
      }),
    );
    return undefined;
  }, [visible, shown, drag, latest]);

  // Only an explicit null switches the swipe off; without `modalProps` or a direction it stays on.
  const maySwipe = !disableSwipe && modalProps?.swipeDirection !== null;
  const pan = useMemo(() => {
    const ask = () => latest.current.onRequestClose();
    return Gesture.Pan()
      .enabled(maySwipe)
      .activeOffsetY(12)
      .failOffsetY(-12)
      .failOffsetX([-20, 20])
      .onUpdate(({ translationY }) => {
        // Upward movement counts as 0, so the window never rises above its place.
        drag.set(Math.max(0, translationY));
      })
      .onEnd(({ translationY }) => {
        // A swipe of 121 points asks the owner and leaves the window where it is, to fade from
        // there; one of 80 lets it slide back.
        if (translationY > farSwipe) scheduleOnRN(ask);
        else drag.set(withTiming(0));
      });
  }, [maySwipe, drag, latest]);

  const fading = useAnimatedStyle(() => ({ opacity: shown.get() }));
  // Drag and rise add up: with `shown` at 0.5 and a drag of 30 the window stands 30 + 20 = 50
  // points low, at half opacity.
  const moving = useAnimatedStyle(() => ({
    opacity: shown.get(),
    transform: [{ translateY: drag.get() + (1 - shown.get()) * rise }],
  }));
  return (
    <View
      ref={dialog}
      role="dialog"
      aria-modal
      aria-label={props.title}
      onAccessibilityEscape={props.onRequestClose}
      tabIndex={-1}
      style={[StyleSheet.absoluteFill, styles.layer]}
    >
      <Animated.View style={[StyleSheet.absoluteFill, styles.backdrop, fading]}>
        <Pressable
          aria-label={t('common:close')}
          tabIndex={-1}
          disabled={!modalProps?.onBackdropPress}
          onPress={modalProps?.onBackdropPress}
          style={StyleSheet.absoluteFill}
        />
      </Animated.View>
      <GestureDetector gesture={pan}>
        <Animated.View style={[styles.window, moving]}>{children}</Animated.View>
      </GestureDetector>
    </View>
  );
}

/** A window over the whole app. Its content exists only while it shows. */
export function AppModal(props: Props) {
  const { visible, onClose } = props;
  const [isDrawn, setDrawn] = useState(visible);
  // Setting state while rendering makes React render again at once, so the window exists as soon
  // as `visible` turns true. The condition is then false, which ends the loop. The way back goes
  // through `takeAway` alone.
  if (visible && !isDrawn) setDrawn(true);
  if (!isDrawn) return null;
  const takeAway = () => {
    setDrawn(false);
    onClose?.();
  };
  return (
    <Portal>
      <ModalWindow {...props} onHidden={takeAway} />
    </Portal>
  );
}

const styles = StyleSheet.create({
  layer: { zIndex: 200, outlineStyle: 'solid', outlineWidth: 0 },
  backdrop: { backgroundColor: 'rgba(0,0,0,0.3)' },
  window: { flex: 1, pointerEvents: 'box-none' },
});
