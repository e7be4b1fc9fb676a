/*
 * Plays a film as a silent, endless loop inside a rounded box that is one large button. The box
 * starts half as high as it is wide and takes on the film's proportions once loading reports its
 * size; that same measured height takes the poster away. Each tap flips between playing and
 * standing still under a GIF mark.
 */
import { useRef, useState } from 'react';
import { PixelRatio, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import { VideoView } from '@/platform/video';
import type { VideoHandle } from '@/platform/video/types';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { AppImage } from '@/ui/images/AppImage';

interface Props {
  url: string;
  width: number;
  poster?: string; // stands there until the film has loaded
  containerStyle?: StyleProp<ViewStyle>;
}

/** A posted GIF, which the site keeps as a film without sound. A tap stops it at its first picture. */
export function GifVideoPlayer({ url, width, poster, containerStyle }: Props) {
  const { colors } = useTheme();
  const film = useRef<VideoHandle>(null);
  const [isPaused, setPaused] = useState(false);
  // 0 means the film's size isn't known yet, which both the provisional height and the poster
  // depend on.
  const [height, setHeight] = useState(0);
  const toggle = () => {
    // Only the stopping tap rewinds, so the next one plays from the beginning.
    if (!isPaused) film.current?.seek(0);
    setPaused(!isPaused);
  };
  return (
    <AppTouchableOpacity
      aria-label={t('gifs:gif')}
      aria-pressed={isPaused}
      activeOpacity={1}
      onPress={toggle}
      style={[
        styles.box,
        { width, height: height || width / 2, backgroundColor: colors.bodyBg },
        containerStyle,
      ]}
    >
      <VideoView
        ref={film}
        source={{ uri: url }}
        muted
        loop
        paused={isPaused}
        fit="cover"
        style={StyleSheet.absoluteFill}
        onLoad={size => {
          // Without a width there is no ratio to work with, and the provisional height stays. A
          // film of 480 by 270 in a width of 300 gives 168.75, floored to 168 and then fitted to
          // device pixels.
          if (width > 0 && size.width > 0)
            setHeight(PixelRatio.roundToNearestPixel(Math.floor((size.height / size.width) * width)));
        }}
      />
      {poster && height === 0 ? (
        <AppImage source={{ uri: poster }} style={StyleSheet.absoluteFill} resizeMode="cover" />
      ) : null}
      {isPaused ? (
        <View style={styles.mark}>
          <Icon fontIconName="gif" weight={400} size={40} tintColor="white" />
        </View>
      ) : null}
    </AppTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', borderRadius: 8, overflow: 'hidden' },
  mark: { position: 'absolute', bottom: 10, start: 10 },
});
