/*
 * Draws one button as a link around a coloured box with an HTML label. Its look is put together
 * from the style of the surrounding buttons, its own style and the theme's defaults, in rising
 * order of precedence for the first two, with the theme filling what both leave open. LinkWrapper
 * gets the address and a label without tags, BlockGround the box, BlockHtml the text.
 */
import { StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';

import { fromPhp } from '@/common/records';
import { stripHTMLTags } from '@/common/text';
import { useWindowWidth } from '@/config/theme/windowSize';
import type { BlockRecord, BlockStyle } from '@/records/pages';

import { BlockGround } from './BlockGround';
import { BlockHtml } from './BlockHtml';
import { cleanBlockStyle } from './blockStyle';
import { LinkWrapper } from './LinkWrapper';
import type { BlockComponentProps } from './types';

type Button = NonNullable<BlockRecord['buttonData']>[number];

interface Props extends Omit<BlockComponentProps, 'block'> {
  block: Button | BlockRecord;
  parent_style?: Partial<BlockStyle>; // of the buttons that it is one of
}

/** A button of the site's editor: leads to its link. */
export function ButtonBlock({ block, parent_style, ...props }: Props) {
  const { global, colors, fontFamilyStyle, wrapStyle, htmlHandleClicks } = props;
  const windowWidth = useWindowWidth();
  const own = fromPhp(block.style);
  const { button_text: label = '', url } = fromPhp(block.data as Button['data']);
  const style = cleanBlockStyle({ ...parent_style, ...own });
  const { width, color, fontSize = 17, borderRadius, backgroundColor } = style;
  // Read from the button's own style, so a button_style on the parent doesn't make an outline.
  const isOutline = own.button_style === 'outline';
  const ground = isOutline ? 'transparent' : colors.defaultBlockButtonBackgroundColor;
  // Picks out single corners such as borderTopLeftRadius and passes over names like
  // borderTopColor. They are applied after borderRadius, so a corner with its own value keeps it
  // while the others take the common one.
  const corners = Object.fromEntries(
    Object.entries(style).filter(([name]) => /^border(Top|Bottom)(Left|Right)Radius$/.test(name)),
  ) as ViewStyle;
  // The border takes its colour from here too, so an outline always matches its label.
  const text: TextStyle = {
    textDecorationLine: style.textDecoration as TextStyle['textDecorationLine'],
    textTransform: style.textTransform,
    letterSpacing: style.letterSpacing,
    fontStyle: style.fontStyle,
    fontWeight: style.fontWeight,
    color: color ?? (isOutline ? colors.textColor : colors.whiteColor),
    textAlign: 'center',
  };
  // A numeric width is a percentage of the row, so 50 becomes 50%; a string is used as it stands,
  // and without a width the button is as wide as its surroundings let it be.
  return (
    <View
      style={[
        styles.outer,
        width !== undefined && { width: typeof width === 'number' ? `${width}%` : width },
        wrapStyle,
      ]}
    >
      <LinkWrapper linkSrc={url} label={stripHTMLTags(label)} htmlHandleClicks={htmlHandleClicks}>
        <BlockGround
          gradient={typeof own.gradient === 'string' ? own.gradient : undefined}
          style={[
            styles.button,
            {
              backgroundColor: backgroundColor ?? ground,
              borderRadius: typeof borderRadius === 'number' ? borderRadius : 32,
              borderWidth: isOutline ? 2 : 0,
              borderColor: text.color,
              minWidth: 0.25 * (typeof width === 'number' ? width : windowWidth),
            },
            corners,
          ]}
        >
          <BlockHtml
            {...props}
            html={label}
            baseStyle={[global.buttonText, text, fontFamilyStyle, { fontSize }]}
            linkStyle={{ textDecorationLine: 'none', color: text.color }}
          />
        </BlockGround>
      </LinkWrapper>
    </View>
  );
}

const styles = StyleSheet.create({
  outer: { paddingHorizontal: 15 },
  button: {
    minHeight: 48,
    paddingHorizontal: 20,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
});
