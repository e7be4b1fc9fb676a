import {
  type ReactNode,
  type Ref,
  useCallback,
  useEffect,
  useImperativeHandle,
  useMemo,
  useRef,
  useState,
} from 'react';
import { StyleSheet, View } from 'react-native';

import {
  Animated,
  scheduleOnRN,
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withTiming,
} from '@/platform/animation';
import { Gesture, GestureDetector } from '@/platform/gestures';
import { languages } from '@/platform/languages';
import type { Size } from '@/platform/types';

import { useLatest } from '../sharedHooks/useLatest';

/** Room for the two buttons behind a row. */
export const actionsWidth = ({ width }: Size): number => Math.min(width / 2.4, 160);

export interface SwipeableHandle {
  close(): void;
}

export interface SwipeableRowProps {
  ref?: Ref<SwipeableHandle>;
  actionsWidth: number;
  renderActions(progress: Readonly<SharedValue<number>>): ReactNode; // 0: closed, 1: open
  onWillOpen?(): void;
  onOpen?(): void;
  onClose?(): void;
  children?: ReactNode;
}

const friction = 2; // the row moves half as far as the finger
const threshold = 40; // points from which on a released row opens
const toss = 0.05; // s for which a thrown row would go on
const time = 200; // ms

/** A row that moves aside, to the left, for what can be done with it. */
export function SwipeableRow(props: SwipeableRowProps) {
  const { ref, actionsWidth, renderActions, children } = props;
  const latest = useLatest(props);
  const offset = useSharedValue(0); // 0 to minus the width
  const begun = useSharedValue(0);
  const isOpen = useRef(false);
  const [hasActions, setHasActions] = useState(false); // few rows are ever moved

  const settle = useCallback(
    (opens: boolean) => {
      const { onWillOpen, onOpen, onClose } = latest.current;
      if (opens && !isOpen.current) onWillOpen?.();
      const end = () => {
        if (!opens) setHasActions(false);
        if (opens === isOpen.current) return;
        isOpen.current = opens;
        (opens ? onOpen : onClose)?.();
      };
      offset.set(
        withTiming(opens ? -latest.current.actionsWidth : 0, { duration: time }, isDone => {
          if (isDone) scheduleOnRN(end);
        }),
      );
    },
    [latest, offset],
  );
  useImperativeHandle(ref, () => ({ close: () => settle(false) }), [settle]);
  useEffect(() => () => latest.current.onClose?.(), [latest]);

  const pan = useMemo(() => {
    const reveal = () => setHasActions(true);
    return (
      Gesture.Pan()
        .activeOffsetX([-10, 10])
        .failOffsetY([-10, 10])
        .onStart(() => {
          begun.set(offset.get());
          scheduleOnRN(reveal);
        })
        .onUpdate(({ translationX }) => {
          offset.set(Math.min(0, Math.max(-actionsWidth, begun.get() + translationX / friction)));
        })
        // oxlint-disable-next-line react/refs -- Runs when the finger leaves, never while drawing.
        .onEnd(({ translationX, velocityX }) => {
          const way = (translationX + toss * velocityX) / friction;
          scheduleOnRN(settle, begun.get() < 0 ? way < threshold : way < -threshold);
        })
    );
  }, [actionsWidth, begun, offset, settle]);

  const progress = useDerivedValue(() => -offset.get() / actionsWidth);
  const moving = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }));
  return (
    <View style={styles.box}>
      {hasActions ? (
        <View style={[styles.actions, { flexDirection: languages.isRTL() ? 'row' : 'row-reverse' }]}>
          <View style={{ width: actionsWidth }}>{renderActions(progress)}</View>
        </View>
      ) : null}
      <GestureDetector gesture={pan} touchAction="pan-y">
        <Animated.View style={moving}>{children}</Animated.View>
      </GestureDetector>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { overflow: 'hidden' },
  actions: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0 },
});
