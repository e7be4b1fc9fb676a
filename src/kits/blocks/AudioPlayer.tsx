/*
 * Opens a player for one audio source and draws the controls for it. usePlayback keeps position,
 * duration and the playing flag in React state, fills them from the player's load, progress and
 * end callbacks, and returns toggle and seek. AudioPlayer draws that state and sends button
 * presses and the release of the slider back through those two. useMediaTurn is given pause and is
 * told when isPlaying changes, which ties this player to the others.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { documentFilename } from '@/common/files';
import { t } from '@/config/languages/i18n';
import { useMediaTurn } from '@/content/useMediaTurn';
import { clockOf, timeDirection } from '@/content/video/clock';
import { audio } from '@/platform/audio';
import { Slider } from '@/platform/controls';
import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';
import { glyph } from '@/ui/icons/glyph';
import type { GlyphName } from '@/ui/icons/glyphs/names';

interface Props {
  id: string; // among all players, of which one is heard at a time
  source: string;
}

const step = 10; // seconds

function usePlayback({ id, source }: Props) {
  const player = useRef<ReturnType<typeof audio.open>>(null);
  const [isPlaying, setPlaying] = useState(false);
  const [time, setTime] = useState({ position: 0, duration: 0 });
  const pause = () => {
    player.current?.pause();
    setPlaying(false);
  };
  const tellPlaying = useMediaTurn(id, 'sound', pause);
  useEffect(() => tellPlaying(isPlaying), [isPlaying, tellPlaying]);

  useEffect(() => {
    const opened = audio.open(
      { uri: source, title: documentFilename(source) },
      {
        load: duration => setTime({ position: 0, duration }),
        // The duration can grow but not shrink here: with 0 from load, a playable of 30 makes it
        // 30, and a later 20 or a missing value leaves it at 30.
        progress: (position, playable) =>
          setTime(({ duration }) => ({ position, duration: Math.max(duration, playable || 0) })),
        // Rewinding after the pause makes the next press on play start from the beginning; the
        // duration stays for the clock.
        end() {
          opened.pause();
          opened.seek(0);
          setPlaying(false);
          setTime(({ duration }) => ({ position: 0, duration }));
        },
      },
    );
    player.current = opened;
    // Runs when the source changes and on unmount, so the old player is released before the next
    // one is opened.
    return () => opened.release();
  }, [source]);

  return {
    ...time,
    isPlaying,
    toggle() {
      if (isPlaying) return pause();
      player.current?.play();
      setPlaying(true);
    },
    seek(wanted: number) {
      // Keeps the jump inside the track: back 10 from second 4 asks for -6 and gets 0, forward 10
      // from 95 of 100 gets 100. While the duration is still 0, a seek lands on 0.
      const position = Math.min(Math.max(wanted, 0), time.duration);
      player.current?.seek(position);
      setTime({ ...time, position });
    },
  };
}

/** Plays what the member has downloaded, without a connection and behind the lock screen too. */
export function AudioPlayer(props: Props) {
  const { global, colors } = useTheme();
  const { position, duration, isPlaying, toggle, seek } = usePlayback(props);
  const button = (icon: GlyphName, name: string, press: () => void, size = 24) => (
    <IconButton
      icon={glyph(icon)}
      size={size}
      tintColor={colors.textColor}
      rtlStyleFix="handled"
      accessibilityLabel={name}
      pressHandler={press}
      touchableStyle={styles.button}
    />
  );
  const clock = (seconds: number) => <Text style={[global.itemMeta, styles.time]}>{clockOf(seconds)}</Text>;
  // The slider's maximum is at least one second past the position, so its range is 0 to 1 rather
  // than empty before a duration is known.
  return (
    <View style={[styles.box, { borderColor: colors.borderColor, backgroundColor: colors.bodyBg }]}>
      <Text numberOfLines={1} style={global.text}>
        {documentFilename(props.source)}
      </Text>
      <View style={[styles.row, timeDirection]}>
        {clock(position)}
        <Slider
          accessibilityLabel={t('media:trackPosition')}
          value={position}
          maximum={Math.max(duration, position + 1)}
          trackColor={colors.primaryColor}
          thumbColor={colors.primaryColor}
          restColor={colors.borderColor}
          style={styles.slider}
          onRelease={seek}
        />
        {clock(duration)}
      </View>
      <View style={[styles.row, styles.buttons, timeDirection]}>
        {button('undo', t('media:back10'), () => seek(position - step))}
        {button(isPlaying ? 'pause' : 'play', t(isPlaying ? 'videos:pause' : 'videos:play'), toggle, 32)}
        {button('redo', t('media:forward10'), () => seek(position + step))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { padding: 10, borderWidth: 1, borderRadius: 15 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  buttons: { justifyContent: 'center', gap: 15 },
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  slider: { flex: 1, minWidth: 0, height: 44 },
  time: { minWidth: 40, textAlign: 'center', fontVariant: ['tabular-nums'] },
});
