import type { Unsubscribe } from '../types';

let leave: (() => void) | undefined;

/** Neither the toolkit nor the system's own call takes the keyboard from a web page: the page has to let go. */
export function holdKeyboard(letGo: () => void): Unsubscribe {
  leave = letGo;
  return () => {
    if (leave === letGo) leave = undefined;
  };
}

export const endHolding = () => leave?.();
