import { type ReactNode, useEffect, useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { useEffectEvent } from '@/platform/useEffectEvent';

interface Props {
  onPress?: () => void;
  children?: ReactNode;
}

const keys = ['Enter', ' '];

/** Shows what members can do. Whatever a guest presses in it, by finger, key or reader, is the guard's press. */
export function GuestGuard({ onPress, children }: Props) {
  const inside = useRef<View>(null);
  const press = useEffectEvent(() => onPress?.());

  // Keys and readers of a browser reach controls that take no touch.
  useEffect(() => {
    const node = inside.current as Partial<HTMLElement> | null;
    const take = (event: Event) => {
      if ('key' in event && !keys.includes(event.key as string)) return;
      event.preventDefault();
      event.stopPropagation();
      if (event.type !== 'keyup') press();
    };
    const types = ['click', 'keydown', 'keyup'];
    for (const type of types) node?.addEventListener?.(type, take, true);
    return () => {
      for (const type of types) node?.removeEventListener?.(type, take, true);
    };
  }, []);

  return (
    <Pressable onPress={onPress}>
      <View ref={inside} style={styles.untouched}>
        {children}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({ untouched: { pointerEvents: 'none' } });
