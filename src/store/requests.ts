import {
  concat,
  defer,
  EMPTY,
  filter,
  finalize,
  groupBy,
  mergeMap,
  type Observable,
  of,
  type OperatorFunction,
  pipe,
  switchMap,
  takeUntil,
  tap,
} from 'rxjs';

import { isAskedPatiently } from '@/api/patience';

import { type ActionOf, type ActionPayloads, type AnyAction, isAction } from './actions';

/** The trigger of a request: every action of the type starts one, or those that pass the test. */
export const on =
  <T extends keyof ActionPayloads>(type: T, test?: (action: ActionOf<T>) => boolean) =>
  (action: AnyAction): action is ActionOf<T> & AnyAction =>
    isAction(action, type) && (!test || test(action));

/** The newest request for a thing takes the place of the one under way; those for other things go on. */
export const newestOf = <A, E>(
  thingOf: (request: NoInfer<A>) => unknown,
  run: (request: A) => Observable<E>,
): OperatorFunction<A, E> =>
  pipe(
    groupBy(request => String(thingOf(request))),
    mergeMap(requests => requests.pipe(switchMap(run))),
  );

/** Tells that a request is under way. Of what the member hasn't asked for nothing shows before it has come. */
export const unlessPatient = (loading: AnyAction): AnyAction =>
  isAskedPatiently() ? { type: 'NOTHING' } : loading;

/** What is under way ends with any of these actions. */
export const until =
  (...types: (keyof ActionPayloads)[]) =>
  <E>(output: Observable<E>, actions: Observable<AnyAction>): Observable<E> =>
    output.pipe(takeUntil(actions.pipe(filter(action => isAction(action, ...types)))));

/** The same, and `exit` goes out in place of the result. */
export const unlessLeft =
  <X>(exit: () => X, ...types: (keyof ActionPayloads)[]) =>
  <E>(output: Observable<E>, actions: Observable<AnyAction>): Observable<E | X> => {
    let isDone = false;
    const whole = output.pipe(
      tap({
        complete() {
          isDone = true;
        },
      }),
    );
    return concat(
      until(...types)(whole, actions),
      defer(() => (isDone ? EMPTY : of(exit()))),
    );
  };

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
