/*
 * Lays out a gallery as rows of pictures with captions over them. `GalleryBlock` settles the
 * number of columns, `galleryRows` works out a size for each picture and cuts the list into rows,
 * and `Picture` draws one of them. Heights are settled in two steps: first each picture's own,
 * then, when the gallery is cropped, that of the tallest in the row. The caption of the gallery as
 * a whole comes below the rows.
 */
import { type ImageStyle, StyleSheet, View } from 'react-native';

import { shadeColor } from '@/common/colors';
import { fromPhp } from '@/common/records';
import { stripHTMLTags } from '@/common/text';
import { isTabletOrIPad } from '@/config/theme/windowSize';
import { Gradient } from '@/platform/controls';
import type { BlockRecord } from '@/records/pages';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { AppImage } from '@/ui/images/AppImage';

import { BlockCaption } from './BlockCaption';
import { BlockHtml } from './BlockHtml';
import { calculateBorderRadius, calculateResponsiveImageWidth, duotoneOf } from './blockStyle';
import { dataOf } from './data/dataOf';
import { perBlock } from './sameBlock';
import type { BlockComponentProps } from './types';

type Item = NonNullable<BlockRecord['gallery_item']>[number];

/**
 * Used when the block names no number of columns, or 0.
 */
const usualColumns = 3;
/**
 * Compared as text with the saved radius: another large radius still rounds the corners but
 * doesn't count as a circle.
 */
const circle = '9999px';

/**
 * A picture with its size in points. The height is what it would have alone; the row may replace
 * it.
 */
export interface GalleryPicture {
  item: Item;
  isCircle: boolean;
  width: number;
  height: number;
}

/** The pictures in rows, as wide as there is room; a last, shorter row shares it. */
export function galleryRows(
  items: readonly Item[],
  columns: number,
  viewWidth: number,
  isCropped: boolean,
): GalleryPicture[][] {
  const pictures = items.map((item, index) => {
    const { sizes = {}, border } = item.attribute;
    // Needs the count and the index besides the columns, since the width depends on how full the
    // picture's row is.
    const width = calculateResponsiveImageWidth(items.length, index, columns, viewWidth);
    const isCircle = border?.radius === circle;
    // A picture of 800 by 600 has 0.75, so at 160 points wide it is 120 high. Without a known
    // width it is taken as square.
    const ratio = sizes.width ? (sizes.height ?? 0) / sizes.width : 1;
    // A circle in a cropped gallery leaves its proportions aside: 160 points wide, it is about 123
    // high.
    return { item, isCircle, width, height: isCircle && isCropped ? width / 1.3 : width * ratio };
  });
  // Seven pictures in three columns make ceil(7 / 3) = 3 rows of 3, 3 and 1. An empty list makes
  // no rows.
  return Array.from({ length: Math.ceil(items.length / columns) }, (_, row) =>
    pictures.slice(row * columns, (row + 1) * columns),
  );
}

/**
 * `height` is the one to draw with; it may differ from `picture.height`, which `Picture` doesn't
 * read.
 */
interface PictureProps extends BlockComponentProps {
  picture: GalleryPicture;
  height: number;
}

/**
 * Draws one picture, pressable when it has a link other than `none`. The caption lies over the
 * lower edge on a dark strip; a circle goes without the strip.
 */
function Picture({ picture, height, ...props }: PictureProps) {
  const { item, isCircle, width } = picture;
  const { global, colors, fontFamilyStyle, handleLinkClicks } = props;
  const { url, linkSrc, border, color } = item.attribute;
  const caption = item.data?.item_caption;
  // The radius stands second on purpose: `look[1]` is used again for the box around the picture,
  // which cuts the strip to the same corners.
  const look = [{ width, height }, calculateBorderRadius(border?.radius, { base: width })] as ImageStyle[];
  const label = caption ? stripHTMLTags(caption) : undefined;
  const image = (
    <AppImage
      source={{ uri: url }}
      resizeMode="cover"
      accessibilityLabel={label}
      colorMatrix={duotoneOf(color)}
      style={look}
    />
  );
  // One shade for each of the three stops of the gradient, so both lists must stay equally long.
  const strip = [0.45, 0.33, 0.06].map(opacity => shadeColor(colors.blackColor, opacity));
  return (
    <View style={[{ width }, look[1], styles.item]}>
      {linkSrc && linkSrc !== 'none' ? (
        <AppTouchableOpacity
          role="link"
          accessibilityLabel={label ?? linkSrc}
          onPress={() => handleLinkClicks(undefined, linkSrc)}
        >
          {image}
        </AppTouchableOpacity>
      ) : (
        image
      )}
      {caption && !isCircle ? (
        <Gradient colors={strip} stops={[0.33, 0.75, 0.99]} angle={0} style={styles.strip} />
      ) : null}
      {caption ? (
        <View style={styles.caption}>
          <BlockHtml
            {...props}
            html={caption}
            baseStyle={[global.caption, fontFamilyStyle, { color: colors.whiteColor }, styles.captionText]}
            linkStyle={global.linkContent}
          />
        </View>
      ) : null}
    </View>
  );
}

/** Pictures side by side. */
export const GalleryBlock = perBlock(function GalleryBlock(props: BlockComponentProps) {
  const { block, viewWidth, wrapStyle } = props;
  const style = fromPhp(block.style);
  // A missing value gives NaN, which falls back to the usual number just as 0 does.
  const wanted = Number(style.columns) || usualColumns;
  // Other devices get two columns at most: a gallery saved with 4 is shown with 2 there, and with
  // 4 on a tablet.
  const columns = isTabletOrIPad() ? wanted : Math.min(wanted, 2);
  const isCropped = Boolean(style.cropped);
  const rows = galleryRows(block.gallery_item ?? [], columns, viewWidth, isCropped);
  return (
    <View style={[styles.box, { backgroundColor: style.backgroundColor }, wrapStyle]}>
      {rows.map((row, index) => {
        // In a cropped gallery pictures of 120 and 90 points both become 120 high, and `cover`
        // cuts what doesn't fit. Circles and uncropped pictures keep their own height and line up
        // at the bottom.
        const height = Math.max(...row.map(picture => picture.height));
        return (
          <View key={index} style={[styles.row, index < rows.length - 1 && styles.between]}>
            {row.map((picture, at) => (
              <Picture
                key={at}
                {...props}
                picture={picture}
                height={isCropped && !picture.isCircle ? height : picture.height}
              />
            ))}
          </View>
        );
      })}
      <BlockCaption {...props} caption={dataOf(block).gallery_caption} />
    </View>
  );
});

const styles = StyleSheet.create({
  box: { padding: 15, alignItems: 'center' },
  row: { flexDirection: 'row', alignItems: 'flex-end', justifyContent: 'space-between', gap: 15 },
  between: { marginBottom: 15 },
  item: { overflow: 'hidden' },
  strip: { position: 'absolute', bottom: 0, start: 0, end: 0, height: 30 },
  caption: { position: 'absolute', bottom: 4, start: 0, end: 0, alignItems: 'center' },
  captionText: { marginTop: 0, textAlign: 'center', backgroundColor: 'transparent' },
});
