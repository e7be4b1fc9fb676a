/*
 * Answers the directory requests by calling the site's API and turning each reply into success or
 * failure actions. The list epic drops repeats of a question that is still loading, then leaves
 * the rest to newestOf, which works per block id, so directories don't disturb each other. The
 * filter epic is a plain request and answer built with createEpic.
 */
import { concat, filter, map, type Observable, of } from 'rxjs';

import { errorToAction } from '@/common/errors';
import { getCountFromHeaders } from '@/common/records';
import { getBlockId, getDirectoryList } from '@/kits/blocks/data/directoryState';
import { paramsOf, sourceOf } from '@/kits/blocks/data/widgetRequests';
import type { DirectoryFilterRecord } from '@/records/pages';
import type { ActionOf, AnyAction } from '@/store/actions';
import { asObservable, createEpic } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { pageAfter } from '@/store/listState';
import { orFailure } from '@/store/orFailure';
import { newestOf, on } from '@/store/requests';

import * as creators from './directoryActions';
import { settingsOf } from './directorySettings';

type Asked = ActionOf<'DIRECTORY_BLOCK_REQUEST'>;

/**
 * Also decides where the list ends: a page with fewer items than this is taken as the last.
 */
const perPage = 10;

/**
 * The terms { kind: 'food', quay: 'south' } become filter[0][type]=kind, filter[0][value]=food,
 * filter[1][type]=quay and filter[1][value]=south. Spread last, these and the paging override
 * parameters of the same name from the block.
 */
function directoryQuery({ block, filter: terms, searchTerm }: Asked, page: number) {
  const chosen = Object.entries(terms).flatMap(([type, value], at) => [
    [`filter[${at}][type]`, type],
    [`filter[${at}][value]`, value],
  ]);
  return {
    ...paramsOf(block),
    per_page: perPage,
    page,
    ...(searchTerm && { search: searchTerm }),
    ...(Object.fromEntries(chosen) as Record<string, string>),
  };
}

/**
 * Leaves out refresh, so two requests that differ only in that count as the same question. The
 * order of the keys matters: the same terms chosen in another order make a different text.
 */
const questionOf = ({ filter: terms, searchTerm }: Asked) => JSON.stringify([terms, searchTerm]);

/** What the member searches or chooses while a directory loads takes the place of the former question. */
export const directoryblockList: Epic = (actions, store, { getApi }) => {
  // Holds the last question sent for each block id. Entries stay after the answer, but they are
  // compared only while that list is loading.
  const running = new Map<string, string>();
  const isLoading = (id: string) => getDirectoryList(store.getState(), id).loadingState !== 'idle';

  const load = (action: Asked): Observable<AnyAction> => {
    const { block, filter: terms, searchTerm } = action;
    const id = getBlockId(block);
    // A request that gets here during loading asks something new, so it starts at page 1 even if
    // it wanted the next page, which would belong to the former question.
    const refresh = action.refresh || isLoading(id);
    const page = refresh ? 1 : pageAfter(getDirectoryList(store.getState(), id));
    // Noted before the loading action goes out, so a repeat that arrives during loading finds its
    // question here.
    running.set(id, questionOf(action));
    const api = getApi(store.getState().config);
    const answer = asObservable(
      api.fetchDirectortBlockList(sourceOf(block).route ?? '', directoryQuery(action, page)),
    ).pipe(
      map(({ data: items, headers }) =>
        creators.fetchDirectoryListSuccess({
          id,
          items,
          filter: terms,
          page,
          isLastPage: items.length < perPage,
          refresh,
          count: getCountFromHeaders(headers),
          searchTerm,
        }),
      ),
      orFailure(message => creators.fetchDirectoryListFailure(id, message)),
    );
    return concat(of<AnyAction>(creators.fetchDirectoryListLoading(id, refresh)), answer);
  };

  return actions.pipe(
    filter(on('DIRECTORY_BLOCK_REQUEST')),
    filter(action => {
      // An idle list lets every request through; a loading one lets through only a question other
      // than the running one.
      const id = getBlockId(action.block);
      return !isLoading(id) || questionOf(action) !== running.get(id);
    }),
    newestOf(({ block }) => getBlockId(block), load),
  );
};

export const directoryblockFilter = createEpic<
  ActionOf<'DIRECTORY_BLOCK_FILTER_REQUEST'>,
  { data: DirectoryFilterRecord }
>({
  trigger: on('DIRECTORY_BLOCK_FILTER_REQUEST', ({ block }) => Boolean(settingsOf(block).show_filter)),
  // The trigger above requires show_filter, so a block without it gets neither a loading state nor
  // an answer. For the options kind and quay the request below sends "kind,quay" as taxonomies.
  loadingActionBuilder: ({ block }) => creators.fetchDirectoryFilterLoading(getBlockId(block)),
  requestPromiseBuilder: ({ block }, _state, api) =>
    api.fetchDirectortBlockFilter(sourceOf(block).route ?? '', {
      taxonomies: (settingsOf(block).filter_options ?? []).map(({ name }) => name).join(),
    }),
  successActionBuilder: ({ block }, { data }) =>
    creators.fetchDirectoryFilterSuccess(getBlockId(block), data),
  errorActionBuilder: (error, _state, { block }) =>
    errorToAction(error, message => creators.fetchDirectoryFilterFailure(getBlockId(block), message)),
});
