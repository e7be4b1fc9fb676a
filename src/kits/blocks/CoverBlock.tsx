/*
 * Stacks three layers in one box: the picture, a shade over it and the child blocks on top. The
 * children decide how high the box gets beyond its minimum; onLayout puts that height into state,
 * and coveringPicture uses it to size the picture again. The picture waits until usePictureSize
 * has its measures, and until then a plain ground stands in for it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { fromPhp } from '@/common/records';
import { GUTTER } from '@/config/theme/dimensions';
import type { Size } from '@/platform/types';
import type { BlockStyle } from '@/records/pages';
import { AppImage } from '@/ui/images/AppImage';
import { usePictureSize } from '@/ui/images/pictureSize';

import { BlockGround } from './BlockGround';
import { crossSideOf } from './blockStyle';
import { dataOf } from './data/dataOf';
import type { BlockProps } from './types';

const usualHeight = 500;
const usualDim = 50; // percent

/**
 * Turns 50% into 0.5; a missing or unreadable value gives 0, which keeps the top or left edge in
 * view.
 */
const share = (percentage: string | undefined) => (parseFloat(percentage ?? '') || 0) / 100;

/** A picture that fills the box, moved so that its focal point stays in view. */
export function coveringPicture(box: Size, picture: Size, focalPoint: BlockStyle['focalPoint']) {
  const ratio = picture.height / picture.width;
  const isWide = box.height / box.width >= ratio;
  const width = isWide ? box.height / ratio : box.width;
  const height = isWide ? box.height : box.width * ratio;
  return {
    width,
    height,
    marginTop: -share(focalPoint?.y) * (height - box.height) || 0,
    marginLeft: -share(focalPoint?.x) * (width - box.width) || 0,
  };
}

/** Blocks over a darkened picture. */
export function CoverBlock(props: BlockProps) {
  const { block, viewWidth, wrapStyle, norvelWrapStyle, colors, renderBlock } = props;
  const { url } = dataOf(block);
  const style = fromPhp(block.style);
  const children = block.coverData ?? [];
  const padding = Number(wrapStyle.paddingHorizontal) || GUTTER;
  // Full width reaches over the padding on both sides: 360 points with a padding of 15 become 390.
  const width = style.align === 'full' ? viewWidth + 2 * padding : viewWidth;
  // A height that isn't a plain number, or is 0, falls back to 500.
  const minHeight = Number(style.minHeight) || usualHeight;
  const [height, setHeight] = useState(minHeight); // more where the texts need it
  const picture = typeof url === 'string' ? url : undefined;
  const { size } = usePictureSize(picture);
  const alignItems = crossSideOf(style.contentAlign) ?? 'center';
  const overlay = (style.overlayColor as string | undefined) ?? colors.blackColor;
  // True while a picture is named but has no size yet; the overlay colour is then laid on
  // undimmed.
  const isBare = Boolean(picture) && !size; // its texts are made to be read on a picture
  const gradient = style.gradient ?? (style.customGradient as string | undefined);
  // In the shade, a dimRatio of 0 is kept and leaves the picture clear, as only a missing one
  // becomes 50. The colour is dropped where a CSS gradient is given, so that it doesn't add to it.
  return (
    <View style={[styles.outer, { alignItems: crossSideOf(style.align) ?? 'center' }, wrapStyle]}>
      <View
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
        style={[styles.box, { width, minHeight }, isBare && { backgroundColor: overlay }]}
      >
        {size ? (
          <AppImage
            source={{ uri: picture }}
            resizeMode="contain"
            style={[styles.picture, coveringPicture({ width, height }, size, style.focalPoint)]}
          />
        ) : null}
        <BlockGround
          gradient={gradient}
          style={[
            StyleSheet.absoluteFill,
            {
              backgroundColor: gradient?.includes('-gradient') ? undefined : overlay,
              opacity: Number(style.dimRatio ?? usualDim) / 100,
            },
          ]}
        />
        <View style={{ alignItems }}>
          {children.map((child, index) => (
            <View key={`${child.type}${index}`} style={{ width: viewWidth }}>
              {renderBlock(
                child,
                index,
                viewWidth,
                wrapStyle,
                norvelWrapStyle,
                index === children.length - 1,
                style,
              )}
            </View>
          ))}
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  outer: { paddingHorizontal: 15 },
  box: { overflow: 'hidden', justifyContent: 'center' },
  picture: { position: 'absolute', top: 0, left: 0 },
});
