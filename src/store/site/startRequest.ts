import type { Observable } from 'rxjs';

import type { AxiosApi } from '@/api/AxiosApi';

import type { Dependencies, Emission, StoreAccess } from '../epic';

type AnswerHandler<R = unknown> = (
  body: R,
  api: AxiosApi,
  store: StoreAccess,
  dependencies: Dependencies,
) => Observable<Emission>;

/** A part of the start's one request, and what becomes of its answer. */
export interface StartRequest {
  path: { method: 'GET'; path: string };
  onResponse: AnswerHandler<never>;
  isNeeded?: boolean; // without its answer the app can't start, unless it was kept from before
}
