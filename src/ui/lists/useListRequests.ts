import { useEffect, useRef } from 'react';

import type { Id } from '@/common/records';
import { useEffectEvent } from '@/platform/useEffectEvent';

import { activeSubFiltersToRequestParams, getActiveSubFiltersCount } from '../filters/subFilters';
import { useListFiltersChanged } from '../sharedHooks/sharedHooks';
import { useReturns } from '../sharedHooks/useReturns';
import { firstPages } from './firstPages';
import { getListUtils, type ListRequests, useIsMount } from './listUtils';

interface Options extends ListRequests {
  additionalCondition?: boolean; // exactly false: nothing is loaded at first
  shouldRefreshOnBack?: boolean;
  shouldRefreshOnReturn?: boolean; // to the app
  wantedIds?: readonly Id[]; // of a list that asks for its rows by these
  beginRenewal?(): boolean; // whether the member has read on
  isFocused: boolean;
  onSearchCallback?(): void;
  filtersChangedCallback?(count: number | undefined): void;
}

const onNextFrame = (task: () => void) => {
  const frame = requestAnimationFrame(task);
  return () => cancelAnimationFrame(frame);
};

/** Decides when a list asks the site. No effect asks in the frame that it runs in. */
export function useListRequests(list: Options) {
  const { filter, searchTerm, activeSubFilters, online, showAdvancedSearch, additionalCondition } = list;
  const utils = getListUtils(list);
  const isMounted = useIsMount();

  const loadFirst = useEffectEvent(() => utils.listOnMount(additionalCondition));
  useEffect(() => onNextFrame(() => loadFirst()), [showAdvancedSearch, additionalCondition]);

  const search = useEffectEvent(() => utils.listOnSearch());
  const tellSearch = useEffectEvent(() => list.onSearchCallback?.());
  useEffect(
    () =>
      onNextFrame(() => {
        tellSearch();
        if (isMounted) search();
      }),
    // oxlint-disable-next-line react/exhaustive-deps -- The first drawing isn't a search, nor is the end of it.
    [searchTerm],
  );

  const advanced = String(list.advancedSearchParams ?? '');
  useEffect(
    () => (isMounted && list.advancedSearchParams ? onNextFrame(() => search()) : undefined),
    // oxlint-disable-next-line react/exhaustive-deps -- Parameters count by their text.
    [advanced],
  );

  const refresh = useEffectEvent(() => utils.listRefresh());
  const { shouldRefreshOnBack, shouldRefreshOnReturn, isFocused } = list;
  useEffect(
    () => (isMounted && shouldRefreshOnBack && isFocused ? onNextFrame(() => refresh()) : undefined),
    // oxlint-disable-next-line react/exhaustive-deps -- The first load has its own effect.
    [shouldRefreshOnBack, isFocused],
  );

  const wantedIds = String(list.wantedIds ?? '');
  useEffect(
    () => (isMounted ? onNextFrame(() => refresh()) : undefined),
    // oxlint-disable-next-line react/exhaustive-deps -- The first load has its own effect.
    [wantedIds],
  );

  const lastLoadedPage = list.getLastLoadedPage(filter);
  const renew = () => {
    if (shouldRefreshOnReturn) utils.listRenew(list.beginRenewal?.() ?? true);
  };
  useReturns(isFocused, renew);
  const reconnect = useEffectEvent(() => {
    if (shouldRefreshOnReturn && lastLoadedPage > 0) renew();
    else loadFirst();
  });
  const wasOnline = useRef(online);
  useEffect(() => {
    const isBack = online && !wasOnline.current;
    wasOnline.current = online;
    return isBack ? onNextFrame(() => reconnect()) : undefined;
  }, [online]);
  const isEmpty = online && additionalCondition !== false && !lastLoadedPage && !list.getErrorMessage(filter);
  useEffect(() => (isEmpty ? firstPages.begin() : undefined), [isEmpty]);
  const last = useRef({ filter, lastLoadedPage });
  useEffect(() => {
    const isReset =
      last.current.filter === filter && last.current.lastLoadedPage > 0 && !(lastLoadedPage > 0);
    last.current = { filter, lastLoadedPage };
    return isReset ? onNextFrame(() => loadFirst()) : undefined;
  }, [filter, lastLoadedPage]);

  useListFiltersChanged(filter, activeSubFiltersToRequestParams(activeSubFilters ?? {}), () => {
    list.filtersChangedCallback?.(getActiveSubFiltersCount(activeSubFilters));
    requestAnimationFrame(() => utils.listRefresh());
  });
  return utils;
}
