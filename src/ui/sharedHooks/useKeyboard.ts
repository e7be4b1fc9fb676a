import { useEffect, useState } from 'react';

import { device } from '@/platform/device';
import { keyboard } from '@/platform/keyboard';
import type { KeyboardFrame } from '@/platform/keyboard/types';

const nowhere: KeyboardFrame = Object.freeze({ screenX: 0, screenY: 0, width: 0, height: 0 });
const atStart = { keyboardShown: false, coordinates: { start: nowhere, end: nowhere }, keyboardHeight: 0 };

/** iOS tells before the keyboard moves, Android after. */
const [shown, hidden] =
  device.os === 'ios' ? (['willShow', 'willHide'] as const) : (['didShow', 'didHide'] as const);

/** Whether the keyboard is there. Its last height stays known after it has gone. */
export function useKeyboard() {
  const [state, setState] = useState(atStart);
  useEffect(() => {
    const stops = [
      keyboard.on(shown, coordinates =>
        setState({ keyboardShown: true, coordinates, keyboardHeight: coordinates.end.height }),
      ),
      keyboard.on(hidden, coordinates =>
        setState(before => ({ ...before, keyboardShown: false, coordinates })),
      ),
    ];
    return () => stops.forEach(stop => stop());
  }, []);
  return state;
}
