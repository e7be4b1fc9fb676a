/*
 * Shows a picture whose measures the caller doesn't know. usePictureSize finds them from the
 * address; until then a spinner holds the place, and afterwards boxOf turns them into a style for
 * AppImage. When measuring fails the picture is still tried, at full width.
 */
import {
  ActivityIndicator,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';

import type { PictureProps } from '@/platform/pictures/types';
import type { Size } from '@/platform/types';

import { AppImage } from './AppImage';
import { usePictureSize } from './pictureSize';

interface Props {
  url?: string;
  style?: StyleProp<ImageStyle>;
  wrapperStyle?: StyleProp<ViewStyle>;
  resizeMode?: PictureProps['resizeMode'];
  accessibilityLabel?: string;
  colorMatrix?: PictureProps['colorMatrix'];
}

/** As large as the picture is, but never wider than its column. What the caller sets stands. */
const boxOf = (picture: Size, { width, height }: ImageStyle): ImageStyle => ({
  ...(width === undefined && { width: '100%', maxWidth: picture.width }),
  ...(height === undefined && { aspectRatio: picture.width / picture.height }),
});

/** A picture of unknown size, sized by itself and by the width there is. */
export function AutoSizeImage(props: Props) {
  const { url, style, wrapperStyle, resizeMode = 'contain', accessibilityLabel } = props;
  // Flattened because a style may be a nested list, while boxOf has to know whether width and
  // height are set.
  const own = StyleSheet.flatten(style) ?? {};
  const { size, isFailed } = usePictureSize(url);
  if (!url) return null;
  // With a height from the caller there is nothing to wait for: the place is already as tall as it
  // will be.
  if (!size && !isFailed && own.height === undefined)
    return (
      <View style={styles.waiting}>
        <ActivityIndicator />
      </View>
    );
  // A picture of 800 by 400 in a column of 300 gets a width of 100%, at most 800, and a ratio of
  // 2: it is drawn 300 by 150. One of 100 by 50 keeps its 100. The caller's style comes last and
  // wins.
  return (
    <View style={[styles.wrapper, wrapperStyle]}>
      <AppImage
        source={{ uri: url }}
        resizeMode={resizeMode}
        accessibilityLabel={accessibilityLabel}
        colorMatrix={props.colorMatrix}
        style={[size ? boxOf(size, own) : styles.unmeasured, style]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  waiting: { padding: 20 },
  wrapper: { marginVertical: 8 },
  unmeasured: { width: '100%' },
});
