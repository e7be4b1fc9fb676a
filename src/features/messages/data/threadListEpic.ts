import { concat, concatMap, defer, filter, mergeMap, of, takeUntil, withLatestFrom } from 'rxjs';

import type { ApiResponse } from '@/api/request';
import { getCountFromHeaders, parseIntSafe } from '@/common/records';
import { getExternalCodeSetup } from '@/hooks/registry';
import {
  messagesFail,
  messagesLoading,
  messagesLocalSearch,
  messagesSearchOpen,
  messagesSuccess,
} from '@/kits/messages/messageActions';
import type { ThreadRecord } from '@/records/messages';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { listRequestFilter } from '@/store/epicHelpers';
import { getNextPage } from '@/store/listState';
import { orFailure } from '@/store/orFailure';
import { entitiesFromCache } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

import { forgetMoved, withJustSentIn } from './justSent';
import { liveMeanwhile } from './liveMeanwhile';
import { findThreads, searchContentOf } from './localSearch';
import { getMessagesCache, getSearchBackup } from './messageSelectors';

const perPage = 20;

/** A page that is wanted. Without a list only the cache and the number of archived conversations learn of it. */
interface Wanted {
  list?: string;
  behind?: string; // the list that is covered by what a search has found
  isHidden: 0 | 1;
  refresh?: boolean;
  searchTerm?: string;
  isSearch: boolean;
}

type Asked = ActionOf<'MESSAGES_FETCH_REQUESTED'>;

function ofList(action: Asked, state: RootState): Wanted {
  const { filter: asked, refresh, searchTerm, localSearchEnabled } = action;
  const isSearch = Boolean(localSearchEnabled || searchTerm);
  const isCovered = !isSearch && getSearchBackup(state, asked) !== undefined;
  const place = isCovered ? { behind: asked } : { list: asked };
  return { ...place, isHidden: asked === 'all' ? 0 : 1, refresh, searchTerm, isSearch };
}

function wantedBy(action: AnyAction, state: RootState): Wanted[] {
  if (isAction(action, 'MESSAGES_FETCH_REQUESTED'))
    return listRequestFilter(() => state, 'messages', action) ? [ofList(action, state)] : [];
  if (isAction(action, 'MESSAGES_RENEWAL_REQUESTED'))
    return [{ isHidden: action.filter === 'all' ? 0 : 1, refresh: true, isSearch: false }];
  if (isAction(action, 'ON_RECEIVE_NOTIFICATION'))
    return action.notification.data.component_name === 'messages'
      ? [{ isHidden: 1, refresh: true, isSearch: false }]
      : [];
  return isAction(action, 'ACTION_THREAD_SUCCESS') && action.action === 'hide_thread'
    ? [{ isHidden: action.value ? 1 : 0, refresh: true, isSearch: false }]
    : [];
}

const archiveCountOf = (headers: object) =>
  parseIntSafe((headers as Record<string, unknown>)['x-wp-archivetotal']);

const withSearchContent = (thread: ThreadRecord) => ({ ...thread, search_content: searchContentOf(thread) });

/** What the list was asked for since then: its answer would mix two lists. */
const replaces = (action: AnyAction, { list, isSearch }: Wanted): boolean => {
  if (isAction(action, 'MESSAGES_SEARCH_CLOSED')) return isSearch && action.filter === list;
  if (!isAction(action, 'MESSAGES_FETCH_REQUESTED') || action.filter !== list) return false;
  return Boolean(action.searchTerm || (isSearch && action.refresh && action.localSearchEnabled));
};

/** Pages of the inbox and the archive. A search shows at once what it finds on the phone; the site adds to that. */
export const loadMessagesToList: Epic = (actions, { getState }, { getApi }) =>
  actions.pipe(
    mergeMap(action => wantedBy(action, getState())),
    mergeMap(wanted => {
      const { list, behind, isHidden, refresh, searchTerm, isSearch } = wanted;
      const state = getState();
      const page = refresh || !list ? 1 : getNextPage(state, 'messages')(list);
      const backup = isSearch && list ? getSearchBackup(state, list) : undefined;
      const found = findThreads(entitiesFromCache(backup ?? [], getMessagesCache(state)), searchTerm);
      const foundIds = found.map(({ id }) => id);

      const isRenewal = page === 1 && !isSearch;
      const toSuccess = ({ data, headers }: ApiResponse<ThreadRecord[]>) => {
        const isCovered = behind !== undefined && getSearchBackup(getState(), behind) !== undefined;
        const threads = isRenewal ? withJustSentIn(data, isHidden === 1, getState()) : data;
        const success = messagesSuccess(
          threads.map(withSearchContent),
          page,
          data.length < perPage,
          refresh,
          getCountFromHeaders(headers),
          archiveCountOf(headers),
          isCovered ? undefined : (list ?? behind),
          isSearch,
          searchTerm,
        );
        return isCovered ? [success, messagesSearchOpen(success.response.result, behind)] : [success];
      };
      const query = () =>
        getExternalCodeSetup().messagesScreenApi.fetchParamsFilter({
          per_page: perPage,
          page,
          _embed: true,
          is_hidden: isHidden,
          ...(searchTerm && { search: searchTerm }),
          ...(isSearch && { exclude: foundIds }),
        });
      const begin = [
        // The next page of a search follows what is there.
        ...(isSearch && refresh && list ? [messagesLocalSearch(foundIds, list)] : []),
        messagesLoading(refresh, list, isSearch),
      ];
      const answer = defer(() => asObservable(getApi(state.config).fetchMessagesFull(query()))).pipe(
        concatMap(async found => {
          if (isRenewal) await forgetMoved(getApi(state.config), found.data, isHidden === 1, getState());
          return found;
        }),
        withLatestFrom(liveMeanwhile(actions)),
        mergeMap(([found, added]) => [...toSuccess(found), ...added]),
        orFailure(message => messagesFail(message, list)),
      );
      return concat(of(...begin), answer).pipe(
        takeUntil(actions.pipe(filter(next => replaces(next, wanted)))),
      );
    }),
  );
