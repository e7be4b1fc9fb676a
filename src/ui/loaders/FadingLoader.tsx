/*
 * Turns a kind of content into the size, rounding and colours of a pulsing block and hands them to
 * `FadeLoading`. Explicit measures come first; avatars and lines fall back on the theme's styles,
 * so that they follow its sizes. As `FadeLoading` keeps the looks of its first render, later
 * changes of size, colour, duration or `showLoader` don't reach a mounted block, while `animated`
 * and the children do.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';

import { lightenColor } from '@/common/colors';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';

import { FadeLoading } from './FadeLoading';

export type BlockType = 'textLine' | 'metaTextLine' | 'avatar' | 'image';

interface Measures {
  height?: number;
  width?: number | `${number}%`;
  size?: number;
  borderRadius?: number;
}

interface Props extends Measures {
  colors: ThemeColors;
  global: GlobalStyles;
  duration?: number;
  showLoader?: boolean;
  animated?: boolean;
  style?: StyleProp<ViewStyle>;
  type?: BlockType;
  children?: ReactNode;
  navigation?: { isFocused(): boolean };
}

/** What a placeholder of a feature's own rows is given. */
export interface WaitingProps {
  colors: ThemeColors;
  global: GlobalStyles;
  navigation?: { isFocused(): boolean };
  count?: number;
  delay?: number; // ms; without one it shows at once
}

const fontSizeOf = (style: unknown) => StyleSheet.flatten(style as TextStyle).fontSize ?? 16;

/** As large as what will come in its place. */
export function blockStyle(type: BlockType, global: GlobalStyles, measures: Measures): ViewStyle {
  const { height, width, size, borderRadius } = measures;
  // The theme is not asked about images: a measure that the caller leaves out stays undefined, for
  // `style` or the layout to settle.
  if (type === 'image') return { height, width, borderRadius };
  if (type === 'avatar') {
    const avatar = StyleSheet.flatten(global.itemAvatar) as { width?: number; height?: number };
    const side = size ?? avatar.width;
    // A given `borderRadius` is halved here, unlike for the other types: a size of 40 and a
    // `borderRadius` of 40 both end as 20, a circle for a block of 40.
    return { height: size ?? avatar.height, width: side, borderRadius: (borderRadius ?? side ?? 0) / 2 };
  }
  const isMeta = type === 'metaTextLine';
  // A line is as high as its font size, 16 if the style names none: a font of 14 gives a bar 14
  // high with a radius of 7. The default radius follows the font even when `height` is given.
  const line = fontSizeOf(isMeta ? global.itemMeta : global.text);
  return {
    height: height ?? line,
    width: width ?? (isMeta ? '50%' : '100%'),
    borderRadius: borderRadius ?? line / 2,
  };
}

/** A pulsing block in the shape of the content that is on its way. */
export function FadingLoader(props: Props) {
  const { colors, global, type = 'textLine', navigation, animated = true } = props;
  // An empty loader colour counts as none. The second colour tests the same field, so the two ends
  // of the pulse come from the same source.
  const primary = colors.contentLoaderColor || colors.softGround;
  return (
    <FadeLoading
      style={[blockStyle(type, global, props), props.style]}
      primaryColor={primary}
      secondaryColor={colors.contentLoaderColor ? lightenColor(primary, 5) : colors.markedGround}
      duration={props.duration ?? 3000}
      visible={props.showLoader ?? true}
      animated={animated && (navigation?.isFocused() ?? true)}
    >
      {props.children}
    </FadeLoading>
  );
}
