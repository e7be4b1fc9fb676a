/*
 * Draws the still picture of a video, with a play mark and a duration badge over it, and plays
 * nothing itself. The poster's address comes from the media record, its measured size decides
 * between covering the box and standing whole on black, and the badge shows just when the record
 * has a formatted length. VideoDuration is exported so that the same badge can be drawn elsewhere.
 */
import { PixelRatio, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { AppImage } from '@/ui/images/AppImage';
import { usePictureSize } from '@/ui/images/pictureSize';

import { fileOf, type Media } from './tiles';

interface Props {
  video: Media;
  style?: StyleProp<ViewStyle>;
  durationStyle?: StyleProp<ViewStyle>;
  hidePlayMark?: boolean;
}

const unknown = { width: 1, height: 1 }; // drawn as a lying one

/**
 * The meta may be an empty array or lack a length, so the field is looked for before it is read;
 * undefined leaves the badge out.
 */
const durationOf = (video: Media) => {
  const meta = fileOf(video)?.meta;
  return meta && 'length_formatted' in meta ? meta.length_formatted : undefined;
};

export function VideoPlaceholder({ video, style, durationStyle, hidePlayMark }: Props) {
  const { thumbnail, full } = video;
  // Empty strings fall through to the next address as well. With none left, no image is drawn, but
  // the play mark and the badge still are.
  const poster = fileOf(video)?.full || thumbnail || full || undefined;
  const { size: { width, height } = unknown } = usePictureSize(poster);
  const box = StyleSheet.flatten(style) ?? {};
  // Only a height in points can be calculated with. A percentage or a missing height gives 0,
  // which rules out the upright drawing. In a box of 220, a poster of 900 by 1600 is drawn 222
  // high and 222 * 900 / 1600 = 124.875 wide, before rounding to whole pixels.
  const boxHeight = typeof box.height === 'number' ? box.height + 2 : 0;
  // Shown whole, between black bars.
  const isUpright = height > width && boxHeight > 0;
  const duration = durationOf(video);
  return (
    <View style={[styles.box, style, isUpright && styles.black]}>
      {poster ? (
        <AppImage
          source={{ uri: poster }}
          resizeMode="cover"
          style={
            isUpright
              ? { height: boxHeight, width: PixelRatio.roundToNearestPixel((boxHeight * width) / height) }
              : StyleSheet.absoluteFill
          }
        />
      ) : null}
      {hidePlayMark ? null : (
        <View style={styles.play}>
          <Icon fontIconName="play" weight={200} size={58} tintColor="white" rtlStyleFix="handled" />
        </View>
      )}
      {duration ? <VideoDuration duration={duration} style={durationStyle} /> : null}
    </View>
  );
}

export function VideoDuration({ duration, style }: { duration: string; style?: StyleProp<ViewStyle> }) {
  const { baseFontStyle } = useTheme();
  return (
    <View style={[styles.badge, style]}>
      <Text style={[baseFontStyle(12), styles.duration]}>{duration}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  black: { backgroundColor: 'black' },
  play: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  badge: {
    position: 'absolute',
    bottom: 4,
    end: 5,
    paddingHorizontal: 5,
    paddingVertical: 3,
    borderRadius: 4,
    backgroundColor: 'black',
  },
  duration: { color: 'white' },
});
