/*
 * Three sources feed the number on the app's icon: counts that come with received messages, unread
 * counts from the site's answers, and a zero after sign-out. The first two count only while
 * somebody is signed in and the site concerned is the current one. The merged stream writes each
 * value to the platform, dispatches nothing, and ends when the site is about to change.
 */
import { debounceTime, EMPTY, filter, map, merge, mergeMap, takeUntil, tap } from 'rxjs';

import { type Id, isSameId, parseIntSafe } from '@/common/records';
import { notifications } from '@/platform/messaging';
import { isAction } from '@/store/actions';
import type { Epic } from '@/store/epic';
import { countedSiteId } from '@/store/site/sites';
import type { RootState } from '@/store/state';

import { onlyWhenFirebaseIsOn } from './pushGate';

const calm = 500; // ms without another message

/**
 * Returning EMPTY lets the epic use this in mergeMap without sending an action. A count below
 * zero, such as -2, is written as 0.
 */
function updateBadgeCount(count: number) {
  notifications.setBadge(Math.max(0, count));
  return EMPTY;
}

/**
 * An unknown site on either side is no match, so such a count never reaches the icon.
 */
function isCurrentSite(state: RootState, id: Id | undefined): boolean {
  const current = countedSiteId(state);
  return current !== undefined && id !== undefined && isSameId(id, current);
}

/** The number on the app's icon: what is unread on the site in use, for the member whose phone it is. */
export const setNativeBadgeValue: Epic = (allActions, { getState }, { buildConfig }) => {
  const actions = allActions.pipe(onlyWhenFirebaseIsOn(buildConfig));
  const isSignedIn = () => Boolean(getState().auth.isLoggedIn);
  // Messages often come in a burst: with counts 3, 4 and 5 less than 500 ms apart, only 5 is
  // written.
  const ofMessages = actions.pipe(
    filter(action => isAction(action, 'ON_RECEIVE_NOTIFICATION')),
    filter(
      ({ notification: { data, site_id: site } }) =>
        isSignedIn() && data.badge_count !== undefined && isCurrentSite(getState(), site ?? data.site_id),
    ),
    map(({ notification }) => parseIntSafe(notification.data.badge_count)),
    debounceTime(calm),
  );
  const ofAnswers = actions.pipe(
    filter(action => isAction(action, 'NOTIFICATIONS_COUNT_CHANGE')),
    filter(({ siteId }) => isSignedIn() && isCurrentSite(getState(), siteId)),
    filter(() => !getState().user.isViewingAsUserId), // else they are the viewed member's
    map(({ count }) => count),
  );
  const afterSignOut = actions.pipe(
    filter(action => isAction(action, 'LOGOUT_SUCCESS')),
    tap(() => notifications.clearAll()), // they hold what others have written to the member
    map(() => 0),
  );
  // Standing after the merge, takeUntil also drops a message's count that still waits in the
  // debounce.
  return merge(ofMessages, ofAnswers, afterSignOut).pipe(
    mergeMap(updateBadgeCount),
    takeUntil(allActions.pipe(filter(action => isAction(action, 'SITES_WILL_CHANGE')))),
  );
};
