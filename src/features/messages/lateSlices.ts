import { groupMessages } from './composer/group/groupMessages';
import { messagesCache } from './data/messagesCache';
import { thread } from './data/threadSlice';

export const reducers = { messagesCache, thread, groupMessages };
