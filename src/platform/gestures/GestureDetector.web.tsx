import { type ReactNode, useEffect, useLayoutEffect, useRef } from 'react';

import { followFinger } from './followFinger.web';
import { NativeGesture } from './NativeGesture.web';
import { PanGesture } from './PanGesture.web';

interface Props {
  gesture: PanGesture | NativeGesture;
  touchAction?: 'none' | 'pan-y'; // what the browser may still do with a finger
  children?: ReactNode; // one element
}

/** Applies a gesture to what it holds. */
export function GestureDetector({ gesture, touchAction = 'none', children }: Props) {
  const box = useRef<HTMLDivElement>(null);
  const latest = useRef(gesture);
  useLayoutEffect(() => {
    latest.current = gesture;
    const held = box.current?.firstElementChild;
    if (!(held instanceof HTMLElement)) return;
    if (gesture instanceof NativeGesture) {
      gesture.takePlaceIn(held);
      return;
    }
    held.style.touchAction = gesture.isEnabled ? touchAction : '';
    held.style.userSelect = gesture.isEnabled ? 'none' : '';
    for (const native of gesture.blocked) native.holdBack(gesture.isEnabled);
  }, [gesture, touchAction]);
  const isPan = gesture instanceof PanGesture;
  useEffect(() => {
    const pan = () => latest.current;
    if (!isPan || !box.current) return undefined;
    return followFinger(box.current, pan as () => PanGesture);
  }, [isPan]);
  return (
    <div ref={box} style={{ display: 'contents' }}>
      {children}
    </div>
  );
}
