import { setOnMessageChangeListener, setOnNotificationChangeListener } from '@/api/getApi';
import { notificationsCountChange } from '@/features/notifications/push/pushActions';
import { makeAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';
import type { BadgeNumbers } from '@/store/badges';
import type { StoreAccess } from '@/store/epic';
import { Features, isFeatureEnabled } from '@/store/site/features';
import { defaultSiteId } from '@/store/site/sites';
import type { RootState } from '@/store/state';

type Counted = Partial<Record<'firebase' | 'messages', { badgeNumbers?: BadgeNumbers }>>;

const countsOf = (state: RootState, slice: keyof Counted) => (state as Counted)[slice]?.badgeNumbers;

/** On a network without a chosen site nobody knows whose count it is. */
const siteIdOf = (state: RootState) =>
  isFeatureEnabled(state)(Features.MULTISITE) ? state.sites.selectedSite?.blog_id : defaultSiteId;

/** Every answer of the site tells the unread counts; only changed ones reach the store. */
export function followBadgeCounts({ getState, dispatch }: StoreAccess) {
  setOnNotificationChangeListener((count, apiUrl) => {
    const state = getState();
    const siteId = siteIdOf(state);
    if (siteId === undefined || !state.auth.isLoggedIn) return;
    if (countsOf(state, 'firebase')?.[siteId]?.value !== count)
      dispatch(notificationsCountChange(count, apiUrl, siteId));
  });
  setOnMessageChangeListener((count, apiUrl) => {
    const state = getState();
    const siteId = siteIdOf(state);
    if (siteId === undefined) return;
    if (countsOf(state, 'messages')?.[siteId]?.value !== count)
      dispatch(makeAction(ActionTypes.MESSAGES_COUNT_CHANGE, { count, siteId, apiUrl }));
  });
}
