import { Animated, useAnimatedStyle } from '@/platform/animation';
import { useKeyboardMotion } from '@/platform/keyboard';

/** Leaves room above the keyboard: the editors are pages, whose caret the phone doesn't follow. */
export function KeyboardRoom({ covered }: { covered: number /* points, by the bar below */ }) {
  const { height, phase } = useKeyboardMotion();
  const room = useAnimatedStyle(() => ({
    height: ['opening', 'open'].includes(phase.value) ? Math.max(0, height.value - covered) : 0,
  }));
  return <Animated.View style={room} />;
}
