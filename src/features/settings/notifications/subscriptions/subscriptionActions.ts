/*
 * Builds the actions by which screens, epics and reducers deal with subscriptions. A screen sends
 * the request, an epic answers it with a loading action and then a success or a failure, and the
 * reducers store what these carry. The `filter` in them is the kind, such as `topic` or `forum`,
 * and is the key under which the list reducer looks up the list to change.
 */
import type { Id } from '@/common/records';
import type { SubscriptionRecord, SubscriptionTypeRecord } from '@/records/notifications';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './subscriptionActions';

/**
 * Payload types are derived from this module's own exports, so a creator added here needs no
 * second entry. The import of itself is of types only and is gone at run time.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

// Kinds of things that members follow. With `refreshList` the list of the kind follows.
export const requestNotificationSubscriptionTypes = (
  refresh: boolean,
  filter?: string,
  refreshList = false,
) => make('NOTIFICATION_SUBSCRIPTION_TYPES_REQUESTED', { refresh, filter, refreshList });
export const notificationSubscriptionTypesRequestLoading = (refreshList: boolean, filter?: string) =>
  make('NOTIFICATION_SUBSCRIPTION_TYPES_LOADING', { refreshList, filter });
/**
 * With `refreshList` this success is itself a request: the list epic answers it by loading the
 * first page of `filter`.
 */
export const notificationSubscriptionTypesRequestSuccess = (
  response: readonly SubscriptionTypeRecord[],
  refresh: boolean,
  filter: string | undefined,
  refreshList: boolean,
) => make('NOTIFICATION_SUBSCRIPTION_TYPES_SUCCESS', { response, refresh, filter, refreshList });
/**
 * Names no kind, as the failure concerns them all; the list reducer ends the pull of each list
 * that waits.
 */
export const notificationSubscriptionTypesRequestFailed = (errorMessage: string) =>
  make('NOTIFICATION_SUBSCRIPTION_TYPES_FAILURE', { errorMessage });

/**
 * `refresh` asks for page 1 and replaces the rows; without it the next page is added to them.
 */
export const requestNotificationSubscriptionsByType = (refresh: boolean, filter: string) =>
  make('NOTIFICATION_SUBSCRIPTIONS_BY_TYPE_REQUESTED', { refresh, filter });
export const notificationSubscriptionsByTypeRequestLoading = (refresh: boolean, filter: string) =>
  make('NOTIFICATION_SUBSCRIPTIONS_BY_TYPE_LOADING', { refresh, filter });
/**
 * `count` is the total from the response's headers, so it can be larger than `response.length`.
 */
export const notificationSubscriptionsByTypeRequestSuccess = (
  response: readonly SubscriptionRecord[],
  filter: string,
  lastLoadedPage: number,
  isLastPage: boolean,
  refresh: boolean,
  count: number,
) =>
  make('NOTIFICATION_SUBSCRIPTIONS_BY_TYPE_SUCCESS', {
    response,
    refresh,
    filter,
    lastLoadedPage,
    isLastPage,
    count,
  });
export const notificationSubscriptionsByTypeRequestFailed = (errorMessage: string, filter: string) =>
  make('NOTIFICATION_SUBSCRIPTIONS_BY_TYPE_FAILURE', { errorMessage, filter });

/**
 * `id` is that of the subscription, not of the thing followed. Mind the order when calling:
 * `title` and `filter` are both strings, so the compiler won't notice a swap.
 */
export const requestNotificationSubscriptionRemove = (id: Id, title: string, filter: string) =>
  make('NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_REQUESTED', { filter, title, id });
export const notificationSubscriptionRemoveRequestLoading = (id: Id, filter: string) =>
  make('NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_LOADING', { id, filter });
/** `parent_id` is the forum through which the member has left its group, else 0. */
export const notificationSubscriptionRemoveRequestSuccess = (
  id: Id,
  filter: string,
  title: string | null,
  item_id: number | undefined,
  parent_id: Id,
) => make('NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_SUCCESS', { id, filter, title, item_id, parent_id });
/**
 * Carries the title instead of the id, because the reducer keeps it as `deleteError`.
 */
export const notificationSubscriptionRemoveRequestFailed = (error: string, filter: string, title: string) =>
  make('NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_FAILURE', { error, filter, title });

/**
 * Here `id` is that of the thing to follow, and `filter` comes first, unlike in the removal.
 */
export const addNewNotificationSubscription = (filter: string, id: Id, title: string) =>
  make('NOTIFICATION_SUBSCRIPTION_ITEM_ADD_REQUESTED', { id, title, filter });
export const newNotificationSubscriptionAddLoading = (id: Id, title: string, filter: string) =>
  make('NOTIFICATION_SUBSCRIPTION_ITEM_ADD_LOADING', { id, title, filter });
export const newNotificationSubscriptionAddSuccess = (
  filter: string,
  subscription: SubscriptionRecord,
  parent_id: Id,
  successCode: string | null,
) => make('NOTIFICATION_SUBSCRIPTION_ITEM_ADD_SUCCESS', { filter, subscription, parent_id, successCode });
/**
 * Sent for direct requests; when a group was to be followed through its forum, the epic ends
 * without a failure action.
 */
export const newNotificationSubscriptionAddFailure = (
  error: string,
  filter: string,
  errorCode: string | null,
) => make('NOTIFICATION_SUBSCRIPTION_ITEM_ADD_FAILURE', { error, filter, errorCode });
