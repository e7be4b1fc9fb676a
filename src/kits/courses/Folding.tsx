/*
 * Folds a body by animating the height of a clipping wrapper between 0 and the measured height of
 * its content. A press flips isOpen at once and sends the shared value towards 0 or 1; the head
 * receives both, so it can move along. Content is mounted when opening starts and unmounted when
 * closing has run to its end.
 */
import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import {
  Animated,
  scheduleOnRN,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from '@/platform/animation';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';

interface HeadProps {
  isOpen: boolean;
  open: SharedValue<number>; // 0 closed, 1 open
}

interface Props {
  title: string; // spoken
  renderHead(head: HeadProps): ReactNode;
  isInitiallyOpen?: boolean;
  duration?: number; // ms
  style?: StyleProp<ViewStyle>; // of the head
  bodyStyle?: StyleProp<ViewStyle>;
  children: ReactNode | ((isOpen: boolean, isFresh: boolean) => ReactNode); // fresh: it has just been opened
}

/** A head whose press folds what lies below it. Folded away, nothing of it is there to stumble over. */
export function Folding(props: Props) {
  const { title, renderHead, isInitiallyOpen = true, duration = 500, style, bodyStyle, children } = props;
  const [isOpen, setOpen] = useState(isInitiallyOpen);
  const [isDrawn, setDrawn] = useState(isInitiallyOpen);
  // Turns true at the first opening by press and stays so; a body that stands open from the start
  // is drawn with false until then.
  const [isFresh, setFresh] = useState(false);
  const [height, setHeight] = useState<number>();
  const open = useSharedValue(isInitiallyOpen ? 1 : 0);

  const toggle = () => {
    const next = !isOpen;
    setOpen(next);
    if (next) {
      setDrawn(true);
      setFresh(true);
    }
    open.set(
      withTiming(next ? 1 : 0, { duration }, isFinished => {
        // A press during closing cancels this animation, which then ends with isFinished false, so
        // the reopened body stays mounted. The callback runs on the UI thread and has to reach
        // React state through scheduleOnRN.
        if (isFinished && !next) scheduleOnRN(setDrawn, false);
      }),
    );
  };
  // Until its height is known, what is open from the start stands as it is.
  const isMeasured = height !== undefined || !isInitiallyOpen;
  // With a height of 200, an open of 0.25 gives 50. A body that starts closed has no height yet
  // and counts as 0 until its first layout.
  const body = useAnimatedStyle(() => (isMeasured ? { height: open.value * (height ?? 0) } : {}));
  return (
    <View>
      <AppTouchableOpacity
        accessibilityLabel={title}
        aria-expanded={isOpen}
        onPress={toggle}
        style={[styles.head, style]}
      >
        {renderHead({ isOpen, open })}
      </AppTouchableOpacity>
      <Animated.View style={[styles.body, body]}>
        {isDrawn ? (
          <View
            onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
            style={[bodyStyle, isMeasured && styles.measured]}
          >
            {typeof children === 'function' ? children(isOpen, isFresh) : children}
          </View>
        ) : null}
      </Animated.View>
    </View>
  );
}

/**
 * Once measured, the content leaves the flow, so onLayout reports its own height and not that of
 * the shrinking wrapper.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  body: { overflow: 'hidden' },
  measured: { position: 'absolute', top: 0, start: 0, end: 0 },
});
