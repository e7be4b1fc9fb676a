/*
 * Adds the reducer, the list hook and the epic of the reactions to the app's registries. The epic
 * is given as a dynamic import beside its request type, so its module isn't loaded along with this
 * one.
 */
import { registerEpics } from '@/store/epicMap';
import { lazyEpics } from '@/store/lazyEpics';
import { registerReducers } from '@/store/reducerMap';
import { registerListParts } from '@/ui/lists/listParts';

import { userReactions } from './userReactions';
import { useReactonsVisible } from './visibility';

export function register() {
  registerReducers({ userReactions });
  registerListParts({ useReactonsVisible });
  registerEpics(
    lazyEpics(() => import('./userReactionsEpic'), { loadUserReactions: 'USER_REACTION_REQUEST' }),
  );
}
