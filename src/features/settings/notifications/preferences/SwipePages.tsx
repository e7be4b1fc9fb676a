/*
 * Keeps all pages mounted, hides those that aren't current, and turns a sideways pan into a
 * request for the neighbouring page. The owner holds the page number: nothing moves until `page`
 * changes.
 */
import { type ReactNode, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { scheduleOnRN } from '@/platform/animation';
import { Gesture, GestureDetector } from '@/platform/gestures';
import { languages } from '@/platform/languages';
import { useLatest } from '@/ui/sharedHooks/useLatest';

interface Props {
  page: number;
  onPageSelected(page: number): void;
  pages: readonly ReactNode[]; // what is null isn't there yet
}

const farSwipe = 80; // points

/** Pages side by side, of which one shows; the others keep what was typed into them. */
export function SwipePages({ page, onPageSelected, pages }: Props) {
  // Read through a ref, so the gesture needn't be rebuilt when the page changes.
  const latest = useLatest({ page, onPageSelected, count: pages.length });
  const swipe = useMemo(() => {
    const turn = (way: number) => {
      const { page: from, count, onPageSelected: select } = latest.current;
      // A pan of -100 gives `way` 1: from page 1 to 2, or to 0 when languages run right to left.
      // Targets outside the pages are dropped.
      const to = from + (languages.isRTL() ? -way : way);
      if (to >= 0 && to < count) select(to);
    };
    // Moving 15 points up or down first fails the pan, which leaves vertical scrolling to the
    // content.
    return Gesture.Pan()
      .activeOffsetX([-20, 20])
      .failOffsetY([-15, 15])
      .onEnd(({ translationX }) => {
        if (Math.abs(translationX) > farSwipe) scheduleOnRN(turn, translationX < 0 ? 1 : -1);
      });
  }, [latest]);
  return (
    <GestureDetector gesture={swipe} touchAction="pan-y">
      <View style={styles.fill}>
        {pages.map((content, at) => (
          <View key={at} style={at === page ? styles.fill : styles.hidden}>
            {content}
          </View>
        ))}
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, hidden: { display: 'none' } });
