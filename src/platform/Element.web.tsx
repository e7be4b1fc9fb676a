import type { CSSProperties, JSX } from 'react';
import type { ImageStyle, StyleProp, TextStyle, ViewStyle } from 'react-native';
import { unstable_createElement as createElement, useLocaleContext } from 'react-native-web';

type Tag = keyof JSX.IntrinsicElements;
type Props<T extends Tag> = Omit<JSX.IntrinsicElements[T], 'style'> & {
  as: T;
  style?: StyleProp<ViewStyle | TextStyle | ImageStyle | CSSProperties>;
};

/** An HTML element, for what the toolkit has no component for, in the toolkit's styles. */
export function Element<T extends Tag>({ as, ...props }: Props<T>) {
  const { direction } = useLocaleContext();
  return createElement(as, props, { writingDirection: direction });
}
