import { useEffect, useEffectEvent, useRef } from 'react';

import { t } from '@/config/languages/i18n';
import { useShiftedRows } from '@/kits/lists/useShiftedRows';
import { dialogs } from '@/platform/dialogs';
import { useAppSelector } from '@/store/hooks';
import type { ListState } from '@/store/listState';

/** Loads a list whose rows leave it one by one: what comes after them on the site moves up meanwhile. */
export function useRequestPages({ data, ...list }: ListState, loadData: (refresh: boolean) => void) {
  const { loadingState, lastLoadedPage, isLastPage, error } = list;
  const online = useAppSelector(state => state.network.online);
  const isIdle = loadingState === 'idle';
  const load = useEffectEvent(loadData);
  useEffect(() => {
    const frame = requestAnimationFrame(() => load(true));
    return () => cancelAnimationFrame(frame);
  }, []);

  const isShifted = useShiftedRows({ size: data.size, isIdle, isLastPage }, () => loadData(true));

  const hadError = useRef(Boolean(error));
  useEffect(() => {
    if (error && !hadError.current && online)
      dialogs.alert(t('common:sorry'), t('common:tryRefreshing'), [{ text: t('common:ok') }]);
    hadError.current = Boolean(error);
  }, [error, online]);

  return {
    refresh: () => loadData(true),
    loadMore() {
      if (lastLoadedPage > 0 && isIdle && !isLastPage) loadData(isShifted.current);
    },
  };
}
