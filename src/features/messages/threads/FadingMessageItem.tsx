import { StyleSheet, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { FadingLoader, type WaitingProps } from '@/ui/loaders/FadingLoader';
import { useIsDue } from '@/ui/sharedHooks/useIsDue';

import { dotGap } from './dotGap';

const duration = 3000; // ms

/** Conversations that are on their way. */
export function FadingMessageItem({ count, delay, global, colors }: Omit<WaitingProps, 'navigation'>) {
  if (!useIsDue(delay)) return null;
  const look = { global, colors, duration };
  return Array.from({ length: count ?? 1 }, (_, index) => (
    <View key={index} style={[styles.row, (count === undefined || index < count - 1) && global.bottomBorder]}>
      <FadingLoader {...look} type="avatar" size={50} />
      <View style={styles.lines}>
        <FadingLoader {...look} width="40%" />
        <FadingLoader {...look} width="80%" />
      </View>
    </View>
  ));
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    marginStart: GUTTER + dotGap,
    paddingEnd: GUTTER,
    paddingVertical: 14,
  },
  lines: { flex: 1, gap: 8 },
});
