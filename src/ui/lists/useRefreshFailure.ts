import { useEffect, useRef } from 'react';

import { t } from '@/config/languages/i18n';

import { useToast } from '../toasts/ToastProvider';

/** Rows that stay hide that newer ones couldn't be had, so it is said. */
export function useRefreshFailure(isRefreshing: boolean, hasFailedOverRows: boolean) {
  const { showToast } = useToast();
  const wasRefreshing = useRef(isRefreshing);
  useEffect(() => {
    if (wasRefreshing.current && !isRefreshing && hasFailedOverRows) showToast(t('list:failedTitle'));
    wasRefreshing.current = isRefreshing;
  }, [isRefreshing, hasFailedOverRows, showToast]);
}
