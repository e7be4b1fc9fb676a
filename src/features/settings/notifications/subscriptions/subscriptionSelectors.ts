/*
 * Reads the subscriptions from the store for the page and its list. The kinds are reshaped through
 * `createSelector`, so the result stays the same object until their slice changes.
 */
import { createSelector } from 'reselect';

import type { RootState } from '@/store/state';

import { freshList } from './subscriptionsSlice';

export const getNotificationSubscriptionsState = (state: RootState) =>
  state.accountSettings.notificationSubscriptions;

/** The kinds of things that members follow, as the filter above their list takes them. */
export const getNotificationSubscriptionsTypes = createSelector(
  [(state: RootState) => getNotificationSubscriptionsState(state).subscriptionTypes],
  ({ data, loading }) => ({
    filters: data.map(({ type }) => type),
    filterLabels: Object.fromEntries(data.map(({ type, label }) => [type, label])),
    details: {
      filters: Object.fromEntries(data.map(({ type, count }) => [type, { count }])),
      loaded: !loading,
    },
  }),
);

/**
 * The fallback is one shared object; a new literal at each call would look like a change wherever
 * results are compared by reference.
 */
export const getSubscriptionList = (state: RootState, type: string) =>
  getNotificationSubscriptionsState(state).subscriptions[type] ?? freshList;
