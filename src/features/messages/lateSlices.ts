import { registerToasts } from '@/ui/toasts/toastTable';

import { groupMessages } from './composer/group/groupMessages';
import { messagesCache } from './data/messagesCache';
import { thread } from './data/threadSlice';
import { toasts } from './toasts';

export const reducers = { messagesCache, thread, groupMessages };

export const connect = () => registerToasts(toasts);
