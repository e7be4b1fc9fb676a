/*
 * Makes the actions that report how the live connection is getting on: its settings, its confirmed
 * channels and the pieces of long messages. Epics and reducers elsewhere react to them; nothing
 * here has effects.
 */
import type { ChunkRecord } from '@/records/live';
import type { PusherDataRecord } from '@/records/messages';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './liveActions';

/**
 * The payload types are derived from the creators below through a type-only import of this same
 * module, which is gone at run time. A new creator is thus known to the store's action types
 * without another entry.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const pusherSettingsRequested = () => make('PUSHER_SETTINGS_REQUESTED', {});
export const pusherSettingsFetchLoading = () => make('PUSHER_SETTINGS_LOADING', {});
export const pusherSettingsFetchSuccess = (pusherSettings: PusherDataRecord) =>
  make('PUSHER_SETTINGS_SUCCESS', { pusherSettings });
export const pusherSettingsFetchError = (error: string) => make('PUSHER_SETTINGS_ERROR', { error });
export const pusherUserEventsChannelSubscriptionSuccess = () =>
  make('PUSHER_PRIVATE_USER_CHANNEL_SUBSCRIBED', {});
export const pusherGlobalEventsChannelSubscribed = () => make('PUSHER_GLOBAL_EVENTS_CHANNEL_SUBSCRIBED', {});
/** Pieces of a message that the site hasn't stored yet, and of its word that it has. */
export const pusherChunkedMessageBeforeAjax = (chunk: ChunkRecord) =>
  make('PUSHER_LIVE_MESSAGE_BEFORE_AJAX_CHUNK', { chunk });
export const pusherChunkedMessageAfterAjax = (chunk: ChunkRecord) =>
  make('PUSHER_LIVE_MESSAGE_AFTER_AJAX_CHUNK', { chunk });
