/*
 * Binds one store to the module-wide client of the site, in both directions. State flows out as
 * headers and the viewed member's id whenever a slice they depend on changes, while what the
 * client notices in answers comes back as dispatched actions. The count follower is kept between
 * calls, so that a new connection or the store's end can stop it.
 */
import {
  setCustomHeaders,
  setErrorListener,
  setIsViewingUserId,
  setMaintenanceModeDisabledListener,
  setMaintenanceModeListener,
  setOnExpireListener,
  setOnMessageChangeListener,
  setOnNotificationChangeListener,
  setOnViewAsSwitchListener,
  setRestNoRouteListener,
  setTokenRenewal,
  setViewCheck,
} from '@/api/getApi';
import { headersSelector, isViewingAsUserIdSelector } from '@/api/headers';
import { tokenRenewal } from '@/features/auth/tokenCheck';
import { viewCheck } from '@/features/members/viewAs/viewCheck';
import { followPreparedPolls } from '@/features/polls/preparedPolls';
import { IntercomProvider } from '@/features/reports/IntercomProvider';
import { makeAction } from '@/store/actions';
import type { AppStore } from '@/store/configureStore';

import { followBadgeCounts } from './badgeCounts';
import { reportError } from './crashReports';

let endCounts: (() => void) | undefined;

/** What the site says with its answers reaches the store, and the store's sign-in goes with every request. */
export function connectStore(store: AppStore, userAgent: string) {
  const { dispatch, getState } = store;
  let last: unknown[] = [];
  const followState = () => {
    const state = getState();
    const inputs = [state.auth, state.user, state.config, state.settings];
    // Runs after every dispatch, so the slices are compared by identity and the headers are built
    // only when one of the four was replaced. The list starts empty, which lets the first run
    // through.
    if (inputs.every((input, at) => input === last[at])) return;
    last = inputs;
    setCustomHeaders(headersSelector(state, userAgent), state.config.server_url);
    setIsViewingUserId(isViewingAsUserIdSelector(state));
  };
  // Subscribing reports later changes only; without this call the first requests would go out
  // without the headers.
  followState();
  store.subscribe(followState);
  const tellIntercom = () => IntercomProvider(getState());
  tellIntercom();
  store.subscribe(tellIntercom);
  followPreparedPolls(store);

  setTokenRenewal(tokenRenewal(store));
  setViewCheck(viewCheck(store));
  setErrorListener(error => reportError(error));
  const isInMaintenance = () => getState().maintenanceMode.isMaintenanceModeOn;
  setOnExpireListener(() => dispatch(makeAction('VALIDATE_TOKEN', {})));
  setMaintenanceModeListener(() => {
    // Many answers can report the same maintenance, but only the change of state is dispatched.
    if (!isInMaintenance()) dispatch(makeAction('ENABLE_MAINTENANCE_MODE', {}));
  });
  setMaintenanceModeDisabledListener(() => {
    if (isInMaintenance()) dispatch(makeAction('DISABLE_MAINTENANCE_MODE', {}));
  });
  setRestNoRouteListener(() => dispatch(makeAction('HANDLE_REST_NO_ROUTE', {})));
  setOnViewAsSwitchListener(userId => dispatch(makeAction('UPDATE_VIEW_AS_SESSION', { userId })));
  // A store may be connected while an earlier one is still followed; its follower ends first.
  endCounts?.();
  endCounts = followBadgeCounts(store);
}

/** The store is about to go; the client of the site outlives it. */
export function disconnectStore() {
  endCounts?.();
  setOnNotificationChangeListener(null);
  setOnMessageChangeListener(null);
  setOnExpireListener(null);
  setTokenRenewal(null);
  setViewCheck(null);
}
