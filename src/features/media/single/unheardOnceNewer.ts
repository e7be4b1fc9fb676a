import { filter, finalize, type Observable } from 'rxjs';

import { type ActionOf, type ActionPayloads, type AnyAction, isAction } from '@/store/actions';
import { on } from '@/store/requests';

const unheardOnce =
  (isNewer: (action: AnyAction) => boolean) =>
  <E>(output: Observable<E>, actions: Observable<AnyAction>): Observable<E> => {
    let isNewest = true;
    const newer = actions.pipe(filter(isNewer)).subscribe(() => {
      isNewest = false;
    });
    return output.pipe(
      filter(() => isNewest),
      finalize(() => newer.unsubscribe()),
    );
  };

/** Unlike a page, a change goes on when a newer one begins: it is shown already. Only its answer is nobody's. */
export const unheardOnceNewer = (...types: (keyof ActionPayloads)[]) =>
  unheardOnce(action => isAction(action, ...types));

/** The same for every item by itself: a refusal takes back what is shown of the one that it concerns. */
export const unheardOnceNewerOf =
  <T extends keyof ActionPayloads>(type: T, idOf: (request: ActionOf<T>) => unknown) =>
  <E>(output: Observable<E>, actions: Observable<AnyAction>, _store: unknown, asked: ActionOf<T>) =>
    unheardOnce(on(type, newer => idOf(newer) === idOf(asked)))(output, actions);
