import { createEmitter } from '../emitter';
import { observe, onRaised, platformStart } from '../testing/observe';
import type { Network, NetworkState } from './types';

// Wi-Fi, since courses aren't downloaded over a connection of an unknown kind.
const ofBrowser = (): NetworkState =>
  window.navigator.onLine ? { connected: true, type: 'wifi' } : { connected: false, type: 'none' };

// A test may start the app offline.
const atStart = platformStart.answers?.network?.state;
let current = typeof atStart === 'object' ? atStart : ofBrowser();
const changes = createEmitter<[NetworkState]>();
const report = (state: NetworkState) => {
  current = state;
  changes.emit(state);
};
for (const event of ['online', 'offline']) window.addEventListener(event, () => report(ofBrowser()));
onRaised('network', report);

export const network: Network = observe(
  'network',
  {
    state: async () => current,
    subscribe(listener) {
      const end = changes.add(listener);
      listener(current);
      return end;
    },
  },
  { state: true },
);
