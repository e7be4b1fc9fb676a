/*
 * Builds an epic that turns each action of one type into an upload and reports its course as
 * further actions. The spec supplies the request and the actions; the epic supplies order,
 * progress and ending. The loading action comes first, then progress merged with the result.
 */
import { concat, filter, finalize, map, merge, mergeMap, of, Subject, takeUntil } from 'rxjs';
import type { Observable } from 'rxjs';

import type { Cancelable } from '@/api/cancelable';
import type { Id } from '@/common/records';
import type { Progress } from '@/platform/http/types';
import type { ActionOf, ActionPayloads, AnyAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Dependencies, Epic } from '@/store/epic';
import { orFailure } from '@/store/orFailure';
import { on } from '@/store/requests';

interface UploadSpec<A, R> {
  loading(action: A): AnyAction;
  send(
    api: ReturnType<Dependencies['getApi']>,
    action: A,
    threadId: Id | undefined, // of the message thread that is open
    onUpload: (progress: Progress) => void,
  ): Cancelable<R>;
  /**
   * Gets whole per cents from 0 to 100, and may be left out.
   */
  progress?(percents: Observable<number>, action: A): Observable<AnyAction>;
  success(action: A, record: R): AnyAction;
  failure(action: A, message: string): AnyAction;
  isStop(other: AnyAction, action: A): boolean;
}

/**
 * Null, 0 and an empty id all become undefined.
 */
const threadIdOf = (state: object) =>
  (state as { thread?: { currentId?: Id | null } }).thread?.currentId || undefined;

/** Uploads run side by side. One that is stopped ends its transfer and says nothing more. */
export const createUploadEpic =
  <T extends keyof ActionPayloads, R>(type: T, spec: UploadSpec<ActionOf<T>, R>): Epic =>
  (actions, store, { getApi }) =>
    actions.pipe(
      filter(on(type)),
      mergeMap((action: ActionOf<T>) => {
        const state = store.getState();
        const reports = new Subject<Progress>();
        // Reports without a total, or with 0, are dropped, which avoids dividing by zero. 3 of 8
        // gives 38.
        const percents = reports.pipe(
          filter(({ total }) => Boolean(total)),
          map(({ loaded, total = 1 }) => Math.min(100, Math.round((loaded / total) * 100))),
        );
        const request = spec.send(getApi(state.config), action, threadIdOf(state), report =>
          reports.next(report),
        );
        // Completing the reports when the request ends, fails or is stopped lets the merged stream
        // end too; otherwise a progress stream would stay open.
        const result = asObservable(request).pipe(
          map(record => spec.success(action, record)),
          orFailure(message => spec.failure(action, message)),
          finalize(() => reports.complete()),
        );
        // The stop covers the whole sequence, so no late progress or result follows it.
        return concat(
          of(spec.loading(action)),
          spec.progress ? merge(spec.progress(percents, action), result) : result,
        ).pipe(takeUntil(actions.pipe(filter(other => spec.isStop(other, action)))));
      }),
    );
