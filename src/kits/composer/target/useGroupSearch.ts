/*
 * Searches groups by name with a reducer and one effect. The reducer's loading field is what
 * triggers a request: the effect sees it, waits, asks the site and reports loaded or failed, which
 * clears it again. A first page replaces the groups and later ones are added to them.
 */
import { useCallback, useEffect, useReducer, useRef } from 'react';

import { getApi } from '@/api/getApi';
import type { GroupRecord } from '@/records/groups';
import { useAppSelector } from '@/store/hooks';

interface Search {
  term: string;
  page: number;
  groups: readonly GroupRecord[];
  loading: 'first' | 'next' | null;
  hasMore: boolean;
  hasFailed: boolean;
}

type Event =
  | { type: 'search'; term: string }
  | { type: 'next' }
  | { type: 'loaded'; groups: readonly GroupRecord[] }
  | { type: 'failed' };

/**
 * loading is already 'first', so mounting the hook asks for page 1 without a term.
 */
const initial: Search = { term: '', page: 1, groups: [], loading: 'first', hasMore: true, hasFailed: false };

/** A page that fails is given back: reaching the end once more asks for it again. */
function reduce(state: Search, event: Event): Search {
  switch (event.type) {
    case 'search':
      // The old groups stay in view until the new ones arrive. The same term returns the same
      // state, so nothing is asked again.
      return event.term === state.term ? state : { ...initial, term: event.term, groups: state.groups };
    case 'next':
      // Ignoring this while a page loads is what makes repeated calls of loadMore harmless.
      return state.loading || !state.hasMore
        ? state
        : {
            ...state,
            page: state.page + 1,
            loading: state.page === 0 ? 'first' : 'next',
            hasFailed: false,
          };
    case 'loaded':
      // An empty page is the sign that there are no more.
      return state.loading === 'next'
        ? {
            ...state,
            loading: null,
            hasFailed: false,
            hasMore: event.groups.length > 0,
            groups: [...state.groups, ...event.groups],
          }
        : {
            ...state,
            loading: null,
            hasFailed: false,
            hasMore: event.groups.length > 0,
            groups: event.groups,
          };
    // If page 3 fails, page goes back to 2 and the next attempt asks for 3. A failed page 1 leaves
    // 0, which 'next' turns into a first page again.
    case 'failed':
      return {
        ...state,
        loading: null,
        page: state.page - 1,
        hasFailed: true,
        groups: state.loading === 'first' ? [] : state.groups, // those of the last search
      };
  }
}

const calm = 500; // ms without a change before the site is asked

/** Groups in which the member may post, by name and page by page. */
export function useGroupSearch(onLoaded: (groups: readonly GroupRecord[]) => void) {
  const config = useAppSelector(state => state.config);
  const userId = useAppSelector(state => state.user.userObject?.id);
  const [state, tell] = useReducer(reduce, initial);
  const { term, page, loading } = state;
  // Held in a ref so that a new callback on each render doesn't restart the request.
  const latest = useRef(onLoaded);
  useEffect(() => {
    latest.current = onLoaded;
  }, [onLoaded]);

  useEffect(() => {
    if (!loading) return undefined;
    let cancel: (() => void) | undefined;
    // Each change of the term clears this timer and starts another, so quick typing leads to one
    // request.
    const timer = setTimeout(() => {
      const query = { can_post: true, show_hidden: true, search: term, user_id: userId, page };
      const request = getApi(config).fetchSocialGroups(query);
      cancel = request.cancel;
      request.promise.then(
        groups => {
          // Cleared before the state changes, so the cleanup that follows doesn't cancel a
          // finished request.
          cancel = undefined;
          tell({ type: 'loaded', groups });
          latest.current(groups);
        },
        () => {
          // cancel also tells whether the request still counts: the cleanup empties it before
          // stopping, so a rejection caused by cancelling isn't reported as a failure.
          if (cancel) tell({ type: 'failed' });
          cancel = undefined;
        },
      );
    }, calm);
    return () => {
      clearTimeout(timer);
      const stop = cancel;
      cancel = undefined;
      stop?.();
    };
  }, [config, userId, term, page, loading]);

  return {
    ...state,
    setTerm: useCallback((next: string) => tell({ type: 'search', term: next }), []),
    loadMore: useCallback(() => tell({ type: 'next' }), []),
  };
}
