/*
 * Puts both live reducers under the names of their slices.
 */
import { liveMessages } from './state/liveMessages';
import { pusherSettings } from './state/pusherSettings';

export const reducers = { liveMessages, pusherSettings };
