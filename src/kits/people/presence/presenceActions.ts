/*
 * Builds the actions that bring news of who is online: a batch of records from presenceEpic, or
 * one member to be marked as online.
 */
import type { Id } from '@/common/records';
import type { PresenceRecord } from '@/records/members';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './presenceActions';

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

/**
 * Keys are member ids as strings, as Object.fromEntries makes them.
 */
export const userPresenceUpdate = (onlineUsers: Readonly<Record<string, PresenceRecord>>) =>
  make('USER_PRESENCE_UPDATE', { onlineUsers });
export const userOnlineStatusUpdate = (id: Id) => make('USER_ONLINE_STATUS_UPDATE', { id });
