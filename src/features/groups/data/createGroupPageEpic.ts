import { catchError, concat, filter, map, type Observable, of, switchMap } from 'rxjs';

import type { GroupRecord } from '@/api/records/groups';
import { errorToAction } from '@/common/errors';
import type { ActionOf, ActionPayloads, AnyAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { type ListPage, listPageOf } from '@/store/listActions';
import { on } from '@/store/requests';
import type { RootState } from '@/store/state';

import { getGroupsParamFactory } from './groupParams';

interface ListRequest {
  filter: string;
  subfilters?: Readonly<Record<string, unknown>> | null;
  refresh?: boolean;
  searchTerm?: string;
  parent?: number | string;
}

interface PageSpec<A> {
  perPage: number;
  mayLoad(action: A, state: RootState): boolean;
  lastLoadedPage(action: A, state: RootState): number;
  query(action: A): Readonly<Record<string, unknown>>; // beside the page and what the member has chosen
  loading(action: A): AnyAction;
  success(action: A, page: ListPage<GroupRecord>): AnyAction;
  failure(action: A, message: string): AnyAction;
  until?(output: Observable<AnyAction>, actions: Observable<AnyAction>): Observable<AnyAction>;
}

/** Loads lists of groups page by page: the latest request that may be served ends the one before it. */
export const createGroupPageEpic =
  <T extends keyof ActionPayloads>(type: T, spec: PageSpec<ActionOf<T> & ListRequest>): Epic =>
  (actions, store, { getApi }) =>
    actions.pipe(
      filter(on(type)),
      map(action => action as unknown as ActionOf<T> & ListRequest),
      filter(action => spec.mayLoad(action, store.getState())),
      switchMap(action => {
        const state = store.getState();
        const { perPage } = spec;
        const page = action.refresh ? 1 : spec.lastLoadedPage(action, state) + 1;
        const query = getGroupsParamFactory(action, {
          per_page: perPage,
          page,
          show_hidden: true,
          ...spec.query(action),
          ...action.subfilters,
        });
        const output = concat(
          of(spec.loading(action)),
          asObservable(getApi(state.config).fetchSocialGroupsFull(query)).pipe(
            map(answer => spec.success(action, listPageOf(answer, page, perPage))),
            catchError((error: unknown) =>
              of(errorToAction(error, message => spec.failure(action, message))),
            ),
          ),
        );
        return spec.until?.(output, actions) ?? output;
      }),
    );
