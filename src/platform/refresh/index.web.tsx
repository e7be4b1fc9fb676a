import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import createElement from 'react-native-web/dist/exports/createElement';

import type { PullToRefreshProps } from './types';

const pullNeeded = 70; // px that a finger draws the list down
const resistance = 0.5;

/** Pulling by touch, and a button for the mouse that shows at the top of the list. */
export function PullToRefresh(props: PullToRefreshProps & { style?: StyleProp<ViewStyle> }) {
  const { refreshing, onRefresh, enabled = true, tintColor, progressViewOffset = 0, children, style } = props;
  const frame = useRef<View>(null);
  const [pull, setPull] = useState(0);
  const [isAtTop, setIsAtTop] = useState(true);
  const isOn = enabled && Boolean(onRefresh);
  const latest = useRef(onRefresh);
  useEffect(() => {
    latest.current = onRefresh;
  });

  useEffect(() => {
    const node = frame.current as unknown as HTMLElement | null;
    const list = node?.firstElementChild as HTMLElement | null;
    if (!node || !list || !isOn) return undefined;
    let start: number | undefined;
    let distance = 0;
    const begin = (event: TouchEvent) => {
      start = list.scrollTop <= 0 ? event.touches[0]?.clientY : undefined;
    };
    const move = (event: TouchEvent) => {
      if (start === undefined) return;
      distance = Math.max(0, (event.touches[0]?.clientY ?? start) - start) * resistance;
      setPull(distance);
    };
    const end = () => {
      if (distance >= pullNeeded * resistance) latest.current?.();
      start = undefined;
      distance = 0;
      setPull(0);
    };
    const scroll = () => setIsAtTop(list.scrollTop <= 0);
    node.addEventListener('touchstart', begin, { passive: true });
    node.addEventListener('touchmove', move, { passive: true });
    node.addEventListener('touchend', end);
    list.addEventListener('scroll', scroll, { passive: true });
    return () => {
      node.removeEventListener('touchstart', begin);
      node.removeEventListener('touchmove', move);
      node.removeEventListener('touchend', end);
      list.removeEventListener('scroll', scroll);
    };
  }, [isOn]);

  const isShown = refreshing || pull > 0;
  return (
    <View ref={frame} style={[styles.frame, style]}>
      {children}
      {isShown && (
        <View style={[styles.spinner, { top: progressViewOffset + Math.min(pull, pullNeeded) }]}>
          <ActivityIndicator color={tintColor ?? '#888'} />
        </View>
      )}
      {isOn && isAtTop && !isShown
        ? createElement('button', {
            type: 'button',
            className: 'mouse-refresh',
            onClick: () => onRefresh?.(),
            style: [styles.button, { top: progressViewOffset + 8 }],
            children: 'Refresh',
          })
        : null}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1, overflow: 'hidden' },
  spinner: { position: 'absolute', alignSelf: 'center', pointerEvents: 'none' },
  button: {
    position: 'absolute',
    alignSelf: 'center',
    borderRadius: 14,
    paddingHorizontal: 12,
    paddingVertical: 5,
  },
});
