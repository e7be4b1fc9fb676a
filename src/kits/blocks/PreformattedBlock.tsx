import { StyleSheet, type TextStyle } from 'react-native';

import { fromPhp } from '@/common/records';
import { GUTTER } from '@/config/theme/dimensions';

import { BlockGround } from './BlockGround';
import { BlockHtml } from './BlockHtml';
import { convertUnitLengthToNativeLength, getSizeWithUnit } from './blockLengths';
import { mergedStyle } from './blockStyle';
import { perBlock } from './sameBlock';
import type { BlockComponentProps } from './types';

/** Between letters. */
const usualSpacing: Readonly<Record<string, number>> = { 'core/preformatted': 1.25, 'core/verse': 0.25 };

const sides = {
  'has-text-align-left': { textAlign: 'left' },
  'has-text-align-center': { textAlign: 'center' },
  'has-text-align-right': { textAlign: 'right' },
} as const;

/** Texts whose lines end where the writer has ended them; verses too. */
export const PreformattedBlock = perBlock(function PreformattedBlock(props: BlockComponentProps) {
  const { block, global, fontFamilyStyle, wrapStyle } = props;
  const style = mergedStyle(block.style);
  const { gradient } = fromPhp(block.style);
  const { backgroundColor } = style;
  return (
    <BlockGround
      gradient={gradient}
      style={[styles.box, { backgroundColor }, (gradient || backgroundColor) && styles.ground, wrapStyle]}
    >
      <BlockHtml
        {...props}
        html={block.render}
        classesStyles={sides}
        linkStyle={{ color: StyleSheet.flatten<TextStyle>(global.linkContent).color }}
        baseStyle={[
          global.contentPlain,
          fontFamilyStyle,
          {
            textTransform: style.textTransform as TextStyle['textTransform'],
            fontSize: convertUnitLengthToNativeLength(style.fontSize),
            letterSpacing: getSizeWithUnit(style.letterSpacing) ?? usualSpacing[block.type],
            ...(typeof style.color === 'string' && { color: style.color }),
          },
          styles.text,
        ]}
      />
    </BlockGround>
  );
});

const styles = StyleSheet.create({
  box: { flex: 1, marginHorizontal: GUTTER },
  ground: { paddingVertical: 20, paddingHorizontal: 30 },
  text: { flexShrink: 1 },
});
