/*
 * Draws the curved connector from a reply up to its parent as a box with two borders and one
 * rounded corner. Its place is computed from heights measured by the parents, so it appears after
 * their layout.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { Animated, Easing, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animation';
import { useTheme } from '@/store/useTheme';

import { avatarSize, indentation, LINE_SIZE, threadLineHeight, type ThreadPlace } from './sizes';

/** Ties a reply to what it answers. It fades in whenever the thread is laid out anew. */
export function ThreadLine(place: ThreadPlace) {
  const { height, parentheight, parentItemsheight, depth } = place;
  const { colors } = useTheme();
  const opacity = useSharedValue(0);
  // Setting 0 first makes the line start invisible at its new place; the fade to 1 then takes 800
  // ms.
  useEffect(() => {
    opacity.set(0);
    opacity.set(withTiming(1, { duration: 800, easing: Easing.linear }));
  }, [height, parentheight, parentItemsheight, opacity]);
  const fading = useAnimatedStyle(() => ({ opacity: opacity.value }));

  // Until both heights are measured there is nothing to compute from.
  if (!height || !parentheight) return <View style={[styles.line, styles.empty]} />;
  const avatar = avatarSize(depth);
  // The lower edge meets the middle of the picture: with a height of 100 and a picture of 32,
  // `bottom` is 84, which is 16 below the top.
  return (
    <Animated.View
      style={[
        styles.line,
        styles.drawn,
        {
          start: -indentation - avatar / 5,
          bottom: height - avatar / 2,
          height: threadLineHeight(place),
          borderColor: colors.contentLoaderColor ?? colors.borderColor,
        },
        fading,
      ]}
    />
  );
}

const styles = StyleSheet.create({
  line: { position: 'absolute', width: indentation, pointerEvents: 'none' },
  empty: { start: 0 },
  drawn: {
    marginEnd: LINE_SIZE,
    borderStartWidth: LINE_SIZE,
    borderBottomWidth: LINE_SIZE,
    borderBottomStartRadius: indentation / 2,
  },
});
