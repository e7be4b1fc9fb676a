import { throwLater } from '../emitter';
import { endTyping } from '../keyboard/typing.web';
import { observe, onRaised } from '../testing/observe';
import type { BackKey } from './types';

const handlers: { handle(): boolean }[] = [];

const press = (): boolean =>
  [...handlers].reverse().some(({ handle }) => {
    try {
      return handle();
    } catch (error) {
      throwLater(error);
      return false;
    }
  });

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

// As on phones, the first press only puts the keyboard away. On its way down to the focused element: text fields keep the keys to themselves.
window.addEventListener(
  'keydown',
  event => {
    if (event.key !== 'Escape' || event.isComposing || !(endTyping() || press())) return;
    event.preventDefault();
    event.stopPropagation();
  },
  true,
);
onRaised('back', press);

let isGuarding = false;

export const backKey: BackKey = observe(
  'backKey',
  {
    subscribe(handle) {
      if (!isGuarding) guardHistory();
      isGuarding = true;
      const entry = { handle };
      handlers.push(entry);
      return () => {
        const at = handlers.indexOf(entry);
        if (at >= 0) handlers.splice(at, 1);
      };
    },
  },
  {},
);
