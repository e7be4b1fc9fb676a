/*
 * Draws the platform's spinner by default, or a fading placeholder when `showLegacyLoader` is
 * false.
 */
import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';

import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';

import { type BlockType, FadingLoader } from './FadingLoader';

interface Props extends ActivityIndicatorProps {
  colors: ThemeColors;
  global?: GlobalStyles;
  navigation?: { isFocused(): boolean };
  showLegacyLoader?: boolean; // false: a pulsing line in place of the spinner
  type?: BlockType;
  width?: number | `${number}%`;
}

export function AppActivityIndicator(props: Props) {
  const {
    colors,
    global,
    navigation,
    showLegacyLoader = true,
    type = 'textLine',
    width = '50%',
    ...rest
  } = props;
  // The remaining props come last, so a caller's `size` or `color` wins over these two.
  if (showLegacyLoader) return <ActivityIndicator size="large" color={colors.textIconColor} {...rest} />;
  // The fading loader needs both; without either of them nothing is drawn. The spinner's remaining
  // props aren't handed on to it.
  if (!global || !navigation) return null;
  return <FadingLoader colors={colors} global={global} navigation={navigation} type={type} width={width} />;
}
