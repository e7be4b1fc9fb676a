import { createEmitter } from '../emitter';
import { observe, onRaised } from '../testing/observe';
import type { AppStateName, Lifecycle } from './types';

const ofPage = (): AppStateName => (document.visibilityState === 'hidden' ? 'background' : 'active');

let current = ofPage();
const changes = createEmitter<[AppStateName, AppStateName]>();
const report = (state: AppStateName) => {
  if (state === current) return;
  const previous = current;
  current = state;
  changes.emit(state, previous);
};
document.addEventListener('visibilitychange', () => report(ofPage()));
window.addEventListener('pagehide', () => report('background'));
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
