import { useEffect } from 'react';
import { type SharedValue, useSharedValue } from 'react-native-reanimated';

import { createEmitter } from '../emitter';
import { observe, onRaised } from '../testing/observe';
import type { Keyboard, KeyboardFrame, KeyboardPhase } from './types';

type Move = { start: KeyboardFrame; end: KeyboardFrame };

const frame = (height: number): KeyboardFrame => ({
  screenX: 0,
  screenY: window.innerHeight - height,
  width: window.innerWidth,
  height,
});

const events = {
  willShow: createEmitter<[Move]>(),
  willHide: createEmitter<[Move]>(),
  didShow: createEmitter<[Move]>(),
  didHide: createEmitter<[Move]>(),
};
const heights = createEmitter<[number]>();
let height = 0;

// A browser doesn't tell of its keyboard: only tests raise one.
onRaised('keyboard', next => {
  const move = { start: frame(height), end: frame(next) };
  height = next;
  heights.emit(next);
  for (const event of next > 0 ? (['willShow', 'didShow'] as const) : (['willHide', 'didHide'] as const))
    events[event].emit(move);
});

export const keyboard: Keyboard = observe(
  'keyboard',
  {
    on: (event, listener) => events[event].add(listener),
    dismiss: () => (document.activeElement as HTMLElement | null)?.blur(),
    setInputMode() {},
  },
  {},
);

export function useKeyboardMotion(): { height: SharedValue<number>; phase: SharedValue<KeyboardPhase> } {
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
