import { StyleSheet } from 'react-native';

import { DEVICE_HEIGHT } from '@/config/theme/dimensions';
import { useWindowInsets } from '@/config/theme/windowInsets';
import {
  Animated,
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
} from '@/platform/animation';
import { useKeyboard } from '@/ui/sharedHooks/useKeyboard';

export const textLine = 22; // points
const usualTextHeight = textLine * 6;
const smallestTextHeight = textLine * 2; // on small phones, with photos and the keyboard below the text
const largestTextHeight = DEVICE_HEIGHT / 2;
const buttons = 120; // below the text and around it

/**
 * How high a text grows by itself before it scrolls, and how high it may be pulled up: its first line and what stands
 * above stay on the screen.
 */
export function useTextRoom(attachmentsHeight: number, headerHeight = 0) {
  const { keyboardShown, keyboardHeight } = useKeyboard();
  const { top } = useWindowInsets();
  const taken = top + (keyboardShown ? keyboardHeight : 0) + attachmentsHeight + headerHeight + buttons;
  const room = DEVICE_HEIGHT - taken;
  const usual = Math.max(smallestTextHeight, Math.min(usualTextHeight, room));
  return { usual, highest: Math.max(usual, Math.min(largestTextHeight, room)) };
}

const dark = 0.7;

/** The page steps back behind a text that fills the screen. */
export function TextShade({ textHeight }: { textHeight: SharedValue<number> }) {
  const shade = useAnimatedStyle(() => ({
    opacity: interpolate(
      textHeight.get(),
      [usualTextHeight, largestTextHeight],
      [0, dark],
      Extrapolation.CLAMP,
    ),
  }));
  return <Animated.View style={[styles.shade, shade]} />;
}

const styles = StyleSheet.create({
  shade: { ...StyleSheet.absoluteFill, backgroundColor: 'black', pointerEvents: 'none' },
});
