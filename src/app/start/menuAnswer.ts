/*
 * Turns a loaded menu into actions for the store. A menu equal to the stored one emits nothing and
 * only has the layout direction checked. Otherwise the menu's action comes first, then possibly a
 * request for the first tab's page, each passing through that check.
 */
import { catchError, concat, concatMap, defer, ignoreElements, type Observable, of } from 'rxjs';

import { errorToAction } from '@/common/errors';
import { isEqual } from '@/common/records';
import type { MenuRecord } from '@/records/settings';
import type { Emission, StoreAccess } from '@/store/epic';
import { menuSettingsLoadingFailure, menuSettingsLoadingSuccess } from '@/store/site/menu';

import { rtlLayoutCheck } from './layoutDirection';
import { menuIconsToPrefetch, prefetchHomeScreen, prefetchImages } from './prefetch';

export function onMenuAnswer(menu: MenuRecord, store: StoreAccess): Observable<Emission> {
  // Shared by both paths, so an error in the direction check also ends as a menu failure action.
  const fail = catchError<Emission, Observable<Emission>>(error =>
    of(errorToAction(error, menuSettingsLoadingFailure)),
  );
  if (isEqual(menu, store.getState().menuSettings.menu))
    return defer(() => rtlLayoutCheck(undefined)).pipe(ignoreElements(), fail);
  // Not waited for: a missing icon must not cost the menu.
  prefetchImages(menuIconsToPrefetch(menu), { timeout: 0, withFastImage: true }).catch(() => undefined);
  return concat(of(menuSettingsLoadingSuccess(menu, true)), prefetchHomeScreen(menu)).pipe(
    concatMap(action => rtlLayoutCheck(action)),
    fail,
  );
}
