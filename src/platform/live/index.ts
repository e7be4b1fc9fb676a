import type Pusher from 'pusher-js';

import { startLiveClient } from './client';
import type { LiveClient, LiveOptions } from './types';

// The phones' build of the library exports its class by name only.
const load = () => (require('pusher-js') as { Pusher: typeof Pusher }).Pusher;

export const createLiveClient = (key: string, options: LiveOptions): LiveClient =>
  startLiveClient(load, key, options);
