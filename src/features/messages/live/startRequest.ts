import { of } from 'rxjs';

import type { PusherDataRecord } from '@/records/messages';
import { getPlatformSettings } from '@/store/platformSettings';
import type { StartRequest } from '@/store/site/startRequest';
import type { RootState } from '@/store/state';

import { hasPusherConfigChanged } from './connection/config';
import { pusherSettingsFetchSuccess } from './state/liveActions';

/** What the live events need to know of a signed-in member comes with the rest of the start. */
export function pusherDataRequest(state: RootState): StartRequest | undefined {
  const isLive = state.auth.isLoggedIn && getPlatformSettings(state).pusher_app_key;
  if (!isLive || !hasPusherConfigChanged(state)) return undefined;
  return {
    path: { method: 'GET', path: '/fenwix/v1/pusher/data' },
    onResponse: (data: PusherDataRecord) => of(pusherSettingsFetchSuccess(data)),
  };
}
