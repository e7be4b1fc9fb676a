/*
 * Draws two blocks of 100 by 30 in place of chips, at once or after a delay, so that a short wait
 * shows nothing.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTheme } from '@/store/useTheme';

import { FadingLoader } from '../loaders/FadingLoader';

interface Props {
  delay?: number; // ms before anything shows
  navigation?: { isFocused(): boolean };
}

/** Stands for chips that are on their way. */
export function FadingFilterItem({ delay, navigation }: Props) {
  const { global, colors } = useTheme();
  // Only a missing delay shows the blocks on the first draw; 0 still goes through the timer. Once
  // shown they stay, also when delay changes.
  const [isShown, setShown] = useState(delay === undefined);
  useEffect(() => {
    if (delay === undefined) return undefined;
    const timer = setTimeout(() => setShown(true), delay);
    // Without this the timer would outlive a placeholder that is gone before its delay is over.
    return () => clearTimeout(timer);
  }, [delay]);
  if (!isShown) return null;
  const block = (
    <FadingLoader
      type="metaTextLine"
      width={100}
      height={30}
      borderRadius={15}
      colors={colors}
      global={global}
      navigation={navigation}
    />
  );
  return (
    <View style={styles.row}>
      {block}
      {block}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { width: '100%', flexDirection: 'row', alignItems: 'center', gap: 5 },
});
