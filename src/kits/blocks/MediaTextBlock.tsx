/*
 * Shows a picture beside a text, or above or below it when the block is stacked. `MediaTextBlock`
 * sets direction, order and ground; `MediaImage` and `MediaText` get the same props and each read
 * their part from the block. The text consists of the nested paragraphs, drawn by `ParagraphBlock`
 * with colours and sizes handed down from here. A link of the block goes around both parts.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native';

import { fromPhp } from '@/common/records';
import { GUTTER } from '@/config/theme/dimensions';
import { AutoSizeImage } from '@/ui/images/AutoSizeImage';

import { BlockGround } from './BlockGround';
import { getSizeWithUnit } from './blockLengths';
import { dataOf } from './data/dataOf';
import { LinkWrapper } from './LinkWrapper';
import { ParagraphBlock } from './ParagraphBlock';
import { perBlock } from './sameBlock';
import type { BlockComponentProps } from './types';

/**
 * A missing or unknown alignment finds no entry, which leaves the platform's default, `stretch`.
 */
const acrossSides: Readonly<Record<string, ViewStyle['alignItems']>> = {
  top: 'flex-start',
  center: 'center',
  bottom: 'flex-end',
};

const usualShare = 50; // the editor's own, which it doesn't save

/**
 * Beside the text, which has a flex of 1, a share of 50 gives the picture 1 and a share of 75
 * gives it 1.5. Without an address nothing is drawn and the text has the room to itself.
 */
function MediaImage({ block, viewWidth }: BlockComponentProps) {
  const { url } = dataOf(block);
  const { mediaWidth, width, height, isStackedOnMobile: isStacked } = fromPhp(block.style);
  // In percent of the view: 40 on 300 points makes 120. The picture's own width is used just when
  // no `mediaWidth` is saved.
  const share = Number(mediaWidth) || usualShare; // percent
  if (typeof url !== 'string' || !url) return null;
  return (
    <View style={[styles.image, !isStacked && { flex: 1 + (share - 50) / 50 }]}>
      <AutoSizeImage
        url={url}
        wrapperStyle={styles.tight}
        style={{
          width: (!mediaWidth && getSizeWithUnit(width)) || (share / 100) * viewWidth,
          height: getSizeWithUnit(height) ?? undefined,
          maxWidth: '100%',
        }}
      />
    </View>
  );
}

/**
 * Other nested types are left out. When not stacked, the text takes a share of the row.
 */
function MediaText(props: BlockComponentProps) {
  const { media_text: blocks = [] } = dataOf(props.block);
  const { color, fontSize, parent_style: outer, isStackedOnMobile: isStacked } = fromPhp(props.block.style);
  return (
    <View style={[styles.text, !isStacked && styles.share]}>
      {blocks
        .filter(({ type }) => type === 'core/paragraph')
        .map((block, index) => {
          const own = fromPhp(block.style);
          // Later entries win: the paragraph's own parent style over the outer one, and the size
          // of this block over both.
          const parent_style = { ...fromPhp(outer), ...fromPhp(own.parent_style), fontSize };
          return (
            <ParagraphBlock
              key={index}
              {...props}
              block={{ ...block, style: { ...own, color, parent_style } }}
              wrapStyle={styles.paragraph}
            />
          );
        })}
    </View>
  );
}

/** A picture and what there is to say about it. */
export const MediaTextBlock = perBlock(function MediaTextBlock(props: BlockComponentProps) {
  const { block, viewWidth, wrapStyle, htmlHandleClicks } = props;
  const { linkSrc } = dataOf(block);
  const style = fromPhp(block.style);
  const { gradient, backgroundColor, isStackedOnMobile: isStacked } = style;
  // The margin at each side, and for a full block what is added to the width twice instead.
  const padding = Number(wrapStyle.paddingHorizontal) || GUTTER;
  const isFull = style.align === 'full';
  // Goes to `LinkWrapper` rather than the ground, since that is the direct parent of the two
  // parts.
  const box: ViewStyle = {
    flexDirection: isStacked ? 'column' : 'row',
    ...(!isStacked && { alignItems: acrossSides[String(style.verticalAlignment)] }),
  };
  // The list is new on each render, so `reverse` may change it in place. Any position but `left`,
  // a missing one too, puts the text first.
  const parts = [<MediaImage key="image" {...props} />, <MediaText key="text" {...props} />];
  return (
    <BlockGround
      gradient={gradient}
      style={[
        { backgroundColor: gradient ? undefined : backgroundColor },
        { width: isFull ? viewWidth + 2 * padding : viewWidth, marginHorizontal: isFull ? 0 : padding },
        wrapStyle,
      ]}
    >
      <LinkWrapper linkSrc={linkSrc} htmlHandleClicks={htmlHandleClicks} style={box}>
        {style.mediaPosition === 'left' ? parts : parts.reverse()}
      </LinkWrapper>
    </BlockGround>
  );
});

const styles = StyleSheet.create({
  image: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  tight: { marginVertical: 0 },
  text: { overflow: 'hidden', marginVertical: 10 },
  share: { flex: 1 },
  paragraph: { justifyContent: 'center' },
});
