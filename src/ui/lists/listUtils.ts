import { type RefObject, useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import { mostAtOnce, patiently } from '@/api/patience';
import type { Query } from '@/hooks/define';
import { getExternalCodeSetup } from '@/hooks/registry';
import { Easing, useSharedValue, withTiming } from '@/platform/animation';
import { motion } from '@/platform/motion';
import type { LoadingState } from '@/store/listState';

import { type ActiveSubFilters, activeSubFiltersToRequestParams } from '../filters/subFilters';

/** Readers of a list's state, each asked with the filter. */
export interface ListGetters {
  getLoadingState(filter: string): LoadingState;
  getLastLoadedPage(filter: string): number; // 0: none yet
  getIsLastPage(filter: string): boolean;
  getErrorMessage(filter: string): unknown;
  /** Whether the rows are those that were asked for last. Without it they always are. */
  getIsAnswered?(filter: string): boolean;
}

export type FetchRequest = (
  filter: string,
  params: Query,
  refresh: boolean, // true: the first page
  searchTerm: string,
  advancedSearchParams?: object, // only of a list with an advanced search
) => unknown;

export interface ListRequests extends ListGetters {
  filter: string;
  activeSubFilters?: ActiveSubFilters;
  fetchRequest: FetchRequest;
  fetchAdvancedSearchForm?(): unknown;
  online?: boolean;
  searchTerm?: string;
  showAdvancedSearch?: boolean;
  advancedSearchParams?: object;
}

/** What a paged list may ask for, as it stands in this drawing. Nothing is asked for while it draws. */
export function getListUtils(list: ListRequests) {
  const { filter, fetchRequest, fetchAdvancedSearchForm, showAdvancedSearch } = list;
  const isLoaded = list.getLastLoadedPage(filter) > 0;
  const isIdle = list.getLoadingState(filter) === 'idle';
  const isLastPage = list.getIsLastPage(filter);
  const error = list.getErrorMessage(filter);
  const params = getExternalCodeSetup().filterScreenApiHooks.activeSubFilters(
    activeSubFiltersToRequestParams(list.activeSubFilters ?? {}),
  );
  const request = (refresh: boolean) => {
    const term = list.searchTerm ?? '';
    if (showAdvancedSearch) fetchRequest(filter, params, refresh, term, list.advancedSearchParams);
    else fetchRequest(filter, params, refresh, term);
  };
  const requestSoon = (refresh: boolean) => void requestAnimationFrame(() => request(refresh));
  return {
    listOnMount(condition?: boolean) {
      motion.afterInteractions(() => {
        if (condition === false || !list.online) return;
        if (isIdle && !error) request(true);
        if (showAdvancedSearch) fetchAdvancedSearchForm?.();
      });
    },
    listOnSearch(condition?: boolean) {
      if (condition !== false) requestSoon(true);
    },
    listRefresh: () => requestSoon(true),
    /** Asks anew without the member: until the answer has come nothing shows, nor if it fails. */
    listRenew(isReadOn: boolean) {
      // Whoever has read far stays there: all of it would be too much to ask for.
      const isFar = isReadOn && list.getLastLoadedPage(filter) > mostAtOnce;
      if (isLoaded && isIdle && !isFar) patiently(() => request(true), isReadOn ? 'further on' : 'top');
    },
    listLoadMore() {
      if (isLoaded && isIdle && !isLastPage && !error) requestSoon(false);
    },
    /** The member asks again for what has failed. */
    listRetry() {
      if (isIdle) requestSoon(!isLoaded);
    },
  };
}

const calm = Easing.inOut(Easing.ease);

/** Moves a list up below its search field while that has the focus. */
export function useSearchTransition(
  holdSearchAnimationWhileRefreshing: boolean,
  isListRefreshing: boolean,
  listTopSpace: number,
  duration: number, // ms
  extraListTopSpace = 0,
) {
  const transitionVal = useSharedValue(0);
  const listTopMargin = useSharedValue(0);
  const [searchToggled, setToggled] = useState(false);
  const shown = useRef(false);
  const isHeld = holdSearchAnimationWhileRefreshing && isListRefreshing;
  useEffect(() => {
    if (isHeld || shown.current === searchToggled) return;
    shown.current = searchToggled;
    const timing = { duration: duration || 400, easing: calm };
    transitionVal.set(withTiming(searchToggled ? 1 : 0, timing));
    listTopMargin.set(withTiming(searchToggled ? extraListTopSpace - listTopSpace : 0, timing));
  }, [searchToggled, isHeld, duration, extraListTopSpace, listTopSpace, transitionVal, listTopMargin]);
  const setSearchToggled = useCallback(() => setToggled(before => !before), []);
  return { transitionVal, listTopMargin, searchToggled, setSearchToggled };
}

interface ScrollingList {
  scrollToOffset?(to: { offset: number; animated?: boolean }): void;
}

export function scrollToOffset(list: RefObject<ScrollingList | null>, offset: number) {
  list.current?.scrollToOffset?.({ offset, animated: true });
}

/** False in the first drawing only: effects that read it skip their first run. */
export function useIsMount(): boolean {
  const isMounted = useRef(false);
  useEffect(() => {
    isMounted.current = true;
  }, []);
  // oxlint-disable-next-line react/refs -- A state would draw every list twice as it opens.
  return isMounted.current;
}

export const listStyles = StyleSheet.create({
  listContainer: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  listWrap: { flex: 1, overflow: 'hidden' },
  pagerItem: { flex: 1, width: '100%' },
});
