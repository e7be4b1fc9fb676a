import { filter, finalize, type Observable } from 'rxjs';

import { type ActionPayloads, type AnyAction, isAction } from '@/store/actions';

/** Unlike a page, a change goes on when a newer one begins: it is shown already. Only its answer is nobody's. */
export const unheardOnceNewer =
  (...types: (keyof ActionPayloads)[]) =>
  <E>(output: Observable<E>, actions: Observable<AnyAction>): Observable<E> => {
    let isNewest = true;
    const newer = actions.pipe(filter(action => isAction(action, ...types))).subscribe(() => {
      isNewest = false;
    });
    return output.pipe(
      filter(() => isNewest),
      finalize(() => newer.unsubscribe()),
    );
  };
