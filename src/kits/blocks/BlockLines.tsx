/*
 * Draws a block's HTML as plain lines on the block's own ground. The block's style is read once
 * for the box and once for the text: BlockGround gets the gradient and background, BlockHtml the
 * font size, letter spacing and colour.
 */
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';

import { fromPhp } from '@/common/records';
import { GUTTER } from '@/config/theme/dimensions';

import { BlockGround } from './BlockGround';
import { BlockHtml } from './BlockHtml';
import { getSizeWithUnit, letterSizeOf } from './blockLengths';
import { mergedStyle } from './blockStyle';
import type { BlockComponentProps } from './types';

interface Props
  extends BlockComponentProps, Pick<Parameters<typeof BlockHtml>[0], 'classesStyles' | 'linkStyle'> {
  html: string | undefined;
  usualSpacing: number | undefined; // between letters
  textStyle?: TextStyle;
  boxStyle?: StyleProp<ViewStyle>;
  groundStyle: StyleProp<ViewStyle>; // where the block has a colour of its own
}

/** Lines that end where their writer has ended them. */
export function BlockLines({ usualSpacing, textStyle, boxStyle, groundStyle, ...props }: Props) {
  const { block, global, fontFamilyStyle, wrapStyle } = props;
  const style = mergedStyle(block.style);
  const { gradient } = fromPhp(block.style);
  const { backgroundColor } = style;
  // groundStyle is added only with a gradient or a background colour, and wrapStyle comes last so
  // that it wins over both box styles. In the text, size and spacing are written after textStyle,
  // so textStyle can't set them; usualSpacing counts only where the block yields no spacing, and a
  // spacing of 0 stays 0.
  return (
    <BlockGround
      gradient={gradient}
      style={[
        styles.box,
        boxStyle,
        { backgroundColor },
        (gradient || backgroundColor) && groundStyle,
        wrapStyle,
      ]}
    >
      <BlockHtml
        {...props}
        baseStyle={[
          global.contentPlain,
          fontFamilyStyle,
          {
            ...textStyle,
            fontSize: letterSizeOf(style.fontSize),
            letterSpacing: getSizeWithUnit(style.letterSpacing) ?? usualSpacing,
            ...(typeof style.color === 'string' && { color: style.color }),
          },
          styles.text,
        ]}
      />
    </BlockGround>
  );
}

const styles = StyleSheet.create({
  box: { flex: 1, marginHorizontal: GUTTER },
  text: { flexShrink: 1 },
});
