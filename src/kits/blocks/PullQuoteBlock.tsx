/*
 * Draws a quote as a framed box by splitting the block's style between two receivers. Background,
 * border, corners and padding go to the renderer of the HTML's figure element, and what concerns
 * letters goes to BlockHtml as the base style. The view outside only keeps the distance to the
 * screen's edges, unless the block is aligned "full".
 */
import { StyleSheet, type TextStyle, View } from 'react-native';

import { fromPhp } from '@/common/records';
import { GUTTER } from '@/config/theme/dimensions';
import { figurePullQuouteRenderer } from '@/content/html/renderers/figurePullQuouteRenderer';

import { BlockHtml } from './BlockHtml';
import { getSizeWithUnit } from './blockLengths';
import { calculateBorderRadius, cleanBlockStyle, crossSideOf } from './blockStyle';
import { perBlock } from './sameBlock';
import type { BlockComponentProps } from './types';

/**
 * The whole HTML is searched as text. Underline is looked for first, so a quote with both
 * decorations shows the underline alone, and a missing render gives "none".
 */
function decorationOf(render = ''): TextStyle['textDecorationLine'] {
  if (render.includes('underline')) return 'underline';
  return render.includes('line-through') ? 'line-through' : 'none';
}

/** A sentence that stands out of the text around it. */
export const PullQuoteBlock = perBlock(function PullQuoteBlock(props: BlockComponentProps) {
  const { block, global, colors, fontFamilyStyle, viewWidth, wrapStyle } = props;
  const style = fromPhp(block.style);
  const { layout = 'default', border, gradient, align } = style;
  // A missing layout counts as "default". Any layout without that word gets wide side padding and
  // text set to the left.
  const isColored = !String(layout).toLowerCase().includes('default');
  const clean = cleanBlockStyle(style);
  // Background and border leave the text style because the box draws them. The decoration is
  // dropped because it is read from the HTML instead.
  const { backgroundColor, borderColor, textDecoration: _decoration, ...text } = clean;
  // Percentages are parts of viewWidth: a radius of "5%" in a view of 360 becomes 18. Without a
  // border colour the frame takes that of the text, then the theme's.
  const box = {
    borderColor: borderColor ?? text.color ?? colors.textColor,
    borderWidth: getSizeWithUnit(border?.width, viewWidth) ?? undefined,
    backgroundColor: backgroundColor ?? colors.bodyFrontBg,
    paddingHorizontal: isColored ? 80 : 32,
    paddingVertical: 48,
    marginHorizontal: 0,
    alignItems: crossSideOf(style.textAlign),
    ...calculateBorderRadius(border?.radius, { base: viewWidth }),
  };
  // In baseStyle the block's text style may replace the defaults before it, but textAlign comes
  // last, so the layout alone decides it.
  return (
    <View style={[styles.outer, align !== 'full' && styles.side, wrapStyle]}>
      <BlockHtml
        {...props}
        html={block.render}
        renderers={{ figure: figurePullQuouteRenderer(box, gradient) }}
        tagsStyles={{ blockquote: styles.quote }}
        linkStyle={{ color: text.color ?? StyleSheet.flatten<TextStyle>(global.linkContent).color }}
        classesStyles={{ 'quote-caption': { fontStyle: 'italic', marginTop: isColored ? -16 : 16 } }}
        baseStyle={[
          styles.text,
          fontFamilyStyle,
          { textDecorationLine: decorationOf(block.render) },
          text,
          { textAlign: isColored ? 'left' : 'center' },
        ]}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  outer: { flex: 1 },
  side: { paddingHorizontal: GUTTER },
  text: { flexShrink: 1 },
  quote: { margin: 0, padding: 0, borderStartWidth: 0 }, // the figure is its box
});
