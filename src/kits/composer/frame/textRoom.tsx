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
export const usualTextHeight = textLine * 6; // at most, then the text scrolls until the member pulls it up
const largestTextHeight = DEVICE_HEIGHT / 2;
const buttons = 120; // below the text and around it

/** How high a text may be pulled up so that its first line and the button that closes it stay on the screen. */
export function useTextRoom(attachmentsHeight: number, headerHeight = 0): number {
  const { keyboardShown, keyboardHeight } = useKeyboard();
  const { top } = useWindowInsets();
  const taken = top + (keyboardShown ? keyboardHeight : 0) + attachmentsHeight + headerHeight + buttons;
  return Math.max(usualTextHeight, Math.min(largestTextHeight, DEVICE_HEIGHT - taken));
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
