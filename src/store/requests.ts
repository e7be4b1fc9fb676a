import { filter, type Observable, takeUntil } from 'rxjs';

import { type ActionOf, type ActionPayloads, type AnyAction, isAction } from './actions';

/** The trigger of a request: every action of the type starts one, or those that pass the test. */
export const on =
  <T extends keyof ActionPayloads>(type: T, test?: (action: ActionOf<T>) => boolean) =>
  (action: AnyAction): action is ActionOf<T> & AnyAction =>
    isAction(action, type) && (!test || test(action));

/** One request of a kind at a time: a newer one makes the older one's answer nobody's. */
export const untilNewer =
  (...types: (keyof ActionPayloads)[]) =>
  <E>(output: Observable<E>, actions: Observable<AnyAction>): Observable<E> =>
    output.pipe(takeUntil(actions.pipe(filter(action => isAction(action, ...types)))));

/** The same for every item by itself: what is under way for another one goes on. */
export const untilNewerOf =
  <T extends keyof ActionPayloads>(type: T, idOf: (request: ActionOf<T>) => unknown) =>
  <E>(
    output: Observable<E>,
    actions: Observable<AnyAction>,
    _store: unknown,
    asked: ActionOf<T>,
  ): Observable<E> =>
    output.pipe(takeUntil(actions.pipe(filter(on(type, newer => idOf(newer) === idOf(asked))))));

/** A list loads page by page: what is asked for meanwhile waits its turn, and only a refresh takes a page's place. */
export const untilRefreshed =
  (type: keyof ActionPayloads) =>
  <E>(
    output: Observable<E>,
    actions: Observable<AnyAction>,
    _store: unknown,
    asked: Partial<AnyAction>,
  ): Observable<E> => {
    const isRefresh = (next: AnyAction) =>
      next.type === type &&
      next.refresh === true &&
      next.filter === asked.filter &&
      next.userId === asked.userId;
    return output.pipe(takeUntil(actions.pipe(filter(isRefresh))));
  };
