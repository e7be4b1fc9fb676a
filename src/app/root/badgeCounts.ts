import { setOnMessageChangeListener, setOnNotificationChangeListener } from '@/api/getApi';
import { notificationsCountChange } from '@/features/notifications/push/pushActions';
import { makeAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';
import type { CountedSlices } from '@/store/badges';
import type { StoreAccess } from '@/store/epic';
import { countedSiteId } from '@/store/site/sites';
import type { RootState } from '@/store/state';

const countsOf = (state: RootState, slice: keyof CountedSlices) =>
  (state as CountedSlices)[slice]?.badgeNumbers;

/** Every answer of the site tells the unread counts; only changed ones reach the store. */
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
      dispatch(makeAction(ActionTypes.MESSAGES_COUNT_CHANGE, { count, siteId, apiUrl }));
  });
}
