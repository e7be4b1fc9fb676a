/*
 * Imports the library only when a client is created, so that client starts out waiting for it.
 */
import { startLiveClient } from './client';
import type { LiveClient, LiveOptions } from './types';

export const createLiveClient = (key: string, options: LiveOptions): LiveClient =>
  startLiveClient(async () => (await import('pusher-js')).default, key, options);
