/*
 * Shows a row of tabs with a mark behind the chosen one. A press only reports an index; the mark
 * moves once the caller passes it back as selectedIndex. From that index and the measured width
 * comes a resting place, and an effect animates a shared offset towards it, which the mark's style
 * reads.
 */
import { useEffect, useState } from 'react';
import { Pressable, type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';

import { barTextScale, GUTTER } from '@/config/theme/dimensions';
import { windowSize } from '@/config/theme/windowSize';
import { Animated, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animation';
import { languages } from '@/platform/languages';

import { touchMargins } from '../buttons/touchMargins';

interface Props {
  /**
   * At least one is needed, as the width is divided by their number.
   */
  values: readonly string[];
  selectedIndex: number; // the caller keeps it
  onChange(event: { nativeEvent: { selectedSegmentIndex: number } }): void;
  fontStyle?: StyleProp<TextStyle>;
  activeFontStyle?: StyleProp<TextStyle>;
  itemBgColor?: string;
  backgroundColor?: string;
  /**
   * Added to the track and to the segments alike: with 6 they are at least 34 and 30 high, and the
   * difference stays the two margins.
   */
  fontSizeAdjustment?: number; // points that large texts need more
}

/**
 * The track's padding, the mark's insets and the segment width all rely on it; with different
 * values the mark would drift off its segment.
 */
const margin = 2; // of the track

/** Segments of equal width; the mark slides to the chosen one. */
export function SegmentedControl(props: Props) {
  const { values, selectedIndex, onChange, fontStyle, activeFontStyle, fontSizeAdjustment = 0 } = props;
  // A guess for the first render, as wide as the window between its gutters, until onLayout brings
  // the real width.
  const [width, setWidth] = useState(() => windowSize().width - 2 * GUTTER);
  const segmentWidth = (width - 2 * margin) / values.length;
  const offset = useSharedValue(0);
  // With a width of 304 and three values a segment is (304 - 4) / 3 = 100 wide, so index 2 rests
  // at 200. Right to left the mark starts at the right edge and has to move by -200.
  const rest = selectedIndex * segmentWidth * (languages.isRTL() ? -1 : 1);
  // Also runs when the width changes, since rest depends on it. The offset begins at 0, so a
  // control that opens on a later segment slides there from the first.
  useEffect(() => {
    offset.set(withTiming(rest, { duration: 250 }));
  }, [offset, rest]);
  const sliding = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }));
  return (
    <View
      role="tablist"
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[styles.track, { minHeight: 28 + fontSizeAdjustment, backgroundColor: props.backgroundColor }]}
    >
      <Animated.View
        style={[styles.mark, { width: segmentWidth, backgroundColor: props.itemBgColor }, sliding]}
      />
      {values.map((value, index) => (
        <Pressable
          key={index}
          role="tab"
          aria-selected={index === selectedIndex}
          hitSlop={touchMargins(segmentWidth, 24)}
          onPress={() => onChange({ nativeEvent: { selectedSegmentIndex: index } })}
          style={[styles.segment, { minHeight: 24 + fontSizeAdjustment }]}
        >
          <Text
            numberOfLines={2}
            maxFontSizeMultiplier={barTextScale}
            style={[styles.text, fontStyle, index === selectedIndex && activeFontStyle]}
          >
            {value}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}

/**
 * The mark is absolute and takes no share of the row. It is drawn before the segments, so their
 * texts lie over it.
 */
const styles = StyleSheet.create({
  track: { flexDirection: 'row', borderRadius: 7, padding: margin },
  mark: {
    position: 'absolute',
    top: margin,
    bottom: margin,
    start: margin,
    borderRadius: 6,
    shadowColor: '#000',
    shadowOpacity: 0.18,
    shadowRadius: 1.5,
    shadowOffset: { width: 1, height: 1 },
  },
  segment: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  text: { textAlign: 'center', paddingHorizontal: 4 },
});
