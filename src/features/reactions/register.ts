/*
 * Registers the reactions reducer at once and its loading epic lazily, tied to the request action.
 */
import { registerEpics } from '@/store/epicMap';
import { lazyEpics } from '@/store/lazyEpics';
import { registerReducers } from '@/store/reducerMap';

import { userReactions } from './userReactions';

export function register() {
  registerReducers({ userReactions });
  registerEpics(
    lazyEpics(() => import('./userReactionsEpic'), { loadUserReactions: 'USER_REACTION_REQUEST' }),
  );
}
