import { Observable, type Subscriber } from 'rxjs';

import type { AnyAction } from './actions';

export interface ActionFeed {
  actions: Observable<AnyAction>;
  hand(action: AnyAction): void;
}

/**
 * Hands each action to whoever listens. Hundreds of side effects hear of every one: a subject of the streams kit, which
 * does the same, takes longer for that than all reducers.
 */
export function createActionFeed(): ActionFeed {
  let listeners: readonly Subscriber<AnyAction>[] = [];
  const actions = new Observable<AnyAction>(listener => {
    listeners = [...listeners, listener];
    return () => {
      listeners = listeners.filter(other => other !== listener);
    };
  });
  const hand = (action: AnyAction) => {
    for (const listener of listeners) listener.next(action);
  };
  return { actions, hand };
}
