import { useEffect, useState } from 'react';
import {
  ActivityIndicator,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';

import { pictures } from '@/platform/pictures';
import type { PictureProps } from '@/platform/pictures/types';
import type { Size } from '@/platform/types';

import { AppImage } from './AppImage';

interface Props {
  url?: string;
  style?: StyleProp<ImageStyle>;
  wrapperStyle?: StyleProp<ViewStyle>;
  resizeMode?: PictureProps['resizeMode'];
  accessibilityLabel?: string;
  colorMatrix?: PictureProps['colorMatrix'];
}

/** Of pictures seen before: in a list they come back without a jump. */
const knownSizes = new Map<string, Size>();
const manySizes = 500;
function remember(url: string, size: Size) {
  if (knownSizes.size >= manySizes) knownSizes.clear();
  knownSizes.set(url, size);
}

/** As large as the picture is, but never wider than its column. What the caller sets stands. */
const boxOf = (picture: Size, { width, height }: ImageStyle): ImageStyle => ({
  ...(width === undefined && { width: '100%', maxWidth: picture.width }),
  ...(height === undefined && picture.height > 0 && { aspectRatio: picture.width / picture.height }),
});

/** A picture of unknown size, sized by itself and by the width there is. */
export function AutoSizeImage(props: Props) {
  const { url = '', style, wrapperStyle, resizeMode = 'contain', accessibilityLabel } = props;
  const [asked, setAsked] = useState<{ url: string }>();
  const size = knownSizes.get(url);
  const isLoading = !size && asked?.url !== url;
  useEffect(() => {
    if (!url || knownSizes.has(url)) return undefined;
    let isHere = true;
    const frame = requestAnimationFrame(() => {
      pictures.size(url).then(
        measured => {
          remember(url, measured);
          if (isHere) setAsked({ url });
        },
        () => isHere && setAsked({ url }),
      );
    });
    return () => {
      isHere = false;
      cancelAnimationFrame(frame);
    };
  }, [url]);

  const own = StyleSheet.flatten(style) ?? {};
  if (isLoading && own.height === undefined)
    return (
      <View style={styles.waiting}>
        <ActivityIndicator />
      </View>
    );
  return (
    <View style={[styles.wrapper, wrapperStyle]}>
      <AppImage
        source={{ uri: url }}
        resizeMode={resizeMode}
        accessibilityLabel={accessibilityLabel}
        colorMatrix={props.colorMatrix}
        style={[size ? boxOf(size, own) : styles.unmeasured, style]}
        // Pictures for members only tell nobody their size before they are loaded with the member's token.
        onLoad={measured => {
          if (size) return;
          remember(url, measured);
          setAsked({ url });
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  waiting: { padding: 20 },
  wrapper: { marginVertical: 8 },
  unmeasured: { width: '100%', height: 1 },
});
