/*
 * Draws a list as HTML on a ground that may have a colour or gradient. Text settings come from the
 * merged style of the block and go in as the last entry of `baseStyle`, so they win over the
 * theme's. Sizes named by a class in the markup are looked up in `sizes`.
 */
import { StyleSheet, type TextStyle } from 'react-native';

import { fromPhp } from '@/common/records';
import { GUTTER } from '@/config/theme/dimensions';

import { BlockGround } from './BlockGround';
import { BlockHtml } from './BlockHtml';
import { convertUnitLengthToNativeLength, letterSizeOf } from './blockLengths';
import { mergedStyle, textSideOf } from './blockStyle';
import { perBlock } from './sameBlock';
import type { BlockComponentProps } from './types';

/**
 * Keys are class names as they stand in the markup; the sizes are in points.
 */
const sizes = {
  'has-small-font-size': { fontSize: 13 },
  'has-medium-font-size': { fontSize: 20 },
  'has-large-font-size': { fontSize: 36 },
  'has-x-large-font-size': { fontSize: 42 },
};

export const ListBlock = perBlock(function ListBlock(props: BlockComponentProps) {
  const { block, global, fontFamilyStyle } = props;
  const style = mergedStyle(block.style);
  // Needed as a fallback because the `fontSize` key is set in any case: undefined there would undo
  // the size from the styles before it.
  const usualSize = StyleSheet.flatten(global.textHtml).fontSize;
  return (
    <BlockGround
      gradient={fromPhp(block.style).gradient}
      style={[styles.box, { backgroundColor: style.backgroundColor }]}
    >
      <BlockHtml
        {...props}
        html={block.render}
        classesStyles={sizes}
        baseStyle={[
          global.contentPlain,
          fontFamilyStyle,
          {
            fontSize: letterSizeOf(style.fontSize) ?? usualSize,
            letterSpacing: convertUnitLengthToNativeLength(style.letterSpacing),
            textTransform: style.textTransform as TextStyle['textTransform'],
            textDecorationLine: style.textDecoration as TextStyle['textDecorationLine'],
            textAlign: textSideOf(style.align),
          },
        ]}
      />
    </BlockGround>
  );
});

/**
 * The distance to the edges is a margin, so a coloured ground ends at the gutter too.
 */
const styles = StyleSheet.create({ box: { flex: 1, marginHorizontal: GUTTER, marginBottom: GUTTER } });
