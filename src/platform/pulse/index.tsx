import { useEffect } from 'react';
import { Animated, Easing } from 'react-native';
import { useReducedMotion } from 'react-native-reanimated';

import type { PulsingProps } from './types';

type Look = Pick<PulsingProps, 'from' | 'to' | 'duration'>;

function createPulse({ from, to, duration }: Look) {
  const time = new Animated.Value(0);
  const easing = Easing.inOut(Easing.quad);
  const loop = Animated.loop(Animated.timing(time, { toValue: 1, duration, easing, useNativeDriver: true }));
  let followers = 0;
  return {
    backgroundColor: time.interpolate({ inputRange: [0, 0.625, 1], outputRange: [from, to, from] }),
    follow() {
      if (++followers === 1) {
        time.setValue(0); // each turn begins where the first did
        loop.start();
      }
      return () => {
        if (--followers === 0) loop.stop();
      };
    },
  };
}

const pulses = new Map<string, ReturnType<typeof createPulse>>();

/** One for all views of a look: dozens of them, each with its own, would take longer to draw than what they stand for. */
function pulseOf(look: Look) {
  const key = `${look.from} ${look.to} ${look.duration}`;
  const pulse = pulses.get(key) ?? createPulse(look);
  pulses.set(key, pulse);
  return pulse;
}

/** A view that goes from one colour to another and back, for ever. */
export function PulsingView({ from, to, duration, isPulsing, style, children }: PulsingProps) {
  const isMoving = !useReducedMotion() && isPulsing;
  const { backgroundColor, follow } = pulseOf({ from, to, duration });
  useEffect(() => (isMoving ? follow() : undefined), [isMoving, follow]);
  return (
    <Animated.View style={[{ backgroundColor: isMoving ? backgroundColor : from }, style]}>
      {children}
    </Animated.View>
  );
}
