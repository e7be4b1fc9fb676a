/*
 * Watches the store for a new member action error and shows one alert for it while online.
 */
import { useEffect, useRef } from 'react';

import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';
import { useAppSelector } from '@/store/hooks';

/** Says so when following has failed. */
export function useFollowAlert() {
  const error = useAppSelector(state => state.userProfile.memberActionError);
  const online = useAppSelector(state => state.network.online);
  // Starts with the error present at mount, so an old failure is not announced again.
  const last = useRef(error);
  useEffect(() => {
    const isNew = error && error !== last.current;
    // Stored even when offline, so a failure from that time raises no alert once the connection is
    // back.
    last.current = error;
    if (isNew && online) dialogs.alert(t('common:sorry'), t('common:tryLater'), [{ text: t('common:ok') }]);
  }, [error, online]);
}
