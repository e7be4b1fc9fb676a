import { Map, Set } from 'immutable';

import type { Id } from '@/common/records';
import type { FormFieldRecord } from '@/records/common';
import { type AnyAction, isAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';

type Fields = readonly FormFieldRecord[];

/** The settings of groups that were opened: they tell who may add to albums. Everything by the id as text. */
export interface GroupSettingsState {
  loading: Set<string>;
  byId: Map<string, Fields>;
  error: Set<string>;
}

declare module '@/store/state' {
  interface RootState {
    groupSettings: GroupSettingsState;
  }
}

export const groupSettings = combineSlices<GroupSettingsState>({
  loading(state = Set(), action: AnyAction) {
    if (isAction(action, 'GROUP_SETTINGS_REQUEST_LOADING')) return state.add(String(action.groupId));
    return isAction(action, 'GROUP_SETTINGS_REQUEST_SUCCESS', 'GROUP_SETTINGS_REQUEST_FAILURE')
      ? state.delete(String(action.groupId))
      : state;
  },
  byId(state = Map(), action: AnyAction) {
    return isAction(action, 'GROUP_SETTINGS_REQUEST_SUCCESS')
      ? state.set(String(action.groupId), action.response)
      : state;
  },
  error(state = Set(), action: AnyAction) {
    if (isAction(action, 'GROUP_SETTINGS_REQUEST_LOADING')) return state.delete(String(action.groupId));
    return isAction(action, 'GROUP_SETTINGS_REQUEST_FAILURE') ? state.add(String(action.groupId)) : state;
  },
});

const valueOf = ({ byId }: GroupSettingsState, groupId: Id, setting: string) =>
  byId.get(String(groupId))?.find(({ name }) => name === setting)?.value;

export const getGroupSettings = ({ byId }: GroupSettingsState, groupId: Id) => byId.get(String(groupId));

/** The least role in the group that may add albums. */
export const getGroupAlbumsWritePermission = (state: GroupSettingsState, groupId: Id) =>
  valueOf(state, groupId, 'group-album-status');

// For customers' code: the app has no use for the others.
export const getGroupPhotosWritePermission = (state: GroupSettingsState, groupId: Id) =>
  valueOf(state, groupId, 'group-media-status');
export const isFetchingGroupSettings = ({ loading }: GroupSettingsState, groupId: Id) =>
  loading.has(String(groupId));
