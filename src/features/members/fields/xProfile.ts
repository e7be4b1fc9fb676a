import { Map, Set } from 'immutable';

import type { Id } from '@/common/records';
import type { ProfileGroupRecord, ProfileUpdateRecord } from '@/records/profile';
import { type AnyAction, isAction } from '@/store/actions';
import type { RootState } from '@/store/state';

type Groups = readonly ProfileGroupRecord[];

/** What members tell about themselves, by their whole-number id. */
interface XProfileState {
  info: Map<number, Groups>;
  loading: Set<number>; // loaded, saved, or entries deleted or moved
  addRepeaterLoading: Set<number>;
  reordering: Set<number>; // entries can't be deleted until they stand still
  error: string | null;
  saves: number; // answered so far: a screen below others may miss what lies between two
  editSuccess: ProfileUpdateRecord['updated'] | null; // of the last save: true, or what is wrong by field
}

declare module '@/store/state' {
  interface RootState {
    xProfile: XProfileState;
  }
}

const initialState: XProfileState = {
  info: Map(),
  loading: Set(),
  addRepeaterLoading: Set(),
  reordering: Set(),
  error: null,
  saves: 0,
  editSuccess: null,
};

/** A group that the member's list doesn't have isn't added to it. */
const withGroup = (groups: Groups | undefined, group: ProfileGroupRecord): Groups =>
  groups?.length ? groups.map(each => (each.id === group.id ? group : each)) : [group];

const calm = (state: XProfileState, { type, userId }: { type: string; userId: Id }): XProfileState => ({
  ...state,
  reordering: type.startsWith('REORDER') ? state.reordering.delete(Number(userId)) : state.reordering,
  loading: state.loading.delete(Number(userId)),
  addRepeaterLoading: state.addRepeaterLoading.delete(Number(userId)),
});

const keep = (state: XProfileState, userId: Id, groups: Groups): XProfileState => ({
  ...state,
  loading: state.loading.delete(Number(userId)),
  info: state.info.set(Number(userId), groups),
});

export function xProfile(state = initialState, action: AnyAction): XProfileState {
  if (isAction(action, 'MEMBER_PROFILE_INFO_REQUEST', 'DELETE_REPEATER'))
    return { ...state, loading: state.loading.add(Number(action.userId)), error: null };
  if (isAction(action, 'REORDER_REPEATERS')) {
    const id = Number(action.userId);
    return { ...state, loading: state.loading.add(id), reordering: state.reordering.add(id), error: null };
  }
  if (isAction(action, 'MEMBER_PROFILE_INFO_EDIT_REQUEST'))
    return { ...state, loading: state.loading.add(Number(action.userId)), error: null, editSuccess: null };
  if (isAction(action, 'MEMBER_PROFILE_INFO_REQUEST_SUCCESS'))
    return keep(state, action.userId, action.response);
  if (isAction(action, 'MEMBER_PROFILE_INFO_EDIT_REQUEST_SUCCESS')) {
    const { data, updated } = action.response;
    return { ...keep(state, action.userId, data), saves: state.saves + 1, editSuccess: updated };
  }
  if (isAction(action, 'MEMBER_PROFILE_INFO_REQUEST_FAILURE', 'MEMBER_PROFILE_INFO_EDIT_REQUEST_FAILURE'))
    return { ...state, loading: state.loading.delete(Number(action.userId)), error: action.error };
  if (isAction(action, 'ADD_REPEATER'))
    return { ...state, addRepeaterLoading: state.addRepeaterLoading.add(Number(action.userId)), error: null };
  if (isAction(action, 'ADD_REPEATER_SUCCESS', 'DELETE_REPEATER_SUCCESS', 'REORDER_REPEATERS_SUCCESS')) {
    const { group, userId } = action;
    // Not every site answers with the group.
    const known = group?.id ? keep(state, userId, withGroup(state.info.get(Number(userId)), group)) : state;
    return calm(known, action);
  }
  if (isAction(action, 'ADD_REPEATER_FAILURE', 'DELETE_REPEATER_FAILURE', 'REORDER_REPEATERS_FAILURE'))
    return { ...calm(state, action), error: action.error };
  return state;
}

export const isFetchingXProfileInfo = ({ xProfile: { loading } }: RootState, userId: Id) =>
  loading.has(Number(userId));
export const getXProfileInfo = ({ xProfile: { info } }: RootState, userId: Id) => info.get(Number(userId));

const noGroups: Groups = [];
const filled = new WeakMap<Groups, Groups>();

/** Groups with something to fill in; the same list as long as the stored one is. */
export function removeEmptyFieldGroups(state: RootState, userId: Id): Groups {
  const groups = getXProfileInfo(state, userId);
  if (!groups) return noGroups;
  const known = filled.get(groups) ?? groups.filter(({ fields }) => fields?.length);
  filled.set(groups, known);
  return known;
}
