/*
 * Draws the cover at the top of a screen and moves it with the scroll position y. CoverImage picks
 * how the picture is loaded; gradient and children are laid over it in that order and share its
 * transform, so they grow and leave with it.
 */
import type { ReactNode } from 'react';
import { StyleSheet, type ViewStyle } from 'react-native';

import { NAV_HEIGHT } from '@/config/theme/dimensions';
import { Animated, type SharedValue, useAnimatedStyle } from '@/platform/animation';
import { Gradient } from '@/platform/controls';
import type { PictureSource } from '@/platform/pictures/types';
import { useTheme } from '@/store/useTheme';

import { AppImage } from '../images/AppImage';
import { ProgressiveImage } from '../images/ProgressiveImage';

export interface CoverProps {
  height: number;
  source?: string | PictureSource | null;
  thumbnailSource?: string | null; // shown until the cover has come
  y: Readonly<SharedValue<number>>;
  disableCoverZoom?: boolean;
  backgroundColor?: string;
  enableGradient?: boolean; // darker towards the bottom
  accessHeader?: boolean; // the cover begins below the bar
  children?: ReactNode;
}

const shade = ['rgba(0, 0, 0, 0)', 'rgba(0, 0, 0, 0.7)'];
/**
 * An SVG fills the cover in its own proportions; what doesn't fit is cut at the right or the
 * bottom.
 */
const fromTop = { preserveAspectRatio: 'xMinYMin slice' };

function CoverImage({ source, thumbnailSource }: Pick<CoverProps, 'source' | 'thumbnailSource'>) {
  const { coverImageBg } = useTheme().colors;
  if (!source) return null;
  // A string becomes a source with a uri. Only such sources are drawn with a thumbnail first;
  // others go to AppImage even if a thumbnail is given.
  const picture = typeof source === 'string' ? { uri: source } : source;
  return thumbnailSource && typeof picture === 'object' && 'uri' in picture ? (
    <ProgressiveImage
      thumbnailSource={{ uri: thumbnailSource }}
      source={picture}
      containerStyle={StyleSheet.absoluteFill}
    />
  ) : (
    <AppImage
      source={picture}
      svgProps={fromTop}
      waitingColor={coverImageBg}
      style={StyleSheet.absoluteFill}
    />
  );
}

/** A picture behind the top of a screen: it grows when the list is pulled down, and leaves with the list. */
export function AnimatedCover(props: CoverProps) {
  const { height, y, disableCoverZoom, backgroundColor, accessHeader } = props;
  const moving = useAnimatedStyle((): ViewStyle => {
    // Scaling works from the middle, so only half of the growth goes down: with height 300 and y
    // at -100 the scale is 2, and the lower edge moves down by 150, more than the 100 pulled free.
    // The height must not be 0.
    const scale = disableCoverZoom ? 1 : 1 + (3 * Math.max(0, -y.value)) / height;
    // The two never act together: above 0 y only shifts the cover, below 0 it only scales it.
    return { transform: [{ scale }, { translateY: -Math.max(0, y.value) }] };
  });
  const place = { height, backgroundColor, marginTop: accessHeader ? NAV_HEIGHT : 0 };
  return (
    <Animated.View style={[styles.cover, place, moving]}>
      <CoverImage source={props.source} thumbnailSource={props.thumbnailSource} />
      {props.enableGradient ? <Gradient colors={shade} style={StyleSheet.absoluteFill} /> : null}
      {props.children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({ cover: { position: 'absolute', top: 0, left: 0, right: 0 } });
