/*
 * Lays the pieces of a text block, words and inline pictures, side by side in a wrapping row. The
 * block's style is merged with that of the block around it, cleaned, and split in two: the row
 * takes background, gradient and alignment, the letters take the rest. Text pieces go through
 * BlockHtml with that letter style, pictures through AutoSizeImage.
 */
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';

import { fromPhp } from '@/common/records';
import type { BlockRecord } from '@/records/pages';
import { AutoSizeImage } from '@/ui/images/AutoSizeImage';

import { BlockGround } from './BlockGround';
import { BlockHtml } from './BlockHtml';
import { getSizeWithUnit, letterSizeOf } from './blockLengths';
import { cleanBlockStyle, mergedStyle, sideOf } from './blockStyle';
import { paragraphHtml } from './blockTexts';
import { perBlock } from './sameBlock';
import type { BlockComponentProps } from './types';

/**
 * Content that is not a list counts as no pieces, so the row is drawn empty.
 */
const piecesOf = (content: BlockRecord['content']) => (Array.isArray(content) ? content : []);

export interface ParagraphBlockProps extends BlockComponentProps {
  containerStyle?: StyleProp<TextStyle>;
}

export const ParagraphBlock = perBlock(function ParagraphBlock(props: ParagraphBlockProps) {
  const { block, global, calcFontSize, fontFamilyStyle, wrapStyle } = props;
  const style = fromPhp(block.style);
  const outer = fromPhp(style.parent_style);
  const merged = mergedStyle(style);
  const usualSize = StyleSheet.flatten(global.textHtml).fontSize;
  // A size that is missing or can't be drawn gives way to the theme's, and cleanBlockStyle puts 17
  // where that is missing too.
  const clean = cleanBlockStyle({ ...merged, fontSize: letterSizeOf(merged.fontSize) ?? usualSize });
  // These three are taken out because each is converted below before it may reach a text style.
  const { textDecoration, fontSize, letterSpacing, ...rest } = clean;
  const size = calcFontSize(fontSize ?? 0);
  // The order matters: `rest` still holds a lineHeight made from the unscaled size, and the one
  // below must replace it. A scaled size of 20 gives lines of 29.4.
  const text: TextStyle = {
    ...rest,
    fontSize: size,
    lineHeight: size * 1.47,
    ...(letterSpacing !== undefined && { letterSpacing: getSizeWithUnit(letterSpacing) ?? undefined }),
    ...(textDecoration !== undefined && {
      textDecorationLine: textDecoration as TextStyle['textDecorationLine'],
    }),
  };
  const gradient = style.gradient ?? outer.gradient;
  const { backgroundColor } = clean;
  // The row already paints the background. Painted again behind the letters, a half transparent
  // colour would look darker there.
  const own: TextStyle = { ...text, backgroundColor: undefined };
  // Later styles win, so a justifyContent from the block around it replaces the side taken from
  // the text's own alignment.
  return (
    <BlockGround
      gradient={gradient}
      style={[
        styles.row,
        { backgroundColor, justifyContent: sideOf(clean.textAlign) ?? 'flex-start' },
        (backgroundColor || gradient) && styles.box,
        wrapStyle,
        outer.justifyContent ? { justifyContent: sideOf(outer.justifyContent) } : undefined,
      ]}
    >
      {piecesOf(block.content).map((piece, index) => {
        // The pieces of a text have nothing but their place.
        if ('src' in piece)
          return (
            <View key={index} style={{ width: getSizeWithUnit(style.width) ?? undefined }}>
              <AutoSizeImage url={piece.src} resizeMode="contain" style={styles.picture} />
            </View>
          );
        // A closing tag standing alone has nothing to show and would only add an empty item to the
        // row.
        if (piece.data === '</p>') return null;
        return (
          <BlockHtml
            key={index}
            {...props}
            html={paragraphHtml(piece.data)}
            containerStyle={styles.text}
            baseStyle={[props.containerStyle, global.content, fontFamilyStyle, own]}
            linkStyle={[global.linkContent, fontFamilyStyle, own]}
            tagsStyles={{ p: [fontFamilyStyle, own, styles.paragraph] }}
          />
        );
      })}
    </BlockGround>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', marginHorizontal: 15 },
  box: { padding: 15 },
  text: { maxWidth: '100%' },
  picture: { marginEnd: 5 },
  paragraph: { marginVertical: 0 },
});
