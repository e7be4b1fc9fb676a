/*
 * Draws either plain room or a dividing line, and hides both from screen readers. A spacer is
 * sized by the height in the block's data, a separator by its layout, and a gradient takes the
 * place of both dots and plain colour.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native';

import { fromPhp } from '@/common/records';

import { BlockGround } from './BlockGround';
import { convertUnitLengthToNativeLength } from './blockLengths';
import { dataOf } from './data/dataOf';
import type { BlockComponentProps } from './types';

/** Room between blocks, with or without a line in it. */
export function SpacerSeparatorBlock({ block, wrapStyle, colors }: BlockComponentProps) {
  const style = fromPhp(block.style);
  const { gradient, layout, align } = style;
  // Colours the line or the dots; a spacer never uses it.
  const color = style.backgroundColor ?? colors.borderColor;
  const isSpacer = block.type === 'core/spacer';
  // A gradient wins over dots: such a separator becomes a short bar filled with the gradient.
  const hasDots = !isSpacer && layout === 'dots' && !gradient;
  const { height } = dataOf(block);
  // "40px" gives a spacer 40 points, and a missing height gives 0. Among separators every layout
  // but "wide" is short, dots included, which spread over that 30% of the width.
  const size: ViewStyle = isSpacer
    ? { width: '100%', height: convertUnitLengthToNativeLength(height) ?? 0 }
    : layout === 'wide'
      ? styles.wide
      : styles.short;
  return (
    <View aria-hidden style={[styles.outer, align !== 'full' && styles.margin, wrapStyle]}>
      <BlockGround
        gradient={gradient}
        style={[
          size,
          hasDots && styles.dots,
          !isSpacer && !hasDots && !gradient && { backgroundColor: color },
        ]}
      >
        {hasDots
          ? [0, 1, 2].map(dot => <View key={dot} style={[styles.dot, { backgroundColor: color }]} />)
          : null}
      </BlockGround>
    </View>
  );
}

const styles = StyleSheet.create({
  outer: { alignItems: 'center' },
  margin: { margin: 15 },
  wide: { width: '100%', height: 1 },
  short: { width: '30%', height: 2 },
  dots: { flexDirection: 'row', justifyContent: 'space-between' },
  dot: { width: 3, height: 3, borderRadius: 3 },
});
