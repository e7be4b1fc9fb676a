/*
 * Lays a picture behind its children, in a container that has the caller's style. The address is
 * resolved to the copy on the phone or else to the site's address, and then decides the way:
 * drawings go to BackgroundSvgImage, everything else to Picture. In both the picture takes its
 * measures from the container and has no say in them.
 */
import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { getReferer } from '@/config/build/predicates';
import { Picture, pictures } from '@/platform/pictures';
import type { PictureProps, PictureSource } from '@/platform/pictures/types';

import { CachedSvgUri } from '../icons/CachedSvgUri';
import { useLocalAsset } from './localAssets';
import { isDrawnHere, siteAddress } from './siteMedia';

interface Props {
  source: PictureSource;
  style?: StyleProp<ViewStyle>;
  svgProps?: { preserveAspectRatio?: string };
  resizeMode?: PictureProps['resizeMode'];
  children?: ReactNode;
}

/**
 * The drawing comes first and the children are laid over it in a view that fills the container.
 * They therefore don't stretch it: its size has to come from containerStyle. In the branch for
 * other pictures the children are part of the layout.
 */
export const BackgroundSvgImage = ({
  source,
  containerStyle,
  children,
  svgProps,
}: {
  source: { uri: string };
  containerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
  svgProps?: { preserveAspectRatio?: string };
}) => (
  <View style={containerStyle}>
    <CachedSvgUri uri={source.uri} width="100%" height="100%" {...svgProps} />
    <View style={StyleSheet.absoluteFill}>{children}</View>
  </View>
);

/** A picture behind other views. */
export const AppImageBackground = memo(function AppImageBackground(props: Props) {
  // memo compares the props one by one, so a source object made anew on each render of the parent
  // draws this again.
  const { source, style, svgProps, resizeMode, children } = props;
  const remote = typeof source === 'object' ? source.uri : undefined;
  // Stays undefined for a source that is no object, which then reaches Picture as it is.
  const uri = useLocalAsset(remote) ?? (remote && siteAddress(remote));
  if (uri?.endsWith('svg') && isDrawnHere(remote ?? uri))
    return (
      <BackgroundSvgImage source={{ uri }} containerStyle={style} svgProps={svgProps}>
        {children}
      </BackgroundSvgImage>
    );
  // A shipped picture needs no request and keeps its source. For others the headers set here
  // replace those the source may bring.
  return (
    <View style={style}>
      <Picture
        source={
          uri && !pictures.isShipped(source) ? { ...source, uri, headers: { Referer: getReferer() } } : source
        }
        style={StyleSheet.absoluteFill}
        resizeMode={resizeMode}
      />
      {children}
    </View>
  );
});
