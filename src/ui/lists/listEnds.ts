/*
 * Works out from a list's data and loading state what stands in place of its rows and what below
 * them. A single notice is chosen first; it goes to the empty place or, where the marker row is
 * present, to the footer.
 */
import { type ListData, markerCount, rowCount } from './listData';

/** What stands in place of the rows, or below them. */
type Notice = 'nothing' | 'offline' | 'failed';

export interface ListSituation {
  data?: ListData<unknown> | null;
  hasEmptyText?: boolean;
  loaded?: boolean;
  loading?: boolean;
  isLastPage?: boolean;
  refreshing?: boolean;
  pullRefreshing?: boolean;
  online: boolean;
  hasError?: boolean;
  enableManualLoad?: boolean;
}

export interface ListEnds {
  empty: Notice | 'waiting' | null;
  footer: Notice | 'failedPage' | 'more' | 'loading' | null;
}

/** The one rule for what a list shows besides its rows. */
export function listEnds(list: ListSituation): ListEnds {
  const { data, loaded, loading, refreshing, online, hasError, hasEmptyText } = list;
  const markers = markerCount(data);
  // The marker alone still counts as empty: 1 row, 1 marker.
  const isEmpty = rowCount(data) === markers;
  const isBusy = refreshing === true || loading === true;
  const notice = ((): Notice | null => {
    if (!isEmpty || refreshing) return null;
    if (!online && hasEmptyText) return 'offline';
    if (hasError && !isBusy) return 'failed';
    return loaded && hasEmptyText ? 'nothing' : null;
  })();
  const isWaiting = isEmpty && refreshing === true && !loaded && !loading;
  // The first match wins: with manual loading the button stays while a page loads, as 'more' is
  // tested before 'loading'.
  const footer = (): ListEnds['footer'] => {
    if (markers && notice) return notice;
    if (!isEmpty && hasError && !isBusy) return 'failedPage';
    if (list.enableManualLoad && loaded && !list.isLastPage) return 'more';
    return loading ? 'loading' : null;
  };
  const empty = isWaiting ? 'waiting' : notice;
  return { empty: markers || list.pullRefreshing ? null : empty, footer: footer() };
}
