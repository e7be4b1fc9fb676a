import { type ReactNode, useRef } from 'react';
import { Pressable, type PressableProps, type StyleProp, type View, type ViewStyle } from 'react-native';

export interface TouchableProps extends Omit<PressableProps, 'style' | 'children'> {
  style?: StyleProp<ViewStyle>;
  debounce?: number; // ms in which further presses are ignored
  activeOpacity?: number; // while pressed
  underlayColor?: string; // for touchables that have one
  'aria-pressed'?: boolean;
  children?: ReactNode;
  ref?: React.Ref<View>;
}

/** Fades while it is pressed. */
export function AppTouchableOpacity({
  style,
  debounce = 0,
  activeOpacity = 0.5,
  underlayColor: _underlayColor,
  onPress,
  children,
  ...rest
}: TouchableProps) {
  const lastPress = useRef(-Infinity);
  const press: PressableProps['onPress'] = event => {
    const now = Date.now();
    if (now - lastPress.current < debounce) return;
    lastPress.current = now;
    onPress?.(event);
  };
  return (
    <Pressable
      role="button"
      tabIndex={rest.accessible === false ? -1 : undefined} // browsers know no `accessible`
      aria-selected={rest['aria-pressed']} // phones know no pressed buttons, only selected ones
      {...rest}
      onPress={onPress ? press : undefined}
      style={({ pressed }) => [style, pressed && activeOpacity < 1 && { opacity: activeOpacity }]}
    >
      {children}
    </Pressable>
  );
}
