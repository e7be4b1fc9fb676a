import { registerReducers } from '@/store/reducerMap';

import { permissions } from './permissions';

export function register() {
  registerReducers({ permissions });
}
