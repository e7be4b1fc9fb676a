import type { Unsubscribe } from '../types';

export interface KeyboardFrame {
  screenX: number;
  screenY: number;
  width: number;
  height: number;
}

// setInputMode: Android
export interface Keyboard {
  on(
    event: 'willShow' | 'willHide' | 'didShow' | 'didHide',
    listener: (move: { start: KeyboardFrame; end: KeyboardFrame }) => void,
  ): Unsubscribe; // will…: iOS only
  dismiss(): void;
  setInputMode(mode: 'resize' | 'pan'): void;
}

export type KeyboardPhase = 'unknown' | 'opening' | 'open' | 'closing' | 'closed';
