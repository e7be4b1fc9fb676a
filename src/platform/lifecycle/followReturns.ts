import { lifecycle } from '.';
import type { Unsubscribe } from '../types';

/** Tells that the app comes out of the background: a look at the running apps is no absence. */
export function followReturns(listener: () => void): Unsubscribe {
  let wasAway = false;
  return lifecycle.subscribe(state => {
    if (state === 'background') wasAway = true;
    if (state !== 'active' || !wasAway) return;
    wasAway = false;
    listener();
  });
}
