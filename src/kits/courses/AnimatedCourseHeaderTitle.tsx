/*
 * Draws the heading of a course page from what its parent passes in: the title, with optional
 * nodes before it, below it and to its right. It keeps no state. Its one message back is the
 * height of the inner row, reported through setHeaderHeight whenever that row is laid out anew.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { Animated } from '@/platform/animation';

interface Props {
  title: string;
  subtitle?: ReactNode;
  beforeTitle?: ReactNode;
  headerRight?: ReactNode;
  showTopBorder?: boolean;
  /**
   * Both paddings become 14 when left out, but an explicit 0 is kept.
   */
  paddingTop?: number;
  paddingBottom?: number;
  /**
   * The height includes both paddings, but not the hairline, which belongs to the outer view.
   */
  setHeaderHeight?(height: number): void;
  global: GlobalStyles;
  colors: ThemeColors;
}

/** What a lesson, topic or quiz is called, under the bar of its screen. */
export function AnimatedCourseHeaderTitle(props: Props) {
  const { global, colors, paddingTop = 14, paddingBottom = 14 } = props;
  return (
    <Animated.View
      style={[
        styles.block,
        { backgroundColor: colors.bodyFrontBg, borderColor: colors.borderColor },
        props.showTopBorder && styles.lined,
      ]}
    >
      <View
        style={[styles.row, { paddingTop, paddingBottom }]}
        onLayout={({ nativeEvent }) => props.setHeaderHeight?.(nativeEvent.layout.height)}
      >
        <View style={styles.texts}>
          {props.beforeTitle}
          <Animated.Text
            role="heading"
            style={[global.courseHeaderTitle, styles.title, { color: colors.headingsColor }]}
          >
            {props.title}
          </Animated.Text>
          {props.subtitle}
        </View>
        {props.headerRight}
      </View>
    </Animated.View>
  );
}

/**
 * The texts may shrink, so a long title wraps instead of pushing headerRight off the row.
 */
const styles = StyleSheet.create({
  block: { width: '100%', boxShadow: '0 1px 1px rgba(0, 0, 0, 0.05)' },
  lined: { borderBottomWidth: StyleSheet.hairlineWidth },
  row: { flexDirection: 'row', alignItems: 'flex-start', justifyContent: 'space-between' },
  texts: { flexShrink: 1, marginHorizontal: 20 },
  title: { marginBottom: 5 },
});
