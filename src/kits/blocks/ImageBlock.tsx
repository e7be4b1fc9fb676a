/*
 * Draws one picture with an optional link and caption. `imageSize` decides between two ways of
 * drawing: when it can tell a height, `AppImage` gets a fixed box, else `AutoSizeImage` finds the
 * height from the picture. Width, rounding and limits all start from `base`, the room there is,
 * which for a full picture includes the padding at both sides. The link goes around picture and
 * caption together.
 */
import { type ImageStyle, StyleSheet, View } from 'react-native';

import { fromPhp } from '@/common/records';
import { stripHTMLTags } from '@/common/text';
import { GUTTER } from '@/config/theme/dimensions';
import type { BlockStyle } from '@/records/pages';
import { AppImage } from '@/ui/images/AppImage';
import { AutoSizeImage } from '@/ui/images/AutoSizeImage';

import { BlockHtml } from './BlockHtml';
import { getSizeWithUnit } from './blockLengths';
import { calculateBorderRadius, crossSideOf, duotoneOf, textSideOf } from './blockStyle';
import { dataOf } from './data/dataOf';
import { LinkWrapper } from './LinkWrapper';
import { perBlock } from './sameBlock';
import type { BlockComponentProps } from './types';

interface Space {
  base: number; // points there are
  isFull: boolean;
}

/** As wide as the editor says and the page allows; without a height the picture keeps its own proportions. */
export function imageSize(
  { width, height }: Partial<BlockStyle>,
  { base, isFull }: Space,
): { width: number; height?: number } {
  // Saved lengths may carry a unit, so they are turned into numbers before they are compared.
  const ownWidth = getSizeWithUnit(width);
  // A height of 0 counts as none.
  const ownHeight = getSizeWithUnit(height) || undefined;
  // With 330 points of room, 200 by 100 is kept as it is.
  if (ownWidth && ownWidth <= base && !isFull) return { width: ownWidth, height: ownHeight };
  // Scaled to the room when too wide or full: 600 by 300 on 330 points becomes 330 by 165. A
  // height without a width is dropped, as there is no proportion to keep.
  return { width: base, height: ownWidth && ownHeight ? (base * ownHeight) / ownWidth : undefined };
}

export const ImageBlock = perBlock(function ImageBlock(props: BlockComponentProps) {
  const { block, global, viewWidth, wrapStyle, parentStyle, fontFamilyStyle, htmlHandleClicks } = props;
  const { src, caption, linkSrc } = dataOf(block);
  const style = fromPhp(block.style);
  // `full` is read from the picture's own style; for the side it stands on, the `align` of the
  // parent goes first.
  const isFull = style.alignSelf === 'full';
  // Falls back to the gutter when the padding is missing, 0 or not a number.
  const padding = Number(wrapStyle.paddingHorizontal) || GUTTER;
  // With a padding of 15, a view of 330 points gives 360.
  const base = isFull ? viewWidth + 2 * padding : viewWidth;
  const size = imageSize(style, { base, isFull });
  // `rounded` gives at least half the drawn width, as that is at most `base`. A radius from the
  // border is spread later and so replaces it.
  const radius = {
    borderRadius: style.image_style === 'rounded' ? base / 2 : 0,
    ...calculateBorderRadius(style.border?.radius, { base }),
  };
  // `maxWidth` is left out for a full picture, which is meant to be wider than the usual room.
  const look = [size, radius, !isFull && styles.inside] as ImageStyle[];
  const colorMatrix = duotoneOf(style.color);
  const textSide = textSideOf(style.alignSelf);
  // Without a caption there is no label here, and `LinkWrapper` uses the address instead.
  const label = caption ? stripHTMLTags(caption) : undefined;
  return (
    <View style={[!isFull && styles.side, wrapStyle]}>
      <LinkWrapper linkSrc={linkSrc} label={label} htmlHandleClicks={htmlHandleClicks}>
        <View style={{ alignItems: crossSideOf(parentStyle?.align ?? style.alignSelf) }}>
          {size.height ? (
            <AppImage
              source={{ uri: src }}
              resizeMode="contain"
              accessibilityLabel={label}
              colorMatrix={colorMatrix}
              style={look}
            />
          ) : (
            <AutoSizeImage
              url={src}
              accessibilityLabel={label}
              colorMatrix={colorMatrix}
              style={look}
              wrapperStyle={styles.tight}
            />
          )}
        </View>
        {caption ? (
          <BlockHtml
            {...props}
            html={caption}
            containerStyle={styles.caption}
            baseStyle={[global.caption, textSide && { textAlign: textSide }, fontFamilyStyle]}
            linkStyle={{ color: StyleSheet.flatten(global.linkContent).color }}
          />
        ) : null}
      </LinkWrapper>
    </View>
  );
});

const styles = StyleSheet.create({
  side: { paddingHorizontal: 15 },
  inside: { maxWidth: '100%' },
  tight: { marginVertical: 0 },
  caption: { marginVertical: 8 },
});
