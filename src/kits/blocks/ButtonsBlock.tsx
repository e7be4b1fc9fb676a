/*
 * Sets the buttons of a block in a wrapping row and hands each the block's style as a fallback;
 * without buttons it draws nothing.
 */
import { StyleSheet, View } from 'react-native';

import { fromPhp, isArrayWithContent } from '@/common/records';

import { crossSideOf } from './blockStyle';
import { ButtonBlock } from './ButtonBlock';
import type { BlockComponentProps } from './types';

const gap = 10;
// Within the width of the button: two that take half of the row each stand beside each other.
const inRow = { paddingStart: 0, paddingEnd: gap, marginBottom: gap };

export function ButtonsBlock({ block, ...props }: BlockComponentProps) {
  if (!isArrayWithContent(block.buttonData)) return null;
  const style = fromPhp(block.style);
  return (
    <View style={[styles.outer, props.wrapStyle]}>
      <View
        style={[
          styles.row,
          { alignItems: crossSideOf(style.contentAlign), justifyContent: crossSideOf(style.align) },
        ]}
      >
        {block.buttonData.map((button, index) => (
          <ButtonBlock key={index} {...props} block={button} parent_style={style} wrapStyle={inRow} />
        ))}
      </View>
    </View>
  );
}

/**
 * The negative margin takes back the gap after the last button: in 300 points the row is 310 wide,
 * two halves get 155 each, and 145 + 10 + 145 fill the 300.
 */
const styles = StyleSheet.create({
  outer: { paddingHorizontal: 15 },
  row: { flexDirection: 'row', flexWrap: 'wrap', marginEnd: -gap },
});
