import { registerEpics } from '@/store/epicMap';
import { registerReducers } from '@/store/reducerMap';

import { userReactions } from './userReactions';
import { loadUserReactions } from './userReactionsEpic';

export function register() {
  registerReducers({ userReactions });
  registerEpics({ loadUserReactions });
}
