/*
 * Carries out what is asked for notifications: loading pages of a tab, marking, deleting, and
 * answering a request such as one to connect. Each epic listens for one action, calls the api and
 * emits the actions from which the reducer builds the lists. Marking and deleting first read the
 * record and its place from the state, then emit the removal, then the site's answer. The order
 * matters, as a failure has to carry what the removal took away.
 */
import { catchError, concat, defer, filter, map, mergeMap, of, switchMap, throwError, timer } from 'rxjs';

import { orGone } from '@/api/orGone';
import type { HttpMethod } from '@/api/request';
import { getErrorCode } from '@/common/errors';
import { type Id, isSameId } from '@/common/records';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { NotificationRecord } from '@/records/notifications';
import type { ActionOf } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { orFailure } from '@/store/orFailure';
import { newestOf, on } from '@/store/requests';
import type { RootState } from '@/store/state';

import {
  notificationActionFailure,
  notificationActionSuccess,
  notificationDeleteFailure,
  notificationDeleteSuccess,
  notificationMarkFailure,
  notificationMarkSuccess,
  notificationRemove,
  notificationsLoading,
  notificationsLoadingFailure,
  notificationsLoadingSuccess,
} from './notificationActions';
import {
  getIsLastPages,
  getLastLoadedPages,
  getNextPage,
  getLoading,
  getNotifications,
  perPage,
} from './notificationsSlice';

const answeredTime = 2000; // ms that an answered request stays among the unread

type Asked = ActionOf<'NOTIFICATIONS_VIEW_REQUESTED'>;

/**
 * A refresh always passes, even while the tab is loading. Anything else, marking all included,
 * needs an idle tab whose last page hasn't been reached.
 */
const mayLoad = (state: RootState, { filter: tab, refresh }: Asked) =>
  refresh === true || (getLoading(state)(tab) === 'idle' && !getIsLastPages(state)(tab));

/**
 * The registered fetchParamsFilter has the last word on the query, so what comes back may differ
 * from what is built here, per_page included.
 */
const listQuery = (page: number, { filter: tab, markAllAsRead }: Asked) =>
  getExternalCodeSetup().notificationsScreenApi.fetchParamsFilter({
    _embed: true,
    per_page: perPage,
    page,
    sort_order: 'DESC',
    order_by: 'date_notified',
    app_id: '',
    markAllAsRead,
    is_new: tab === 'unread' ? 1 : 0,
  });

export const loadNotifications: Epic = (actions, { getState }, { getApi }) =>
  actions.pipe(
    filter(on('NOTIFICATIONS_VIEW_REQUESTED', action => mayLoad(getState(), action))),
    newestOf(
      ({ filter: tab }) => tab,
      action => {
        const { filter: tab, refresh, markAllAsRead } = action;
        const api = getApi(getState().config);
        // With three pages loaded, marking all asks with page 3, but its answer is stored as page
        // 1, and loading goes on from there.
        const page = refresh || markAllAsRead ? 1 : getNextPage(getState(), tab);
        // Marking all tells how many pages the member has seen.
        const asked = markAllAsRead ? getLastLoadedPages(getState())(tab) : page;
        // defer waits with the query and the call until the loading action has been emitted, and
        // passes an error thrown by the filter on to orFailure.
        const answer = defer(() => {
          const query = listQuery(asked, action);
          const request = markAllAsRead ? api.bulkReadNotifications(query) : api.fetchNotifications(query);
          // With 15 per page, 14 records mean the end and 15 mean there may be more: a list of
          // exactly 30 takes a third, empty page to end.
          const isLastPage = (length: number) => length < Number(query.per_page ?? perPage);
          return asObservable(request).pipe(
            map(records =>
              notificationsLoadingSuccess(
                records,
                tab,
                page,
                isLastPage(records.length),
                refresh,
                markAllAsRead,
              ),
            ),
          );
        });
        return concat(
          of(notificationsLoading(tab, refresh, page)),
          answer.pipe(orFailure(code => notificationsLoadingFailure(code, page, tab, refresh))),
        );
      },
    ),
  );

