import { setOnMessageChangeListener, setOnNotificationChangeListener } from '@/api/getApi';
import { type AnyAction, isAction, makeAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';
import type { BadgeNumbers } from '@/store/badges';
import type { StoreAccess } from '@/store/epic';
import { withResetStateOnLogout } from '@/store/reducerHelpers';
import { Features, isFeatureEnabled } from '@/store/site/features';
import { defaultSiteId } from '@/store/site/sites';
import type { RootState } from '@/store/state';

interface CountChange {
  count: number;
  siteId: number | string;
  apiUrl: string;
}

declare module '@/store/actions' {
  interface ActionPayloads {
    NOTIFICATIONS_COUNT_CHANGE: CountChange;
    MESSAGES_COUNT_CHANGE: CountChange;
  }
}

type Counted = Partial<Record<'firebase' | 'messages', { badgeNumbers?: BadgeNumbers }>>;

const countsOf = (state: RootState, slice: keyof Counted) => (state as Counted)[slice]?.badgeNumbers;

/** What the notifications' and the messages' own state will hold besides its lists, as soon as they have some. */
const counted = (type: 'NOTIFICATIONS_COUNT_CHANGE' | 'MESSAGES_COUNT_CHANGE') =>
  withResetStateOnLogout(
    (state: { badgeNumbers: BadgeNumbers } = { badgeNumbers: {} }, action: AnyAction) => {
      if (!isAction(action, type)) return state;
      return { ...state, badgeNumbers: { ...state.badgeNumbers, [action.siteId]: { value: action.count } } };
    },
  );

export const badgeReducers = {
  firebase: counted('NOTIFICATIONS_COUNT_CHANGE'),
  messages: counted('MESSAGES_COUNT_CHANGE'),
};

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
      dispatch(makeAction(ActionTypes.NOTIFICATIONS_COUNT_CHANGE, { count, siteId, apiUrl }));
  });
  setOnMessageChangeListener((count, apiUrl) => {
    const state = getState();
    const siteId = siteIdOf(state);
    if (siteId === undefined) return;
    if (countsOf(state, 'messages')?.[siteId]?.value !== count)
      dispatch(makeAction(ActionTypes.MESSAGES_COUNT_CHANGE, { count, siteId, apiUrl }));
  });
}
