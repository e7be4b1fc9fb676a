import { StyleSheet } from 'react-native';

import { HEADERHEIGHT } from '@/config/theme/dimensions';
import { useWindowInsets } from '@/config/theme/windowInsets';
import { useWindowHeight } from '@/config/theme/windowSize';
import {
  Animated,
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
} from '@/platform/animation';
import { useKeyboard } from '@/ui/sharedHooks/useKeyboard';

export const textLine = 22; // points
const usualLines = 6;
const usualTextHeight = textLine * usualLines;
const largestShare = 0.5; // of the window
const buttons = 90; // points below the text and around it
const typingLine = 30; // who else writes, above the text
const tileMargin = 5; // above what is attached

/**
 * How high a text grows by itself before it scrolls, and how high it may be pulled up: its first line and what stands
 * above stay on the screen. By itself it leaves the page's header in reach; where a small phone's keyboard takes the
 * room for that, what is attached shows its upper part alone.
 */
export function useTextRoom(attachmentsHeight: number, replyHeaderHeight = 0) {
  const { keyboardShown, keyboardHeight } = useKeyboard();
  const { top } = useWindowInsets();
  const height = useWindowHeight();
  const room = height - top - (keyboardShown ? keyboardHeight : 0) - replyHeaderHeight - buttons;
  const belowHeader = room - HEADERHEIGHT;
  const lines = Math.floor((belowHeader - attachmentsHeight) / textLine);
  const usual = textLine * Math.max(1, Math.min(usualLines, lines));
  const highest = Math.min(height * largestShare, room - attachmentsHeight - typingLine);
  return {
    usual,
    highest: Math.max(usual, highest),
    attachments: Math.max(0, Math.min(attachmentsHeight + tileMargin, belowHeader - textLine)),
  };
}

const dark = 0.7;

/** The page steps back behind a text that fills the screen. */
export function TextShade({ textHeight }: { textHeight: SharedValue<number> }) {
  const largestTextHeight = useWindowHeight() * largestShare;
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
