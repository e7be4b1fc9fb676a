/*
 * Keeps the notifications that blocks of app pages refer to, apart from the tabs of the
 * notifications screen. Answers with block content bring records in, and marking as read takes
 * them out, by ids as text.
 */
import { Map } from 'immutable';

import type { NotificationRecord } from '@/records/notifications';
import { type AnyAction, isAction } from '@/store/actions';
import { storeRecords, withResetStateWithSettings } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

/** Notifications that blocks of app pages show, by id as text. */
interface NotificationsCacheState {
  byId: Map<string, NotificationRecord>;
}

declare module '@/store/state' {
  interface RootState {
    notificationsCache: NotificationsCacheState;
  }
}

/**
 * The response is only cast to this, not checked, so both levels are optional.
 */
interface Answer {
  entities?: { notifications?: Readonly<Record<string, NotificationRecord>> };
}

function cache(state: NotificationsCacheState = { byId: Map() }, action: AnyAction): NotificationsCacheState {
  if (isAction(action, 'BLOCK_CONTENT_DATA_SUCCESS', 'GROUP_BLOCK_CONTENT_DATA_SUCCESS')) {
    // The same actions come for blocks of other types, too; only those of notifications may touch
    // the map.
    if (action.block.type !== 'fxapp/notifications') return state;
    return { byId: storeRecords(state.byId, (action.response as Answer).entities?.notifications) };
  }
  // Blocks list what is unread.
  if (isAction(action, 'NOTIFICATION_MARK_SUCCESS') && action.action === 'read')
    return { byId: state.byId.deleteAll(action.notifications.map(({ id }) => String(id))) };
  return state;
}

export const notificationsCache = withResetStateWithSettings(cache);

export const getNotifiationsMap = (state: RootState) => state.notificationsCache.byId;
