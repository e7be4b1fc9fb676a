import { type Cancelable, toCancelable } from '@/api/cancelable';
import { hasReadOn, mostAtOnce } from '@/api/patience';
import type { ApiResponse } from '@/api/request';
import { errorToAction } from '@/common/errors';

import type { AnyAction } from './actions';
import { createEpic, type RequestSpec } from './createEpic';
import type { Dependencies } from './epic';
import { type ListPage, listPageOf, type ListRequest } from './listActions';
import { newRows } from './listState';
import { unlessPatient } from './requests';
import type { RootState } from './state';

export interface PageSpec<A, R> {
  perPage: number;
  ownerOf?(action: A): unknown; // where each of many has a list
  mayLoad?(action: A, state: RootState): boolean;
  nextPage(action: A, state: RootState): number;
  fetch(
    api: ReturnType<Dependencies['getApi']>,
    page: number,
    action: A,
    state: RootState,
  ): Cancelable<ApiResponse<R[]>>;
  pageOf?(answer: ApiResponse<R[]>, page: number): ListPage<R>; // where more than a short page tells the last
  loading(action: A): AnyAction;
  success(action: A, page: ListPage<R>, state: RootState): AnyAction;
  failure(action: A, message: string): AnyAction;
  afterModifications?: RequestSpec<A, ListPage<R>>['afterModifications'];
}

/** One page in place of several that follow each other. The list may end before the last. */
const joined = <R>(pages: readonly ListPage<R>[]): ListPage<R> =>
  pages.reduce((all, next) => ({
    ...next,
    page: next.records.length > 0 ? next.page : all.page,
    records: [...all.records, ...newRows(all.records, next.records)],
  }));

/** Loads a list page by page. What is asked of it last takes the place of a page on its way. */
export const createPageEpic = <A extends ListRequest, R>(type: string, spec: PageSpec<A, R>) =>
  createEpic<A, ListPage<R>>({
    trigger: (action: AnyAction, state: RootState): action is A & AnyAction =>
      action.type === type && (spec.mayLoad?.(action as unknown as A, state) ?? true),
    loadingActionBuilder: action => unlessPatient(spec.loading(action)),
    requestPromiseBuilder(action, state, api) {
      const next = spec.nextPage(action, state);
      const read = (page: number) =>
        spec
          .fetch(api, page, action, state)
          .then(answer => spec.pageOf?.(answer, page) ?? listPageOf(answer, page, spec.perPage));
      if (!action.refresh) return read(next);
      if (!hasReadOn()) return read(1);
      // New rows have moved the last ones onto the next page, where the member may read.
      const length = Math.min(next, mostAtOnce);
      const pages = Array.from({ length }, (_, at) => read(at + 1));
      const cancel = () => pages.forEach(page => page.cancel());
      return toCancelable(cancel, Promise.all(pages.map(page => page.promise)).then(joined));
    },
    successActionBuilder: spec.success,
    errorActionBuilder: (error, _state, action) =>
      errorToAction(error, message => spec.failure(action, message)),
    newestOf: action => `${String(spec.ownerOf?.(action))} ${action.filter}`,
    afterModifications: spec.afterModifications,
  });
