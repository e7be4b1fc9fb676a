/*
 * Shows its title for a while whenever the parent calls `present()` through the ref, and draws
 * nothing otherwise. The call makes the text visible and starts a timer that hides it again; both
 * changes are animated. Pending timers are kept in a ref, so that they can be stopped when the
 * component goes.
 */
import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import {
  AccessibilityInfo,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { BARHEIGHT } from '@/config/theme/dimensions';
import { toastColors } from '@/config/theme/fixedColors';
import { device } from '@/platform/device';
import { motion } from '@/platform/motion';

export interface ToastHandle {
  present(): void;
}

interface Props {
  ref?: Ref<ToastHandle>;
  title: string;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  duration?: number; // ms
}

/** The next change of the layout moves softly. */
export const defaultLayoutAnimation = () => motion.animateNextLayout();

/** A short message over a screen. */
export function Toast({ ref, title, style, textStyle, duration = 3000 }: Props) {
  const [isVisible, setVisible] = useState(false);
  // A set, because `present()` may be called again while an earlier timer is still running.
  const timers = useRef(new Set<ReturnType<typeof setTimeout>>());
  useImperativeHandle(
    ref,
    () => ({
      present() {
        // Comes before the state change, since it applies to the next layout only.
        defaultLayoutAnimation();
        setVisible(true);
        const timer = setTimeout(() => {
          // Once fired, a timer leaves the set, which thus holds only pending ones.
          timers.current.delete(timer);
          defaultLayoutAnimation();
          setVisible(false);
        }, duration);
        timers.current.add(timer);
      },
    }),
    [duration],
  );
  // A title that changes while the toast is visible is announced again.
  useEffect(() => {
    // Android and browsers read out what comes into a view by themselves.
    if (isVisible && device.os === 'ios') AccessibilityInfo.announceForAccessibility(title);
  }, [isVisible, title]);
  useEffect(() => {
    // The set is the same object throughout, so timers added after mounting are stopped as well.
    const all = timers.current;
    return () => all.forEach(clearTimeout);
  }, []);
  if (!isVisible) return null;
  return (
    <View role="status" aria-live="polite" style={[styles.box, style]}>
      <Text style={[styles.text, textStyle]}>{title}</Text>
    </View>
  );
}

/**
 * These are defaults: the `style` and `textStyle` props come after them and win, for example with
 * another `top`.
 */
const styles = StyleSheet.create({
  box: {
    position: 'absolute',
    top: BARHEIGHT + 20,
    alignSelf: 'center',
    zIndex: 300,
    maxWidth: '90%',
    padding: 10,
    borderRadius: 8,
    backgroundColor: toastColors.plain.backgroundColor,
    pointerEvents: 'none',
  },
  text: { color: toastColors.plain.color, textAlign: 'center' },
});
