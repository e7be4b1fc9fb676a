import type { Ref } from 'react';
import type { ScrollView, ScrollViewProps } from 'react-native';

import type { Unsubscribe } from '../types';

export interface KeyboardFrame {
  screenX: number;
  screenY: number;
  width: number;
  height: number;
}

export interface KeyboardMove {
  start: KeyboardFrame;
  end: KeyboardFrame;
}

export interface Keyboard {
  /** "willShow" and "willHide" come on iOS only. */
  on(
    event: 'willShow' | 'willHide' | 'didShow' | 'didHide',
    listener: (move: KeyboardMove) => void,
  ): Unsubscribe;
  dismiss(): void;
  /** A web page has the keyboard now, and lets go when somebody dismisses it. */
  holdFor(letGo: () => void): Unsubscribe;
  /** Keys pressed before the text is there for which they are meant. Phones show theirs only with it. */
  catchKeys(): () => string;
  setInputMode(mode: 'resize' | 'pan'): void; // Android
}

export type KeyboardPhase = 'unknown' | 'opening' | 'open' | 'closing' | 'closed';

export interface ScrollAboveKeyboardProps extends ScrollViewProps {
  ref?: Ref<ScrollView>;
  distance?: number; // points between the focused field and the keyboard
}
