/*
 * Shows the video paused and turns the moment found with the slider into a picture. Releasing the
 * slider stores the time and seeks the player, so the screen follows the moment that the button
 * will use. The button hands that time to generateThumbnail, and the result goes both to the
 * preview below and to the parent through onPick. One state value steers the spinner, the error
 * text, the slider and the button.
 */
import { useRef, useState } from 'react';
import { ActivityIndicator, PixelRatio, StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useWindow } from '@/config/theme/windowSize';
import { fileHeaders } from '@/content/files/fileHeaders';
import { clockOf } from '@/content/video/clock';
import { Slider } from '@/platform/controls';
import { Picture } from '@/platform/pictures';
import { VideoView } from '@/platform/video';
import type { VideoHandle } from '@/platform/video/types';
import type { MediaRecord } from '@/records/media';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';

import { encodedUrl } from '../viewer/pages';
import { generateThumbnail, type PosterFile } from './frame';
import { boxWidth } from './sizes';

interface Props {
  video: MediaRecord;
  onPick(file: PosterFile): void;
}

const firstMoment = 0.01; // s; a player draws nothing before it has moved

/** A moment of the video that the member finds with a slider. */
export function VideoThumbnailGenerator({ video, onPick }: Props) {
  const { global, colors } = useTheme();
  // boxWidth takes 66 off, so a width of 390 leaves 324. The preview is 26 narrower for its side
  // margins of 13: a 1920 by 1080 frame is drawn 298 wide and 168 high.
  const whole = useWindow(boxWidth);
  const token = useAppSelector(state => state.auth.token);
  const player = useRef<VideoHandle>(null);
  // Until the video loads, the screen is 9/16 as high as it is wide and the slider's maximum falls
  // back to 1, as the duration is still 0.
  const [screen, setScreen] = useState({ ratio: 9 / 16, duration: 0 });
  const [time, setTime] = useState(firstMoment);
  const [state, setState] = useState<'loading' | 'ready' | 'generating' | 'failed'>('loading');
  const [frame, setFrame] = useState<Awaited<ReturnType<typeof generateThumbnail>>>();
  const url = encodedUrl(video.url ?? '');
  // The slider stays usable while a frame is being made; the button does not, so a second run
  // can't start from it.
  const isReady = state === 'ready' || state === 'generating';

  const generate = async () => {
    setState('generating');
    try {
      // time is the value at the press: moving the slider during the wait does not change this
      // frame.
      const made = await generateThumbnail(video, time, token);
      setFrame(made);
      onPick(made);
    } catch {
      // The last frame stays.
    }
    // Reached after success and failure alike, so the member can try again.
    setState('ready');
  };
  return (
    <View>
      <View style={[styles.screen, { height: PixelRatio.roundToNearestPixel(whole * screen.ratio) }]}>
        <VideoView
          ref={player}
          paused
          muted
          source={{ uri: url, headers: fileHeaders(token)(url) }}
          onLoad={({ width, height, duration }) => {
            // A size with a zero in it keeps the ratio from before instead of giving a height of 0
            // or a division by zero.
            setScreen({ ratio: width && height ? height / width : screen.ratio, duration });
            player.current?.seek(firstMoment);
            setState('ready');
          }}
          onError={() => setState('failed')}
          style={StyleSheet.absoluteFill}
        />
        {state === 'loading' ? <ActivityIndicator size="small" color="white" /> : null}
        {state === 'failed' ? (
          <Text style={[global.text, styles.failed]}>{t('videos:unsupported')}</Text>
        ) : null}
      </View>
      <Slider
        value={time}
        maximum={screen.duration || 1}
        disabled={!isReady}
        accessibilityLabel={`${t('videos:position')} ${clockOf(time)}`}
        trackColor={colors.primaryColor}
        restColor={colors.borderColor}
        thumbColor={colors.primaryColor}
        onRelease={seconds => {
          setTime(seconds);
          // The player is paused, so only a seek moves its picture.
          player.current?.seek(seconds);
        }}
        style={styles.slider}
      />
      <AppButton
        global={global}
        label={t('videos:generateThumbnail')}
        disabled={state !== 'ready'}
        loading={state === 'generating'}
        onPress={() => void generate()}
        style={styles.button}
      />
      {frame ? (
        <Picture
          source={{ uri: frame.path }}
          accessibilityLabel={t('videos:newThumbnail')}
          style={[
            styles.frame,
            {
              height: Math.round(((whole - 26) * frame.height) / frame.width),
              borderColor: colors.primaryColor,
            },
          ]}
        />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {
    marginBottom: 5,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    overflow: 'hidden',
    backgroundColor: 'black',
  },
  failed: { color: 'white', textAlign: 'center', marginHorizontal: 20 },
  slider: { height: 44, marginHorizontal: 13 },
  button: { alignSelf: 'center', width: 240, marginTop: 5 },
  frame: { marginTop: 20, marginHorizontal: 13, borderWidth: 3, borderRadius: 6 },
});
