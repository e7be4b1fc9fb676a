/*
 * Shows the elapsed time, a slider and the length of the track, fed by the player's progress
 * reports, and seeks when the slider is let go.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { tracks } from '@/platform/audio';
import { Slider } from '@/platform/controls';

import { clockOf, timeDirection } from '../video/clock';

/** How far the track is, and the way to another place in it. */
export function MusicSlider() {
  const [{ position, duration }, setTime] = useState({ position: 0, duration: 0 });
  // Each report replaces the whole state, so it has to carry both fields. What onProgress returns
  // serves as the effect's cleanup.
  useEffect(() => tracks.onProgress(setTime), []);
  // The maximum stays at least one above the position, so an unknown length still gives a usable
  // range: position 12 with duration 0 yields 13.
  return (
    <View style={[styles.row, timeDirection]}>
      <Text style={styles.time}>{clockOf(position)}</Text>
      <Slider
        accessibilityLabel={t('media:trackPosition')}
        value={position}
        maximum={Math.max(duration, position + 1)}
        trackColor="#fff"
        thumbColor="#fff"
        restColor="rgba(255, 255, 255, 0.14)"
        style={styles.slider}
        onRelease={tracks.seek}
      />
      <Text style={styles.time}>{clockOf(duration)}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 8,
  },
  time: { minWidth: 40, color: '#fff', textAlign: 'center', fontVariant: ['tabular-nums'] },
  slider: { flex: 1, minWidth: 0, height: 44 },
});
