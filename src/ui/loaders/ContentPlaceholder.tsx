/*
 * Draws grey bars in the shape of text, with a bright band sweeping over them while a loader
 * promise is pending. Both placeholders go through `Sweeping`, which hands the container the band,
 * the timing and a promise that merely waits. The delay is thus a plain clock, not tied to an
 * answer from the site.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { shadeColor } from '@/common/colors';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { Gradient as GradientView } from '@/platform/controls';

import { Placeholder, PlaceholderContainer } from './Placeholder';

/** The bright band that crosses the bars. */
export const Gradient = ({ base, style }: { base: string; style?: StyleProp<ViewStyle> }) => (
  <GradientView
    colors={[shadeColor(base, 0.05), shadeColor(base, 0.14), shadeColor(base, 0.05)]}
    start={{ x: 1, y: 0 }}
    end={{ x: 0, y: 0 }}
    style={[styles.band, style]}
  />
);

interface Props {
  global: GlobalStyles;
  base: string;
  style?: StyleProp<ViewStyle>;
  /**
   * 500 if left out.
   */
  resolveDelay?: number; // ms until the bars give way
  children?: ReactNode;
}

/** For what the site still has to answer: whoever shows the bars takes them away. */
export const longestWait = 60_000; // ms

/**
 * Gives back a function, so the clock starts when the container calls it and not while the props
 * are being put together.
 */
const wait = (time: number) => () => new Promise(resolve => setTimeout(resolve, time));

/** Shares of the width, row by row: looks like a paragraph. */
const rows: readonly (readonly number[])[] = [
  [0.35, 0.65],
  [0.22, 0.6, 0.18],
  [0.48, 0.52],
  [0.65, 0.35],
  [0.35],
];

/**
 * `style` goes to the container here, whereas `SmallContentPlaceholder` puts its own on the bar.
 */
const Sweeping = ({ base, resolveDelay = 500, style, children }: Omit<Props, 'global'>) => (
  <PlaceholderContainer
    animatedComponent={<Gradient base={base} />}
    duration={1000}
    delay={500}
    replace
    loader={wait(resolveDelay)}
    style={style}
  >
    {children}
  </PlaceholderContainer>
);

/**
 * Several bars share by flex what the gaps leave: in a row 306 wide, 0.35 and 0.65 get 105 and 195
 * beside the gap of 6. A lone bar takes its share as a percentage, here 35%.
 */
export const ContentPlaceholder = ({ global, base, style, resolveDelay }: Props) => (
  <Sweeping base={base} resolveDelay={resolveDelay} style={[styles.content, style]}>
    {rows.map((bars, row) => (
      <View key={row} style={[global.row, styles.row, row < rows.length - 1 && styles.apart]}>
        {bars.map((share, at) => (
          <View key={at} style={bars.length > 1 ? { flex: share } : { width: `${share * 100}%` }}>
            <Placeholder style={[global.placeDarkTin, styles.bar]} />
          </View>
        ))}
      </View>
    ))}
  </Sweeping>
);

/** For customers' code. */
export const SmallContentPlaceholder = ({ global, base, style, resolveDelay, children }: Props) => (
  <Sweeping base={base} resolveDelay={resolveDelay} style={styles.content}>
    <View style={global.row}>
      <Placeholder style={[global.placeDarkTin, styles.bar, style]}>{children}</Placeholder>
    </View>
  </Sweeping>
);

const styles = StyleSheet.create({
  band: { flex: 1, width: 120 },
  content: { marginBottom: 12 },
  row: { gap: 6 },
  apart: { marginBottom: 18 },
  bar: { height: 9, borderRadius: 4 },
});
