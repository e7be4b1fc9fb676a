import { defer, filter, finalize, mergeMap, type Observable, of } from 'rxjs';

import type { AnyAction } from '@/store/actions';

/** Asks anew when an answer is older than a change that the member has made meanwhile: it would take it back. */
export const latestAnswer = <T>(
  actions: Observable<AnyAction>,
  isChange: (action: AnyAction) => boolean,
  ask: () => Observable<T>,
): Observable<T> =>
  defer(() => {
    let isOld = false;
    const changes = actions.pipe(filter(isChange)).subscribe(() => {
      isOld = true;
    });
    return ask().pipe(
      mergeMap(answer => (isOld ? latestAnswer(actions, isChange, ask) : of(answer))),
      finalize(() => changes.unsubscribe()),
    );
  });
