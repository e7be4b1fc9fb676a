import type { Observable } from 'rxjs';

import type { AxiosApi } from '@/api/AxiosApi';
import type { AnyAction } from '@/store/actions';
import type { Dependencies, StoreAccess, Thunk } from '@/store/epic';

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

export const settingsReload = () => reload;
