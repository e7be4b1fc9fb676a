/*
 * Wraps Pressable as a button that changes its background while it is pressed.
 */
import type { ReactNode } from 'react';
import { Pressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';

interface Props extends Pick<
  PressableProps,
  'onPress' | 'onPressIn' | 'onPressOut' | 'onLayout' | 'accessibilityLabel' | 'disabled'
> {
  underlayColor?: string; // while pressed
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/**
 * The pressed background follows the caller's style in the list and so replaces its
 * backgroundColor until the press ends.
 */
export const AppPressable = ({ underlayColor, style, children, ...rest }: Props) => (
  <Pressable
    role="button"
    {...rest}
    style={({ pressed }) => [style, pressed && { backgroundColor: underlayColor }]}
  >
    {children}
  </Pressable>
);
