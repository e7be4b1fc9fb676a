import { type ReactNode, useCallback, useEffect, useRef } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import { Animated, scheduleOnRN, useAnimatedReaction, useAnimatedStyle } from '@/platform/animation';
import { useTheme } from '@/store/useTheme';

import { AppTouchableOpacity } from '../buttons/AppTouchableOpacity';
import { useDropzone } from './Dropzone';

interface Props {
  index: number; // place in the list
  title?: ReactNode;
  label?: string; // the title for screen readers
  answer?: ReactNode; // what lies here
  answerHash: string; // changes whenever anything in the list finds another place
  activeColor: string; // of the border while an item hovers above
  inActiveColor: string;
  style?: StyleProp<ViewStyle>;
}

/** Takes an item that is dropped on it, or picked before by a press. */
export function DropArea(props: Props) {
  const { index, title, label, answer, answerHash, activeColor, inActiveColor, style } = props;
  const { containerRef, setZone, activeDragAreaIndex, yOffset, picked, drop } = useDropzone('DropArea');
  const { global } = useTheme();
  const slot = useRef<View>(null);

  const measure = useCallback(
    () =>
      requestAnimationFrame(() => {
        // Both in one go: the card that holds them may still be sliding in.
        let corner: [left: number, top: number] | undefined;
        containerRef.current?.measureInWindow((left, top) => {
          corner = [left, top];
        });
        slot.current?.measureInWindow((x, y, width, height) => {
          if (!corner) return;
          const x1 = x - corner[0];
          const y1 = y - corner[1] + yOffset.get();
          setZone(index, { x1, y1, x2: x1 + width, y2: y1 + height });
        });
      }),
    [containerRef, setZone, yOffset, index],
  );
  // An answer above changes its row's height and moves this one, which doesn't see it by itself. A list that grows can
  // slide without telling how far: while an item is picked up, what counts is where the areas lie by then.
  const isPicking = picked !== null;
  useAnimatedReaction(
    () => yOffset.get(),
    () => {
      if (isPicking) scheduleOnRN(measure);
    },
  );
  useEffect(() => {
    const frame = measure();
    return () => cancelAnimationFrame(frame);
  }, [measure, answerHash, isPicking]);

  const borderStyle = useAnimatedStyle(() => ({
    borderColor: activeDragAreaIndex.get() === index ? activeColor : inActiveColor,
  }));
  const box = (
    <Animated.View style={[styles.slot, answer ? styles.filled : styles.empty, borderStyle]}>
      {answer ?? <Text style={global.textAlt}>{t('quiz:draganswer')}</Text>}
    </Animated.View>
  );
  return (
    <View style={style}>
      {title}
      <View ref={slot} onLayout={measure}>
        {picked ? (
          <AppTouchableOpacity
            aria-label={[t('quiz:dropHere'), label].filter(Boolean).join(', ')}
            onPress={() => drop(picked, index)}
          >
            {box}
          </AppTouchableOpacity>
        ) : (
          box
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  slot: { minHeight: 56, borderRadius: 10, padding: 8, alignItems: 'center', justifyContent: 'center' },
  empty: { borderWidth: 2, borderStyle: 'dashed' },
  filled: { borderWidth: 1, borderStyle: 'solid' },
});
