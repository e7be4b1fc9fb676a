/*
 * Turns the getters that `read` takes from the store into plain values for one filter, and those
 * back into getters with a stable identity. Effects and memos can therefore depend on the result
 * without running at each store change.
 */
import { useMemo } from 'react';
import { shallowEqual } from 'react-redux';

import { useAppSelector } from '@/store/hooks';
import type { LoadingState } from '@/store/listState';
import type { RootState } from '@/store/state';

interface Getters {
  getLoadingState(filter: string): LoadingState;
  getLastLoadedPage(filter: string): number;
  getIsLastPage(filter: string): boolean;
  getErrorMessage(filter: string): unknown;
  getIsAnswered?(filter: string): boolean;
  getCount(filter: string): number;
}

/** Where a list stands. The getters change with it only, not with everything else in the store. */
export function useListGetters(filter: string, read: (state: RootState) => Getters): Getters {
  // `read` may build new getters each time; shallowEqual compares the six values instead, and
  // `now` stays the same object while they are equal.
  const now = useAppSelector(state => {
    const getters = read(state);
    return {
      loadingState: getters.getLoadingState(filter),
      lastLoadedPage: getters.getLastLoadedPage(filter),
      isLastPage: getters.getIsLastPage(filter),
      errorMessage: getters.getErrorMessage(filter),
      isAnswered: getters.getIsAnswered?.(filter) ?? true,
      count: getters.getCount(filter),
    };
  }, shallowEqual);
  return useMemo(
    () => ({
      // The filter is already applied above: these ignore their argument and answer for the hook's
      // own filter, whatever they are asked.
      getLoadingState: () => now.loadingState,
      getLastLoadedPage: () => now.lastLoadedPage,
      getIsLastPage: () => now.isLastPage,
      getErrorMessage: () => now.errorMessage,
      getIsAnswered: () => now.isAnswered,
      getCount: () => now.count,
    }),
    [now],
  );
}
