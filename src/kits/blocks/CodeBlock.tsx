/*
 * Draws code through BlockLines with wider letters, after turning opening and closing code tags
 * into pre tags that keep their attributes; a block without render has no text.
 */
import { StyleSheet } from 'react-native';

import { BlockLines } from './BlockLines';
import { perBlock } from './sameBlock';
import type { BlockComponentProps } from './types';

export const CodeBlock = perBlock(function CodeBlock(props: BlockComponentProps) {
  return (
    <BlockLines
      {...props}
      // Blanks and ends of lines count.
      html={props.block.render?.replace(/<(\/?)code\b/gi, '<$1pre')}
      usualSpacing={1.25}
      boxStyle={styles.box}
      groundStyle={styles.ground}
    />
  );
});

const styles = StyleSheet.create({ box: { paddingVertical: 5 }, ground: { paddingHorizontal: 15 } });
