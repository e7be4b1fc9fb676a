/*
 * Makes the actions through which the screens, epics and reducers of the notifications talk to
 * each other. A request action goes to an epic, which answers with success or failure actions that
 * the reducers take in; the filter in most of them names the tab concerned. A change may be shown
 * before the site has agreed, so the failures of marking and deleting carry what is needed to undo
 * it.
 */
import type { Id } from '@/common/records';
import type { NotificationRecord, RestActionRecord } from '@/records/notifications';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './notificationActions';

/**
 * The payload types are derived from the creators exported here, so a new creator is known to
 * isAction and ActionOf without a second declaration. The import of its own module is of types
 * only and leaves nothing at run time.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const notificationsRequested = (filter: string, refresh?: boolean, markAllAsRead = false) =>
  make('NOTIFICATIONS_VIEW_REQUESTED', { filter, refresh, markAllAsRead });
export const notificationsLoading = (filter: string, refresh: boolean | undefined, page: number) =>
  make('NOTIFICATIONS_LOADING', { filter, refresh, page });
export const notificationsLoadingSuccess = (
  notifications: readonly NotificationRecord[],
  filter: string,
  page: number,
  isLastPage: boolean,
  refresh: boolean | undefined,
  markAllAsRead: boolean,
) =>
  make('NOTIFICATIONS_LOADING_SUCCESS', {
    notifications,
    filter,
    page,
    isLastPage,
    refresh,
    markAllAsRead,
  });
/**
 * The first parameter has a default although needed ones follow it: pass undefined to get
 * 'default'.
 */
export const notificationsLoadingFailure = (
  errorCode = 'default',
  page: number,
  filter: string,
  refresh: boolean | undefined,
) => make('NOTIFICATIONS_LOADING_FAILURE', { errorCode, page, filter, refresh });

export const notificationMark = (filter: string, id: Id, action: 'read' | 'unread') =>
  make('NOTIFICATION_MARK', { filter, id, action });
/**
 * notifications holds the records as they are after the change, and may be empty if the tab didn't
 * hold the one marked.
 */
export const notificationMarkSuccess = (
  filter: string,
  action: 'read' | 'unread',
  notifications: readonly NotificationRecord[],
) => make('NOTIFICATION_MARK_SUCCESS', { filter, action, notifications });
export const notificationMarkFailure = (
  errorCode = 'default',
  removingItem: NotificationRecord | undefined,
  removingIndex: number,
  filter: string,
) => make('NOTIFICATION_MARK_FAILURE', { errorCode, removingItem, removingIndex, filter });

export const notificationDelete = (filter: string, id: Id) => make('NOTIFICATION_DELETE', { filter, id });
export const notificationDeleteSuccess = (filter: string, id: Id) =>
  make('NOTIFICATION_DELETE_SUCCESS', { filter, id });
export const notificationDeleteFailure = (
  errorCode = 'default',
  removingItem: NotificationRecord | undefined,
  removingIndex: number,
  filter: string,
) => make('NOTIFICATION_DELETE_FAILURE', { errorCode, removingItem, removingIndex, filter });

/** Takes a notification out of a tab before the site has answered. */
export const notificationRemove = (id: Id, filter: string) => make('NOTIFICATION_REMOVE', { id, filter });

/** Answers a request, such as one to connect. */
export const notificationActionRequest = (id: Id, request: RestActionRecord, filter: string) =>
  make('NOTIFICATION_ACTION_REQUEST', { id, request, filter });
export const notificationActionSuccess = (notification: NotificationRecord, filter: string) =>
  make('NOTIFICATION_ACTION_SUCCESS', { notification, filter });
/**
 * The type ends in FAIL and the code is under e, unlike the other failures here.
 */
export const notificationActionFailure = (id: Id, e: string) => make('NOTIFICATION_ACTION_FAIL', { id, e });
