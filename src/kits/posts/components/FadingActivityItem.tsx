import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { FadingLoader, type WaitingProps } from '@/ui/loaders/FadingLoader';
import { useIsDue } from '@/ui/sharedHooks/useIsDue';

/** Posts that are on their way. */
export function FadingActivityItem({ count = 1, delay, ...look }: WaitingProps) {
  // The hook runs on each render, before the early return, so the order of hooks stays the same.
  if (!useIsDue(delay)) return null;

  // Flattening turns a style array or a registered style into a plain object, from which the font
  // size can be read.
  const { fontSize: lineHeight } = StyleSheet.flatten(look.global.regularText);
  const line = (width: `${number}%`) => <FadingLoader {...look} width={width} height={lineHeight} />;
  // The bar is left out after the last block: a count of 3 gives three blocks and two bars.
  return Array.from({ length: count }, (_, index) => (
    <Fragment key={index}>
      <View style={styles.block}>
        <View style={styles.header}>
          <FadingLoader {...look} type="image" width={44} height={44} borderRadius={25} />
          <View style={[styles.lines, styles.names]}>
            {line('70%')}
            {line('35%')}
          </View>
        </View>
        <View style={styles.lines}>
          {line('100%')}
          {line('35%')}
        </View>
        <FadingLoader {...look} type="image" width="100%" height={130} borderRadius={10} />
      </View>
      {index < count - 1 ? (
        <FadingLoader {...look} type="image" width="100%" height={10} borderRadius={0} />
      ) : null}
    </Fragment>
  ));
}

const styles = StyleSheet.create({
  block: { padding: GUTTER, paddingBottom: GUTTER + 10, gap: 16 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 16, marginTop: 16 },
  lines: { gap: 6 },
  names: { flex: 1 },
});
