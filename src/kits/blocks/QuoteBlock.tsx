/*
 * Draws a quote as a coloured or gradient ground holding other blocks, with the citation beneath
 * them. The inner blocks are drawn by the renderBlock function from the props, which also receives
 * this quote's own style, while the citation goes straight to BlockHtml. Colours and letter styles
 * come from the merged style, gradient and alignment from the block's own.
 */
import { StyleSheet, type TextStyle, View } from 'react-native';

import { fromPhp } from '@/common/records';

import { BlockGround } from './BlockGround';
import { BlockHtml } from './BlockHtml';
import { convertUnitLengthToNativeLength, letterSizeOf } from './blockLengths';
import { crossSideOf, mergedStyle } from './blockStyle';
import { dataOf } from './data/dataOf';
import { perBlock } from './sameBlock';
import type { BlockProps } from './types';

export const QuoteBlock = perBlock(function QuoteBlock(props: BlockProps) {
  const { block, global, fontFamilyStyle, viewWidth, wrapStyle, norvelWrapStyle } = props;
  // Kept apart from the merged style, because gradient, alignment and the style handed to the
  // inner blocks must not include what this quote got from its own parent.
  const own = fromPhp(block.style);
  const style = mergedStyle(own);
  // A quote without inner blocks is drawn with its citation alone, if that is to be shown.
  const children = block.quote_blocks ?? [];
  const { citation } = dataOf(block);
  // Stays undefined where no usable size is named, and then sets neither the letters nor the
  // margins of the citation's paragraphs.
  const fontSize = letterSizeOf(style.fontSize);
  // Spacing in "em" or "rem" follows the window's height: "0.1em" in a window 800 high is 0.1 *
  // 800 * 0.0232 = 1.856 points.
  const text = {
    color: style.color as string | undefined,
    fontSize,
    fontWeight: style.fontWeight as TextStyle['fontWeight'],
    letterSpacing: convertUnitLengthToNativeLength(style.letterSpacing),
    textTransform: style.textTransform as TextStyle['textTransform'],
    textDecorationLine: style.textDecoration as TextStyle['textDecorationLine'],
  };
  // The citation needs both isParentQuote and a text. The sixth argument of renderBlock marks the
  // last inner block: of three, the one with index 2.
  return (
    <BlockGround
      gradient={own.gradient}
      style={[
        styles.box,
        { alignItems: crossSideOf(own.align) ?? 'flex-start', backgroundColor: style.backgroundColor },
        wrapStyle,
      ]}
    >
      {children.map((child, index) => (
        <View key={`${block.generatedId}${index}`} style={{ width: viewWidth }}>
          {props.renderBlock(
            child,
            index,
            viewWidth,
            wrapStyle,
            norvelWrapStyle,
            index === children.length - 1,
            own,
            false,
            false,
          )}
        </View>
      ))}
      {props.isParentQuote && citation ? (
        <BlockHtml
          {...props}
          html={citation}
          containerStyle={styles.side}
          baseStyle={[styles.citation, fontFamilyStyle, text]}
          linkStyle={[global.linkContent, { fontSize }, fontFamilyStyle]}
          tagsStyles={{ p: { marginVertical: fontSize } }}
        />
      ) : null}
    </BlockGround>
  );
});

const styles = StyleSheet.create({
  box: { paddingHorizontal: 15 },
  side: { marginHorizontal: 15 },
  citation: { flexShrink: 1, fontStyle: 'italic' },
});
