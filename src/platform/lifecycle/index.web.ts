/*
 * Derives the app's state from the page's visibility. Browser events and tests go through the same
 * `report`, which holds the one current state and tells of changes.
 */
import { createEmitter } from '../emitter';
import { observe, onRaised } from '../testing/observe';
import type { AppStateName, Lifecycle } from './types';

const ofPage = (): AppStateName => (document.visibilityState === 'hidden' ? 'background' : 'active');

let current = ofPage();
const changes = createEmitter<[AppStateName, AppStateName]>();
const report = (state: AppStateName) => {
  // Leaving a page can bring both "visibilitychange" and "pagehide"; the second finds nothing new
  // and ends here.
  if (state === current) return;
  const previous = current;
  // Replaced before the emit, so a listener that calls state() gets the new name.
  current = state;
  changes.emit(state, previous);
};
document.addEventListener('visibilitychange', () => report(ofPage()));
window.addEventListener('pagehide', () => report('background'));
window.addEventListener('pageshow', () => report(ofPage())); // the browser's own Back may bring a kept page
onRaised('appState', report);

export const lifecycle: Lifecycle = observe(
  'lifecycle',
  {
    state: () => current,
    subscribe: changes.add,
    restart: async () => window.location.reload(),
    exit() {},
  },
  { restart: true },
);
