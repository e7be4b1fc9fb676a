import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { FadingLoader } from '@/ui/loaders/FadingLoader';

import { dotGap } from './dotGap';

interface Props {
  colors: ThemeColors;
  global: GlobalStyles;
  navigation?: object;
  count?: number;
  delay?: number; // ms; without one it shows at once
}

const duration = 3000; // ms

/** Conversations that are on their way. */
export function FadingMessageItem({ count, delay, global, colors }: Props) {
  const [isShown, setShown] = useState(delay === undefined);
  useEffect(() => {
    if (delay === undefined) return undefined;
    const timer = setTimeout(() => setShown(true), delay);
    return () => clearTimeout(timer);
  }, [delay]);
  if (!isShown) return null;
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
