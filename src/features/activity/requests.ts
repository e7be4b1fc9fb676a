import { filter, type Observable, takeUntil } from 'rxjs';

import { type ActionOf, type ActionPayloads, type AppAction, isAction } from '@/store/actions';

/** The trigger of a request that every action of the type starts. */
export const on =
  <T extends keyof ActionPayloads>(type: T) =>
  (action: AppAction): action is ActionOf<T> & AppAction =>
    isAction(action, type);

/** One request of a kind at a time: a newer one makes the older one's answer nobody's. */
export const untilNewer =
  (...types: (keyof ActionPayloads)[]) =>
  <E>(output: Observable<E>, actions: Observable<AppAction>): Observable<E> =>
    output.pipe(takeUntil(actions.pipe(filter(action => isAction(action, ...types)))));
