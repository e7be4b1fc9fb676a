/*
 * Stacks two pictures in one container: a blurred thumbnail and, above it, the full picture. Each
 * reports its own loading: the thumbnail starts its fading in, the full picture takes the
 * thumbnail away. Both fill the container without stretching it, so its size has to come from
 * containerStyle, and its ground shows until one of them has come.
 */
import { useState } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Animated, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animation';
import type { PictureProps, PictureSource } from '@/platform/pictures/types';
import { useTheme } from '@/store/useTheme';

import { Icon } from '../icons/Icon';
import { AppImage } from './AppImage';

interface Props extends Omit<PictureProps, 'source'> {
  thumbnailSource?: PictureSource | null;
  source?: { uri?: string } | null;
  containerStyle?: StyleProp<ViewStyle>;
}

/**
 * Shown by AppImage in place of the full picture once that has failed twice.
 */
const Missing = () => (
  <View style={[StyleSheet.absoluteFill, styles.missing]}>
    <Icon fontIconName="image-slash" weight={400} size={40} tintColor={useTheme().colors.textIconColor} />
  </View>
);

/** A blurred small picture until the full one has come; the place is kept from the start. */
export function ProgressiveImage({ thumbnailSource, source, style, containerStyle, ...rest }: Props) {
  const { softGround: backgroundColor } = useTheme().colors;
  const [isLoaded, setLoaded] = useState(false);
  // The thumbnail starts out invisible, so it doesn't pop up when it loads but fades in.
  const opacity = useSharedValue(0);
  const fading = useAnimatedStyle(() => ({ opacity: opacity.value }));
  // The caller's style comes after the filling one and can change how both pictures lie in the
  // container.
  const fill = [StyleSheet.absoluteFill, style] as StyleProp<ImageStyle>;
  return (
    <View style={[styles.container, { backgroundColor }, containerStyle]}>
      {thumbnailSource && !isLoaded ? (
        <Animated.View style={[StyleSheet.absoluteFill, fading]}>
          <AppImage
            {...rest}
            source={thumbnailSource}
            blurRadius={1}
            style={fill}
            onLoad={() => {
              // Takes the place of an onLoad in rest: the caller hears of the full picture only,
              // not of the thumbnail.
              opacity.set(withTiming(1));
            }}
          />
        </Animated.View>
      ) : null}
      {source?.uri ? (
        <AppImage
          {...rest}
          source={{ uri: source.uri }}
          standIn={<Missing />}
          style={fill}
          onLoad={size => {
            // Unmounts the thumbnail, which would otherwise stay behind the full picture and show
            // through its transparent parts.
            setLoaded(true);
            rest.onLoad?.(size);
          }}
        />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  container: { overflow: 'hidden' },
  missing: { alignItems: 'center', justifyContent: 'center' },
});
