/*
 * Lays a spinner and a refresh button over a scroll view. While a refresh is possible, watchPull
 * listens on the frame and reports back: the distance moves the spinner, a long enough pull calls
 * onRefresh, and a wheel turned up shows the button. Once the parent sets refreshing, listeners
 * and button go, and the spinner stays until it is false again.
 */
import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View, type ViewStyle } from 'react-native';

import { Element } from '../Element.web';
import { useEffectEvent } from '../useEffectEvent';
import type { PullToRefreshProps } from './types';
import { watchPull } from './watchPull.web';

/**
 * Reached with the finger 96 px down, as watchPull halves the way; the 70 px that start a refresh
 * put the spinner at 35.
 */
const lowest = 48; // points that the spinner follows the finger

/** Lists are pulled by touch. A wheel turned up at the top, or the tab key, brings a button. */
export function PullToRefresh(props: PullToRefreshProps) {
  const { refreshing, onRefresh, enabled = true, tintColor, progressViewOffset = 0, style, children } = props;
  const frame = useRef<View>(null);
  const isOn = enabled && !refreshing && Boolean(onRefresh);
  const [pull, setPull] = useState(0);
  const [isOffered, setOffered] = useState(false);
  const done = useEffectEvent(() => onRefresh?.());
  // Depends on isOn alone, so a render with a new onRefresh doesn't take the listeners away in the
  // middle of a pull.
  useEffect(() => {
    const node = frame.current as unknown as HTMLElement | null;
    // watchPull takes the first child for the list that scrolls, so without one there is nothing
    // to watch.
    if (!isOn || !node?.firstElementChild) return undefined;
    return watchPull(node, { move: setPull, done: () => done(), offer: setOffered });
  }, [isOn]);
  const top = progressViewOffset + 8;
  return (
    <View ref={frame} style={[style, styles.frame]}>
      {children}
      {refreshing || pull > 0 ? (
        <View style={[styles.chip, styles.spinner, { top: top + Math.min(pull, lowest) }]}>
          <ActivityIndicator color={tintColor ?? '#5c6068'} size="small" />
        </View>
      ) : null}
      {isOn ? (
        <Element
          as="button"
          type="button"
          onClick={() => {
            setOffered(false);
            onRefresh?.();
          }}
          onFocus={() => setOffered(true)}
          onBlur={() => setOffered(false)}
          style={[styles.chip, styles.button, { top }, isOffered ? undefined : styles.unseen]}
        >
          {props.label ?? 'Refresh'}
        </Element>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  // The list inside scrolls, not this frame, which gets the list's style.
  frame: { overflowX: 'hidden', overflowY: 'hidden' } as ViewStyle,
  chip: {
    position: 'absolute',
    alignSelf: 'center',
    zIndex: 1,
    borderRadius: 18,
    borderWidth: 0,
    backgroundColor: '#ffffff',
    boxShadow: '0 2px 10px rgba(0,0,0,0.25)',
  },
  spinner: { padding: 8, pointerEvents: 'none' },
  button: { paddingHorizontal: 16, height: 36, cursor: 'pointer' },
  unseen: { opacity: 0, pointerEvents: 'none' },
});
