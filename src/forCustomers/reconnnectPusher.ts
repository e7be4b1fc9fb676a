import { getPusherManager } from '@/features/messages/live/connection/PusherManager';
import type { RootState } from '@/store/state';

/** Asks the live connection to begin again. The app's own does so by itself whenever it breaks. */
export const reconnnectPusher = (state: RootState): void => getPusherManager(state).reconnect();
