import { useRef } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';

import { notePress } from './presses';
import type { PressGuardProps } from './types';

const quick = 350; // ms between two presses that are meant as one
const near = 30; // points between them

/** The second of two quick presses doesn't reach what the first has opened. */
export function PressGuard({ depth, children }: PressGuardProps) {
  const last = useRef({ x: 0, y: 0, time: -quick, depth: 0 });
  const isRefused = ({ nativeEvent }: GestureResponderEvent) => {
    notePress();
    const { pageX: x, pageY: y, timestamp: time } = nativeEvent;
    const before = last.current;
    const now = { x, y, time, depth: depth() };
    last.current = now;
    const isRepeated = time - before.time < quick && Math.hypot(x - before.x, y - before.y) < near;
    return isRepeated && now.depth > before.depth;
  };
  return (
    <View style={styles.all} onStartShouldSetResponderCapture={isRefused}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ all: { flex: 1 } });
