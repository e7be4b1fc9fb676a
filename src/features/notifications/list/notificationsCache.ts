import { Map } from 'immutable';

import type { NotificationRecord } from '@/api/records/notifications';
import { type AnyAction, isAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';
import { withResetStateOnLogout, withResetStateWithSettings } from '@/store/reducerHelpers';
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

interface BlockLoaded {
  block?: { type?: string };
  response?: { entities?: { notifications?: Readonly<Record<string, NotificationRecord>> } };
}

const blockTypes: readonly string[] = [
  ActionTypes.BLOCK_CONTENT_DATA_SUCCESS,
  ActionTypes.GROUP_BLOCK_CONTENT_DATA_SUCCESS,
];

function cache(state: NotificationsCacheState = { byId: Map() }, action: AnyAction): NotificationsCacheState {
  if (blockTypes.includes(action.type)) {
    const { block, response } = action as BlockLoaded;
    const records = block?.type === 'fxapp/notifications' ? response?.entities?.notifications : undefined;
    return records ? { byId: state.byId.merge(records) } : state;
  }
  // Blocks list what is unread.
  if (isAction(action, 'NOTIFICATION_MARK_SUCCESS') && action.action === 'read')
    return { byId: state.byId.deleteAll(action.notifications.map(({ id }) => String(id))) };
  return state;
}

export const notificationsCache = withResetStateWithSettings(withResetStateOnLogout(cache));

export const getNotifiationsMap = (state: RootState) => state.notificationsCache.byId;
