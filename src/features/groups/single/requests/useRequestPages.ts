/*
 * Decides when a list of requests is loaded: in the frame after mounting, again when the page
 * count falls back to 0, and on demand through refresh and loadMore.
 */
import { useEffect, useRef } from 'react';

import { useEffectEvent } from '@/platform/useEffectEvent';
import type { ListState } from '@/store/listState';

/** Loads the requests page by page, and anew once all that were there have been answered. */
export function useRequestPages(list: ListState, loadData: (refresh: boolean) => void) {
  const { loadingState, lastLoadedPage, isLastPage } = list;
  const isIdle = loadingState === 'idle';
  // The effects don't list loadData as a dependency, so this lets them call the newest one.
  const load = useEffectEvent(loadData);
  useEffect(() => {
    const frame = requestAnimationFrame(() => load(true));
    return () => cancelAnimationFrame(frame);
  }, []);
  const wasLoaded = useRef(false);
  useEffect(() => {
    // wasLoaded keeps the first render, which may also be at page 0, from asking twice.
    if (wasLoaded.current && lastLoadedPage === 0) load(true);
    wasLoaded.current = lastLoadedPage > 0;
  }, [lastLoadedPage]);

  return {
    refresh: () => loadData(true),
    loadMore() {
      if (lastLoadedPage > 0 && isIdle && !isLastPage) loadData(false);
    },
  };
}
