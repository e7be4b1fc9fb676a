import { registerEpics } from '@/store/epicMap';
import { lazyEpics } from '@/store/lazyEpics';
import { registerReducers } from '@/store/reducerMap';

import { blockUser } from './blocking';

export function register() {
  registerReducers({ blockUser });
  registerEpics(
    lazyEpics(() => import('./blockEpics'), {
      blockUser: 'BLOCK_USER_REQUEST',
      unblockUser: 'UNBLOCK_USER_REQUEST',
    }),
  );
}
