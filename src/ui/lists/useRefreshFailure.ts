import { useEffect, useRef } from 'react';

import { t } from '@/config/languages/i18n';

import { tell } from '../toasts/tell';

/** Rows that stay hide that newer ones couldn't be had, so it is said. */
export function useRefreshFailure(isRefreshing: boolean, hasFailedOverRows: boolean) {
  const wasRefreshing = useRef(isRefreshing);
  useEffect(() => {
    if (wasRefreshing.current && !isRefreshing && hasFailedOverRows) tell(t('list:failedTitle'), 'error');
    wasRefreshing.current = isRefreshing;
  }, [isRefreshing, hasFailedOverRows]);
}
