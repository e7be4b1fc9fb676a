import { catchError, concat, defer, EMPTY, type Observable, of } from 'rxjs';

import type { AxiosApi } from '@/api/AxiosApi';
import { messageToStore } from '@/common/errors';
import type { AnyAction } from '@/store/actions';
import type { Dependencies, StoreAccess, Thunk } from '@/store/epic';
import { settingsLoading, settingsLoadingFailure, shouldLockApp } from '@/store/site/settings';

type Reload = (
  api: AxiosApi,
  store: StoreAccess,
  dependencies: Dependencies,
) => Observable<AnyAction | Thunk>;

let reload: Reload | undefined;

/** The start of the app says how the site's settings are fetched and applied. */
export const setSettingsReload = (load: Reload) => {
  reload = load;
};

/** Unseen: whatever the member looks at stays as it is, unless the site says something new. */
export const renewSettings = (
  store: StoreAccess,
  dependencies: Dependencies,
): Observable<AnyAction | Thunk> =>
  reload?.(dependencies.getApi(store.getState().config), store, dependencies) ?? EMPTY;

/** What was bought may have opened the app. */
export const reloadSettings = (
  store: StoreAccess,
  dependencies: Dependencies,
): Observable<AnyAction | Thunk> =>
  reload
    ? concat(of(settingsLoading()), renewSettings(store, dependencies)).pipe(
        catchError((error: unknown) => of(settingsLoadingFailure(messageToStore(error)))),
      )
    : EMPTY;

/** The site had closed the app before it heard of a purchase. */
export const reloadIfLocked = (store: StoreAccess, dependencies: Dependencies) =>
  defer(() => (shouldLockApp(store.getState()) ? reloadSettings(store, dependencies) : EMPTY));
