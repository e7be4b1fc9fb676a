import type { ReactNode } from 'react';
import { Pressable, type PressableProps } from 'react-native';

/** One for all: after a press on any of them, the others wait too. */
let guard: ReturnType<typeof setTimeout> | undefined;

interface Props extends Omit<PressableProps, 'children'> {
  debounce?: number; // ms
  children?: ReactNode;
}

export function AppTouchableWithoutFeedback({ debounce = 0, onPress, children, ...rest }: Props) {
  const press: PressableProps['onPress'] = event => {
    if (!onPress || guard !== undefined) return;
    guard = setTimeout(() => {
      guard = undefined;
    }, debounce);
    onPress(event);
  };
  return (
    <Pressable tabIndex={rest.accessible === false ? -1 : undefined} {...rest} onPress={press}>
      {children}
    </Pressable>
  );
}
