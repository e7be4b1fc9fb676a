import { catchError, concat, filter, map, of, switchMap } from 'rxjs';

import type { ActivityRecord } from '@/api/records/activity';
import { errorToAction } from '@/common/errors';
import { getCountFromHeaders } from '@/common/records';
import type { ActionOf, ActionPayloads, AnyAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { on } from '@/store/requests';
import type { RootState } from '@/store/state';

const perPage = 10;

interface Page {
  records: readonly ActivityRecord[];
  page: number;
  isLastPage: boolean;
  count: number;
}

interface PageSpec<A> {
  mayLoad?(action: A, state: RootState): boolean;
  lastLoadedPage(action: A, state: RootState): number;
  query(action: A, state: RootState): object; // beside the page
  loading(action: A): AnyAction;
  success(action: A, page: Page): AnyAction;
  failure(action: A, message: string): AnyAction;
}

/** Loads lists of posts beside the feed: the latest request that may be served ends the one before it. */
export const createPageEpic =
  <T extends keyof ActionPayloads>(type: T, spec: PageSpec<ActionOf<T> & { refresh?: boolean }>): Epic =>
  (actions, store, { getApi }) =>
    actions.pipe(
      filter(on(type)),
      filter(action => spec.mayLoad?.(action, store.getState()) ?? true),
      switchMap(action => {
        const state = store.getState();
        const { refresh } = action as { refresh?: boolean };
        const page = refresh ? 1 : spec.lastLoadedPage(action, state) + 1;
        const query = { _embed: true, per_page: perPage, page, ...spec.query(action, state) };
        return concat(
          of(spec.loading(action)),
          asObservable(getApi(state.config).fetchActivitiesFull(query)).pipe(
            map(({ data, headers }) => {
              const count = getCountFromHeaders(headers);
              return spec.success(action, {
                records: data,
                page,
                isLastPage: data.length < perPage,
                count,
              });
            }),
            catchError((error: unknown) =>
              of(errorToAction(error, message => spec.failure(action, message))),
            ),
          ),
        );
      }),
    );
