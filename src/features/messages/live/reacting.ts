import {
  asyncScheduler,
  catchError,
  defer,
  EMPTY,
  groupBy,
  mergeMap,
  type Observable,
  type ObservableInput,
  throttleTime,
} from 'rxjs';

import { type AnyAction, isAction } from '@/store/actions';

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

/** What an action loads anew; nothing for those that load nothing. */
function loadedBy(action: AnyAction): string {
  if (isAction(action, 'THREAD_REQUESTED')) return `${action.type} ${action.id}`;
  return isAction(action, 'MESSAGES_FETCH_REQUESTED', 'APP_INITIALISATION_REQUESTED') ? action.type : '';
}

/** In ms. The whole start-up is some ten requests of every phone, and site settings seldom change twice in a minute. */
const calmOfStart = 60_000;

/**
 * Every member can send most events, and could make the phones of all others load the same again and again: it is
 * loaded at once, and then once more for all that came within `calm` ms.
 */
export const loadingSeldom = (calm: number) => (actions: Observable<AnyAction>) =>
  actions.pipe(
    groupBy(loadedBy),
    mergeMap(same => {
      if (same.key === '') return same;
      const pause = same.key === 'APP_INITIALISATION_REQUESTED' ? calmOfStart : calm;
      return same.pipe(throttleTime(pause, asyncScheduler, { leading: true, trailing: true }));
    }),
  );
