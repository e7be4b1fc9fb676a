/*
 * In browsers Ctrl+Shift+M or a raised 'shake' calls the listeners.
 */
import { createEmitter } from '../emitter';
import { observe, onRaised } from '../testing/observe';
import type { Shake } from './types';

let shakes = createEmitter<[]>();
// Stays for the page's life and reads `shakes` anew each time, so `removeAll` need not touch it.
window.addEventListener('keydown', event => {
  if (event.ctrlKey && event.shiftKey && event.key.toLowerCase() === 'm') shakes.emit();
});
onRaised('shake', () => shakes.emit());

export const shake: Shake = observe(
  'shake',
  {
    onShake: listener => shakes.add(listener),
    removeAll() {
      shakes = createEmitter();
    },
  },
  {},
);
