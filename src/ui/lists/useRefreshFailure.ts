import { t } from '@/config/languages/i18n';

import { useEndOf } from '../sharedHooks/useEndOf';
import { tell } from '../toasts/tell';

/** Rows that stay hide that newer ones couldn't be had, so it is said. */
export function useRefreshFailure(isRefreshing: boolean, hasFailedOverRows: boolean) {
  useEndOf(isRefreshing, () => {
    if (hasFailedOverRows) tell(t('list:failedTitle'), 'error');
  });
}
