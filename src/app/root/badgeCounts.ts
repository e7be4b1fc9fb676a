import { getApi, setOnMessageChangeListener, setOnNotificationChangeListener } from '@/api/getApi';
import { FeatureManager } from '@/config/features';
import { notificationsCountChange } from '@/features/notifications/push/pushActions';
import { followReturns } from '@/platform/lifecycle/followReturns';
import { makeAction } from '@/store/actions';
import type { CountedSlices } from '@/store/badges';
import type { StoreAccess } from '@/store/epic';
import { countedSiteId } from '@/store/site/sites';
import type { RootState } from '@/store/state';

const countsOf = (state: RootState, slice: keyof CountedSlices) =>
  (state as CountedSlices)[slice]?.badgeNumbers;

/** What was read or came in on another device counts as soon as the member is back: any answer tells. */
const askOnReturn = (getState: () => RootState) =>
  followReturns(() => {
    const { auth, config, network } = getState();
    if (!auth.isLoggedIn || !network.online || !FeatureManager.getIsPlatformEnabled()) return;
    getApi(config)
      .fetchNotifications({ per_page: 1, is_new: 1 })
      .promise.catch(() => undefined); // the next answer tells as well
  });

/** Every answer of the site tells the unread counts; only changed ones reach the store. Gives what ends it. */
export function followBadgeCounts({ getState, dispatch }: StoreAccess) {
  setOnNotificationChangeListener((count, apiUrl) => {
    const state = getState();
    const siteId = countedSiteId(state);
    if (siteId === undefined || !state.auth.isLoggedIn) return;
    if (countsOf(state, 'firebase')?.[siteId]?.value !== count)
      dispatch(notificationsCountChange(count, apiUrl, siteId));
  });
  setOnMessageChangeListener((count, apiUrl) => {
    const state = getState();
    const siteId = countedSiteId(state);
    if (siteId === undefined) return;
    if (countsOf(state, 'messages')?.[siteId]?.value !== count)
      dispatch(makeAction('MESSAGES_COUNT_CHANGE', { count, siteId, apiUrl }));
  });
  return askOnReturn(getState);
}
