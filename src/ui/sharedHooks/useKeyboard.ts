import { useSyncExternalStore } from 'react';

import { device } from '@/platform/device';
import { createEmitter } from '@/platform/emitter';
import { keyboard } from '@/platform/keyboard';
import type { KeyboardFrame } from '@/platform/keyboard/types';

const nowhere: KeyboardFrame = Object.freeze({ screenX: 0, screenY: 0, width: 0, height: 0 });

/** Kept for all: what is drawn while the keyboard is up has missed its coming. */
let state = { keyboardShown: false, coordinates: { start: nowhere, end: nowhere }, keyboardHeight: 0 };
const changes = createEmitter<[]>();
const change = (next: typeof state) => {
  state = next;
  changes.emit();
};

/** iOS tells before the keyboard moves, Android after. */
const [shown, hidden] =
  device.os === 'ios' ? (['willShow', 'willHide'] as const) : (['didShow', 'didHide'] as const);
keyboard.on(shown, coordinates =>
  change({ keyboardShown: true, coordinates, keyboardHeight: coordinates.end.height }),
);
keyboard.on(hidden, coordinates => change({ ...state, keyboardShown: false, coordinates }));

const read = () => state;

/** Whether the keyboard is there. Its last height stays known after it has gone. */
export const useKeyboard = () => useSyncExternalStore(changes.add, read, read);
