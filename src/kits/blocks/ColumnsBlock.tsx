/*
 * Divides a block's data into columns and draws the children of each through renderBlock, telling
 * them how wide they may be. Gradient and background come from the block's own style first, then
 * from its parent_style.
 */
import { StyleSheet, View } from 'react-native';

import { fromPhp, isArrayWithContent } from '@/common/records';
import { isTabletOrIPad } from '@/config/theme/windowSize';

import { BlockGround } from './BlockGround';
import type { DrawnBlock, RenderBlock } from './types';

interface Props {
  block: DrawnBlock;
  index: number;
  viewWidth: number;
  renderBlock: RenderBlock;
}

const inColumn = { marginBottom: 15 };

/** Side by side on tablets, one below the other on phones. */
export function ColumnsBlock({ block, index, viewWidth, renderBlock }: Props) {
  const style = fromPhp(block.style);
  const outer = fromPhp(style.parent_style);
  // Data that isn't an array counts as no columns, so only the empty ground is drawn.
  const columns = (Array.isArray(block.data) ? block.data : []) as (readonly DrawnBlock[])[];
  const isWide = isTabletOrIPad();
  // On a tablet with 800 points a single column gets 800 and two get 400 each; on a phone each
  // gets the full 800.
  const width = isWide ? viewWidth / Math.min(columns.length, 2) : viewWidth;
  return (
    <BlockGround
      gradient={style.gradient ?? outer.gradient}
      style={[isWide && styles.row, { backgroundColor: style.backgroundColor ?? outer.backgroundColor }]}
    >
      {columns.map((blocks, at) => (
        <View key={`column-item-${at}`} style={isWide && styles.column}>
          {isArrayWithContent(blocks)
            ? blocks.map((child, place) => (
                <View key={`${child.type}${place}`}>{renderBlock(child, index, width, inColumn)}</View>
              ))
            : null}
        </View>
      ))}
    </BlockGround>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' }, column: { flex: 1 } });