/** Takes a notification out of its tab at once, and tells where it stood for the case that the site refuses. */
function takeOut(state: RootState, { filter: tab, id }: { filter: string; id: Id }) {
  const records = getNotifications(state)(tab);
  // If the tab doesn't hold it, index is -1 and item undefined; the failure passes both on and the
  // reducer then puts nothing back.
  const index = records.findIndex(record => isSameId(record.id, id));
  return { item: records[index], index, removal: of(notificationRemove(id, tab)) };
}

/** The notification is marked so already: the site does that itself when its member has read what it tells of. */
const alreadyMarked = 'bp_rest_user_cannot_update_notification_status';

export const markNotification: Epic = (actions, { getState }, { getApi }) =>
  actions.pipe(
    filter(on('NOTIFICATION_MARK')),
    mergeMap(({ filter: tab, id, action }) => {
      const { item, index, removal } = takeOut(getState(), { filter: tab, id });
      const api = getApi(getState().config);
      const isNew = action === 'unread' ? 1 : 0;
      const request = api.markNotification({ id, is_new: isNew }).then(
        record => [record],
        (error: unknown) => {
          // Only this one refusal counts as success; any other error goes on to orFailure, and the
          // notification is put back.
          if (getErrorCode(error) !== alreadyMarked) throw error;
          // The refusal brings no record, so one is made from the copy taken out, with is_new as
          // asked: 0 for read, 1 for unread.
          return item ? [{ ...item, is_new: isNew } as const] : [];
        },
      );
      const answer = asObservable(request).pipe(
        map(records => notificationMarkSuccess(tab, action, records)),
        orFailure(code => notificationMarkFailure(code, item, index, tab)),
      );
      return concat(removal, answer);
    }),
  );

export const deleteNotification: Epic = (actions, { getState }, { getApi }) =>
  actions.pipe(
    filter(on('NOTIFICATION_DELETE')),
    mergeMap(({ filter: tab, id }) => {
      const { item, index, removal } = takeOut(getState(), { filter: tab, id });
      const answer = asObservable(orGone<unknown>(getApi(getState().config).deleteNotification(id), {})).pipe(
        map(() => notificationDeleteSuccess(tab, id)),
        orFailure(code => notificationDeleteFailure(code, item, index, tab)),
      );
      return concat(removal, answer);
    }),
  );

/**
 * rest_actions may be missing or have no status, and neither counts as waiting.
 */
const isWaiting = ({ rest_actions: request }: NotificationRecord) =>
  request !== undefined && 'status' in request && request.status === 'Pending';

export const notificationAction: Epic = (actions, { getState }, { getApi }) =>
  actions.pipe(
    filter(on('NOTIFICATION_ACTION_REQUEST')),
    mergeMap(({ id, request, filter: tab }) => {
      const api = getApi(getState().config);
      const { endpoint, method } = request;
      const verb = method.toLowerCase() as HttpMethod;
      const load = () => asObservable(api.fetchNotification({ id }));
      // What the endpoint answers isn't used; the notification is loaded afterwards, to show it as
      // the site has it now.
      const answer = () =>
        asObservable(api.customRequest(endpoint, verb, {}, undefined, undefined, true)).pipe(switchMap(load));
      // Declining what the member's other device has accepted would end the connection that came of it.
      const begun =
        verb === 'delete'
          ? load().pipe(switchMap(record => (isWaiting(record) ? answer() : of(record))))
          : answer();
      // After an error the notification is loaded once more. If it is still Pending, or can't be
      // loaded either, the first error is passed on; any other state counts as an answer.
      return begun.pipe(
        // Answered or taken back elsewhere a moment ago: the site tells how it has ended.
        catchError((error: unknown) =>
          load().pipe(
            catchError(() => throwError(() => error)),
            switchMap(record => (isWaiting(record) ? throwError(() => error) : of(record))),
          ),
        ),
        switchMap(record => {
          const shown = of(notificationActionSuccess(record, tab));
          if (tab !== 'unread') return shown;
          // The answered record is shown first and leaves the unread tab after 2000 ms. mergeMap
          // lets this timer run on when another request is answered meanwhile.
          return concat(shown, timer(answeredTime).pipe(map(() => notificationRemove(record.id, tab))));
        }),
        orFailure(code => notificationActionFailure(id, code)),
      );
    }),
  );
