/*
 * Uses the browser's `inert` to shut a covered layer off and moves the focus as dialogs open and
 * close.
 */
import { useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';

import type { LayerProps } from './layerProps';

/** A covered layer takes no keys either; it gets the focus back when it is uncovered. */
export function Layer({ isCovered, isDialog = false, style, children }: LayerProps) {
  const view = useRef<View>(null);
  const focused = useRef<HTMLElement>(null);
  useLayoutEffect(() => {
    const node = view.current as unknown as HTMLElement;
    // Must be noted before `inert` is set, since that takes the focus away from elements inside.
    if (isCovered) focused.current = document.activeElement as HTMLElement | null;
    node.inert = isCovered;
    if (isCovered) return;
    // A dialog without a remembered focus starts at its first field or button; the app's own layer
    // has no such start.
    const first = isDialog ? node.querySelector<HTMLElement>('input, select, [role="button"]') : null;
    (focused.current ?? first)?.focus({ preventScroll: true });
  }, [isCovered, isDialog]);
  return (
    <View ref={view} style={style}>
      {children}
    </View>
  );
}
