/*
 * An opened message leads to a screen here. The epic reacts once the message's content has been
 * dealt with, waits for the navigator, then tries in turn a screen for the resolved link, the
 * external page, and the list of notifications. It sends no actions of its own.
 */
import { catchError, EMPTY, filter, from, ignoreElements, mergeMap } from 'rxjs';

import { tellOpeningFromOutside } from '@/navigation/fromOutside';
import { deepLinking } from '@/navigation/links/deepLinking';
import { openExternal } from '@/navigation/links/openLink';
import { toUserBasedOnSettings } from '@/navigation/links/shortcuts';
import type { ProfileOpener } from '@/navigation/profileAction';
import type { NavigationService } from '@/navigation/service';
import { isAction } from '@/store/actions';
import type { Epic } from '@/store/epic';
import { getLinkHandlingSetting } from '@/store/site/settings';
import type { RootState } from '@/store/state';

const patience = 10_000; // ms
const pause = 100; // ms

/** A message can start the app: its screens aren't there yet. */
async function navigatorOf(service: NavigationService): Promise<void> {
  // At most 100 rounds of 100 ms. When they run out nothing is thrown, and opening goes on without
  // a navigator.
  for (let waited = 0; waited < patience && !service.getNavigator(); waited += pause)
    await new Promise(resolve => setTimeout(resolve, pause));
}

const hasFeature = () => true;

/** Opens what a message is about; where the app has no screen for it, the page, or the notifications. */
async function open(link: string | undefined, service: NavigationService, getState: () => RootState) {
  await navigatorOf(service);
  tellOpeningFromOutside();
  // Read after the wait, so that links resolved in the meantime are found.
  const state = getState();
  const record = link === undefined ? undefined : state.urls.byUrl.get(link);
  const openProfile: ProfileOpener = (tab, member, params) =>
    toUserBasedOnSettings(service, tab, member, params);
  // False when the link has no record or deepLinking finds no screen; either way the next choice
  // gets its turn.
  const openScreen = () => Boolean(record && deepLinking(record, openProfile, service, hasFeature, true));
  if (openScreen()) return;
  if (link && record?.namespace === 'core')
    return openExternal(link, service, getLinkHandlingSetting(state), openScreen);
  // Whoever already looks at the notifications stays there.
  if (service.getCurrentRoute()?.name !== 'NotificationsScreen')
    service.navigate({ name: 'HomeNotificationsScreen', waitForNavigator: true });
}

/**
 * The catch sits inside mergeMap, so one message that fails to open doesn't end the epic for later
 * ones.
 */
export const notificationClickHandler: Epic = (actions, { getState }, { navigationService }) =>
  actions.pipe(
    filter(action => isAction(action, 'ON_LOAD_NOTIFICATION_AFTER_CLICK')),
    filter(() => Boolean(getState().auth.isLoggedIn)),
    mergeMap(({ notification }) =>
      from(open(notification.data.link, navigationService, getState)).pipe(
        ignoreElements(),
        catchError(() => EMPTY),
      ),
    ),
  );
