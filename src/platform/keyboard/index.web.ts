/*
 * Plays the keyboard's part in a browser: a height raised through the testing layer becomes
 * frames, events and shared values. The module's `height` is the state they share; each raise
 * replaces it, and a hook that mounts later starts from it. Dismissing works on the real page
 * instead, on its focused field and on a hold.
 */
import { useEffect } from 'react';

import { type SharedValue, useSharedValue } from '../animation';
import { device } from '../device';
import { createEmitter } from '../emitter';
import { observe, onRaised } from '../testing/observe';
import { catchKeys } from './earlyKeys.web';
import { endHolding, holdKeyboard } from './holder';
import type { Keyboard, KeyboardFrame, KeyboardMove, KeyboardPhase } from './types';
import { endTyping, isFieldPressed } from './typing.web';
import './menuKey.web';
import './spaceKey.web';

/**
 * The frame lies at the window's lower edge: in a window 800 high, a height of 300 gives screenY
 * 500, and 0 gives 800, just out of sight.
 */
const frame = (height: number): KeyboardFrame => ({
  screenX: 0,
  screenY: window.innerHeight - height,
  width: window.innerWidth,
  height,
});

const events = {
  willShow: createEmitter<[KeyboardMove]>(),
  willHide: createEmitter<[KeyboardMove]>(),
  didShow: createEmitter<[KeyboardMove]>(),
  didHide: createEmitter<[KeyboardMove]>(),
};
const heights = createEmitter<[number]>();
let height = 0;

// A browser doesn't tell of its keyboard: only tests raise one.
onRaised('keyboard', next => {
  // Both frames are made before `height` is replaced, or start and end would be the same.
  const move = { start: frame(height), end: frame(next) };
  height = next;
  if (device.os === 'ios') events[next > 0 ? 'willShow' : 'willHide'].emit(move);
  heights.emit(next);
  events[next > 0 ? 'didShow' : 'didHide'].emit(move);
});

export const keyboard: Keyboard = observe(
  'keyboard',
  {
    on: (event, listener) => events[event].add(listener),
    dismiss() {
      // A click into a text field also reaches the press handlers around it; dismissing there
      // would close the field just chosen.
      if (isFieldPressed()) return;
      endTyping();
      endHolding();
    },
    holdFor: holdKeyboard,
    catchKeys,
    setInputMode() {},
  },
  {},
);

/** The keyboard's height and phase, on the thread that draws. */
export function useKeyboardMotion(): { height: SharedValue<number>; phase: SharedValue<KeyboardPhase> } {
  // A component that mounts while the keyboard is up begins at its height and as "open". Later
  // raises jump straight to "open" or "closed", without the phases between.
  const current = useSharedValue(height);
  const phase = useSharedValue<KeyboardPhase>(height > 0 ? 'open' : 'closed');
  useEffect(
    () =>
      heights.add(next => {
        current.set(next);
        phase.set(next > 0 ? 'open' : 'closed');
      }),
    [current, phase],
  );
  return { height: current, phase };
}
