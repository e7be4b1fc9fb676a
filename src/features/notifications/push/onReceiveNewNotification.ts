/*
 * Each push message is turned into the actions that follow from it. Word of changed access rules
 * is passed on and ends there. Messages that arrive are counted, and those of the open app are
 * also posted as local notifications. What remains has been opened: its link is resolved and its
 * notification marked as read, or the app changes to the site it belongs to.
 */
import { catchError, concat, EMPTY, mergeMap, type Observable, of } from 'rxjs';

import { getApi } from '@/api/getApi';
import { isSameId, parseIntSafe } from '@/common/records';
import { tellAccessChange } from '@/navigation/access/accessChanges';
import { noteFollowed } from '@/navigation/links/pendingLink';
import { bulkRecourcesByUrlSuccess } from '@/navigation/links/siteLinkActions';
import { device } from '@/platform/device';
import { notifications } from '@/platform/messaging';
import type { AnyAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import { changeMultiSiteSite } from '@/store/rebuild';
import { Features, isFeatureEnabled } from '@/store/site/features';
import type { RootState } from '@/store/state';

import { notificationMark } from '../list/notificationActions';
import { onLoadingNotification, onNotificationLoadedAfterClick, onReceiveNotification } from './pushActions';
import { LOCAL_NOTIFICATION_CHANNEL } from './pushChannel';
import type { PushRecord } from './pushRecord';

/** Screens that show content of these kinds ask for it anew. */
function announceAccessChange(kinds: string | undefined) {
  // Missing kinds become null, which is no array, and malformed JSON lands in the catch. One entry
  // that isn't a string discards the whole list: ["a", 1] tells nobody anything.
  try {
    const list: unknown = JSON.parse(kinds ?? 'null');
    if (Array.isArray(list) && list.every(kind => typeof kind === 'string')) tellAccessChange(list);
  } catch {
    // Nobody can say what has changed.
  }
}

function showLocalNotification({ title, message, data }: PushRecord) {
  if (!message) return;
  // The localNotification mark in userInfo comes back with a tap, which is how ownRecord knows the
  // app's own. On iOS a badge_count of "7" gives "7", and a missing or empty one gives "1".
  notifications.post({
    title,
    message,
    userInfo: { ...data, localNotification: true },
    ...(device.os === 'ios'
      ? { number: String(data.badge_count ? parseIntSafe(data.badge_count) : 1) }
      : { number: '1', channel: LOCAL_NOTIFICATION_CHANNEL }),
  });
}

/** Finds out what the message is about, says that it can be opened, and marks its notification as read. */
function loadContent(record: PushRecord, state: RootState): Observable<AnyAction> {
  const { link, notification_id: id } = record.data;
  const opened = of(onNotificationLoadedAfterClick(record));
  if (typeof link !== 'string') return opened;
  if (link) noteFollowed(link);
  const marked = id && link ? of(notificationMark('read', id, 'read')) : EMPTY;
  // A link already resolved needs no request, so the loading state is skipped.
  if (state.urls.byUrl.has(link)) return concat(opened, marked);
  // Order matters: the resolved link must be in the store before the opened action, whose handler
  // looks it up there. If the request fails, opened is still sent, which ends the loading state,
  // but the notification stays unread.
  return concat(
    of(onLoadingNotification(record)),
    asObservable(getApi(state.config).bulkResources([link])).pipe(
      mergeMap(links => concat(of(bulkRecourcesByUrlSuccess(links)), opened, marked)),
      catchError(() => opened),
    ),
  );
}

/** Decides what becomes of a push message: shown, counted, or opened. */
export function onReceiveNewNotification(
  record: PushRecord,
  getState: () => RootState,
): Observable<AnyAction> {
  const { data, showLocal, fromBackgroundHandler } = record;
  if (data.component === 'access_control') {
    announceAccessChange(data.access_object);
    return EMPTY;
  }
  if (showLocal === true || showLocal === 1) showLocalNotification(record);
  if (showLocal === true || showLocal === 1 || fromBackgroundHandler)
    return of(onReceiveNotification(record));

  const state = getState();
  const { auth, sites } = state;
  const siteId = data.site_id;
  // A message that names no site is taken to be for the current one.
  const isHere = !siteId || isSameId(sites.selectedSite?.blog_id, siteId);
  if (isHere || !isFeatureEnabled(state)(Features.MULTISITE)) return loadContent(record, state);
  const site = sites.sites?.find(({ blog_id: id }) => isSameId(id, siteId));
  // Another site's message sends no action from here, and a site missing from the list changes
  // nothing.
  if (site) changeMultiSiteSite({ sitesState: sites, authState: auth, selectedSite: site });
  return EMPTY;
}
