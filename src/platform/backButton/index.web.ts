import { observe, onRaised } from '../testing/observe';
import type { BackButton } from './types';

const handlers: (() => boolean)[] = [];

/** The newest handler is asked first. */
const press = (): boolean => [...handlers].reverse().some(handle => handle());

/**
 * The browser's own Back is the phone's back key: one entry of the history lies in front of the page's and is
 * put back after each press, so that the page stays as long as somebody handles the key.
 */
function guardHistory() {
  const entry = { backKey: true };
  if (!(window.history.state as typeof entry | null)?.backKey) window.history.pushState(entry, '');
  window.addEventListener('popstate', () => {
    if (press()) window.history.pushState(entry, '');
    else window.history.back();
  });
}

window.addEventListener('keydown', event => {
  if (event.key === 'Escape' && !event.defaultPrevented && press()) event.preventDefault();
});
onRaised('back', () => void press());

let isGuarding = false;

export const backButton: BackButton = observe(
  'backButton',
  {
    subscribe(handler) {
      if (!isGuarding) guardHistory();
      isGuarding = true;
      const entry = () => handler();
      handlers.push(entry);
      return () => {
        const at = handlers.indexOf(entry);
        if (at >= 0) handlers.splice(at, 1);
      };
    },
  },
  {},
);
