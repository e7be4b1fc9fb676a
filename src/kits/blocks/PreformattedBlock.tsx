/*
 * Shows a block's rendered HTML through BlockLines, adding what differs for these blocks: wider or
 * narrower letter spacing by block type, alignment read from CSS classes, and a padded ground.
 */
import { StyleSheet, type TextStyle } from 'react-native';

import { BlockLines } from './BlockLines';
import { mergedStyle } from './blockStyle';
import { perBlock } from './sameBlock';
import type { BlockComponentProps } from './types';

/** Between letters. */
const usualSpacing: Readonly<Record<string, number>> = { 'core/preformatted': 1.25, 'core/verse': 0.25 };

/**
 * The keys have to match the class names in the block's HTML, since alignment is taken from there
 * and not from the block's style.
 */
const sides = {
  'has-text-align-left': { textAlign: 'left' },
  'has-text-align-center': { textAlign: 'center' },
  'has-text-align-right': { textAlign: 'right' },
} as const;

/** Texts whose lines end where the writer has ended them; verses too. */
export const PreformattedBlock = perBlock(function PreformattedBlock(props: BlockComponentProps) {
  const { block, global } = props;
  // The block's own textTransform wins over one that comes with the style of the block around it.
  const { textTransform } = mergedStyle(block.style);
  return (
    <BlockLines
      {...props}
      html={block.render}
      classesStyles={sides}
      linkStyle={{ color: StyleSheet.flatten<TextStyle>(global.linkContent).color }}
      usualSpacing={usualSpacing[block.type]}
      textStyle={{ textTransform: textTransform as TextStyle['textTransform'] }}
      groundStyle={styles.ground}
    />
  );
});

const styles = StyleSheet.create({ ground: { paddingVertical: 20, paddingHorizontal: 30 } });
