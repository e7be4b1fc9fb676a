/*
 * Two lines and a tail ellipsis are defaults that a caller's props override, while `style` only
 * adds to the theme's.
 */
import { Text, type TextProps } from 'react-native';

import type { GlobalStyles } from '@/config/theme/globalStyle';

export const ItemTitle = ({ global, style, ...rest }: TextProps & { global: GlobalStyles }) => (
  <Text numberOfLines={2} ellipsizeMode="tail" {...rest} style={[global.itemTitle, style]} />
);
