import { concat, defer, EMPTY, ignoreElements, map, type Observable, of } from 'rxjs';

import type { AnyAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Dependencies, StoreAccess } from '@/store/epic';
import { orFailure } from '@/store/orFailure';
import { isPlatformDisabled } from '@/store/site/settingsChange';
import type { RootState } from '@/store/state';

import {
  pusherSettingsFetchError,
  pusherSettingsFetchLoading,
  pusherSettingsFetchSuccess,
} from '../state/liveActions';
import { createTurns } from '../turns';

/** Asks the site how live events name the member and their conversations. */
export function getPusherSettingsFetchObservable(
  { settings, config }: RootState,
  getApi: Dependencies['getApi'],
): Observable<AnyAction> {
  if (isPlatformDisabled(settings.settings)) return EMPTY;
  const answer = asObservable(getApi(config).getPusherSettings()).pipe(
    map(pusherSettingsFetchSuccess),
    orFailure(pusherSettingsFetchError),
  );
  return concat(of(pusherSettingsFetchLoading()), answer);
}

const inTurns = createTurns<AnyAction>(1500);

/** The same for what a live event claims; it ends when the answer is in the store. */
export const freshPusherData = (
  { getState }: StoreAccess,
  getApi: Dependencies['getApi'],
): Observable<AnyAction> =>
  defer(() => {
    const { isFirst, answer } = inTurns(() => getPusherSettingsFetchObservable(getState(), getApi));
    return isFirst ? answer : answer.pipe(ignoreElements());
  });
