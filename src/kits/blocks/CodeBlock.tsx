import { StyleSheet } from 'react-native';

import { fromPhp } from '@/common/records';
import { GUTTER } from '@/config/theme/dimensions';

import { BlockGround } from './BlockGround';
import { BlockHtml } from './BlockHtml';
import { convertUnitLengthToNativeLength, getSizeWithUnit } from './blockLengths';
import { mergedStyle } from './blockStyle';
import { perBlock } from './sameBlock';
import type { BlockComponentProps } from './types';

const usualSpacing = 1.25; // between letters

export const CodeBlock = perBlock(function CodeBlock(props: BlockComponentProps) {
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
        // Blanks and ends of lines count.
        html={block.render?.replace(/<(\/?)code\b/gi, '<$1pre')}
        baseStyle={[
          global.contentPlain,
          fontFamilyStyle,
          {
            fontSize: convertUnitLengthToNativeLength(style.fontSize),
            letterSpacing: getSizeWithUnit(style.letterSpacing) ?? usualSpacing,
            ...(typeof style.color === 'string' && { color: style.color }),
          },
          styles.text,
        ]}
      />
    </BlockGround>
  );
});

const styles = StyleSheet.create({
  box: { flex: 1, marginHorizontal: GUTTER, paddingVertical: 5 },
  ground: { paddingHorizontal: 15 },
  text: { flexShrink: 1 },
});
