import { catchError, defer, EMPTY, mergeMap, type Observable, type ObservableInput } from 'rxjs';

import type { AnyAction } from '@/store/actions';

import { untilSessionEnds } from './connection/channelEvents';

export type Reaction = (data: unknown) => ObservableInput<AnyAction>;

/** Anybody in a conversation can send what makes no sense: such an event is left out, and the next one is heard. */
export const reacting = (react: Reaction) =>
  mergeMap((data: unknown): Observable<AnyAction> =>
    defer(() => react(data)).pipe(
      untilSessionEnds(),
      catchError(() => EMPTY),
    ),
  );
