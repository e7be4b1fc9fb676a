/*
 * Keeps the invitations in the store: records by id, lists of ids by owner, flags for sending and
 * for changes, and the people picked for each group. One action often moves several parts
 * together: a successful sending adds records and ids, sets its flag and empties the picks, and a
 * settled invitation leaves both the records and the lists. The selectors join ids and records
 * again. Map keys for owners and records are strings, since Immutable tells 7 from '7'.
 */
import { List, Map, OrderedMap } from 'immutable';
import { createSelector } from 'reselect';

import type { Id } from '@/common/records';
import { withPage } from '@/kits/lists/idLists';
import type { GroupInviteRecord } from '@/records/groups';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { combineOwnerLists } from '@/store/combineList';
import { combineSlices } from '@/store/combineSlices';
import type { NestedListState } from '@/store/listState';
import { createNestedListReducers } from '@/store/nestedListReducers';
import { removeId } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';
import type { MemberViewModel } from '@/store/viewModels/members';

import type { InvitesFilter, InvitesOwner } from './inviteActions';

/**
 * Each value is both a key of this slice and the filter that actions carry, so the two have to
 * stay the same.
 */
export const filters = ['pendingUsers', 'pendingGroups'] as const;

/** Whose list an action is about: the member's who is invited, or the group's that invites. */
export const groupInviteKeyFromAction = ({ filter, userId, groupId }: Partial<InvitesOwner>): Id =>
  (filter === 'pendingGroups' ? userId : groupId) ?? '';

interface InviteLists extends NestedListState {
  /**
   * The key is a group for pendingUsers and a member for pendingGroups. The ids inside are numbers
   * and become strings when a record is looked up.
   */
  ids: Map<string, List<number>>;
}

interface Create {
  loading: boolean;
  error: string | null;
  success: boolean;
}

/** One set of flags for all invitations: the last change of each kind. */
interface Modify {
  cancelLoading: boolean;
  cancelError: string | null;
  cancelSuccess: boolean;
  isRejection: boolean; // whether it was the member's own invitation
  acceptLoading: boolean;
  acceptError: string | null;
  acceptSuccess: boolean;
}

/**
 * Keyed by the member's id and ordered, so that people are listed as they were picked.
 */
export type PickedMembers = OrderedMap<number, MemberViewModel>;

interface GroupInvitesState extends Readonly<Record<InvitesFilter, InviteLists>> {
  byId: Map<string, GroupInviteRecord>;
  create: Create;
  modify: Modify;
  usersToInvite: Map<string, PickedMembers>; // by group
}

declare module '@/store/state' {
  interface RootState {
    groupInvites: GroupInvitesState;
  }
}

/** Whether the invitation waits no longer, whoever has settled it. */
const isOver = (
  action: AnyAction,
): action is ActionOf<'GROUP_INVITE_MODIFY_SUCCESS' | 'GROUP_INVITE_MODIFY_FAILURE'> =>
  isAction(action, 'GROUP_INVITE_MODIFY_SUCCESS') ||
  (isAction(action, 'GROUP_INVITE_MODIFY_FAILURE') && action.isGone);

const idsOf = (records: readonly GroupInviteRecord[]) => records.map(({ id }) => id);

const createLists = (filter: InvitesFilter) =>
  combineOwnerLists<InviteLists>({
    ids(ids = Map(), action) {
      // Both lists see every action; without comparing the filter, a page fetched for one would
      // land in the other too.
      if (isAction(action, 'GROUP_INVITES_FETCH_SUCCESS') && action.filter === filter)
        return ids.update(String(groupInviteKeyFromAction(action)), List<number>(), before =>
          withPage(before, idsOf(action.data), action.refresh),
        );
      // New invitations go to the end of the group's list only: 4, 5 and a new 9 give 4, 5, 9. The
      // lists of the invited members are left alone.
      if (isAction(action, 'GROUP_INVITE_CREATE_SUCCESS') && filter === 'pendingUsers')
        return ids.update(String(action.groupId), List<number>(), before =>
          before.concat(idsOf(action.data)),
        );
      // Not tied to a filter, since an invitation may be settled from either side. The id is made
      // a number because the lists hold numbers and would not find '9'.
      return isOver(action) ? removeId(ids, action.parentId, Number(action.groupInviteId)) : ids;
    },
    ...createNestedListReducers(
      filter,
      action => groupInviteKeyFromAction(action as Partial<InvitesOwner>),
      ['GROUP_INVITES_FETCH_REQUESTED'],
      ['GROUP_INVITES_FETCH_LOADING'],
      ['GROUP_INVITES_FETCH_SUCCESS'],
      ['GROUP_INVITES_FETCH_FAILURE'],
    ),
  });

/**
 * A record that arrives again replaces the one with the same id, and the others stay. Records and
 * id lists react to the same actions, so an id that is added finds its record.
 */
function byId(records: GroupInvitesState['byId'] = Map(), action: AnyAction): GroupInvitesState['byId'] {
  if (isAction(action, 'GROUP_INVITES_FETCH_SUCCESS', 'GROUP_INVITE_CREATE_SUCCESS'))
    return records.merge(action.data.map(record => [String(record.id), record]));
  return isOver(action) ? records.delete(String(action.groupInviteId)) : records;
}

const notSent: Create = { loading: false, error: null, success: false };

/**
 * Loading drops the error and success of the attempt before. Success then stays set until the next
 * sending or a reset, which is why SubmitInvite dispatches the reset when it leaves.
 */
function create(state = notSent, action: AnyAction): Create {
  if (isAction(action, 'GROUP_INVITE_CREATE_LOADING')) return { ...notSent, loading: true };
  if (isAction(action, 'GROUP_INVITE_CREATE_SUCCESS')) return { ...state, loading: false, success: true };
  if (isAction(action, 'GROUP_INVITE_CREATE_FAILURE')) return { ...notSent, error: action.error };
  return isAction(action, 'GROUP_INVITE_CREATE_RESET') ? notSent : state;
}

const unchanged: Modify = {
  cancelLoading: false,
  cancelError: null,
  cancelSuccess: false,
  isRejection: false,
  acceptLoading: false,
  acceptError: null,
  acceptSuccess: false,
};

function modify(state = unchanged, action: AnyAction): Modify {
  // Replaces the three flags of one kind and leaves the other kind as it was, so a running
  // withdrawal doesn't wipe the result of an acceptance. Whatever isn't 'cancel' counts as
  // accepting.
  const set = (kind: string, loading: boolean, error: string | null, success: boolean): Modify =>
    kind === 'cancel'
      ? { ...state, cancelLoading: loading, cancelError: error, cancelSuccess: success }
      : { ...state, acceptLoading: loading, acceptError: error, acceptSuccess: success };
  if (isAction(action, 'GROUP_INVITE_MODIFY_LOADING')) return set(action.modifyAction, true, null, false);
  if (isAction(action, 'GROUP_INVITE_MODIFY_SUCCESS'))
    return { ...set(action.modifyAction, false, null, true), isRejection: action.isOwn };
  // If the invitation is gone, the failure leaves no error, but no success either; the lists drop
  // the entry through isOver.
  return isAction(action, 'GROUP_INVITE_MODIFY_FAILURE')
    ? set(action.modifyAction, false, action.isGone ? null : action.error, false)
    : state;
}

/**
 * One shared empty map for all groups without picks. Returning the same object each time keeps
 * selectors from reporting a change where there is none.
 */
const nobody: PickedMembers = OrderedMap();

function usersToInvite(state: GroupInvitesState['usersToInvite'] = Map(), action: AnyAction) {
  // Sent people are no longer picked. A failure isn't handled here, so the picks outlast it and
  // can be sent again.
  if (isAction(action, 'GROUP_INVITE_CREATE_SUCCESS')) return state.set(String(action.groupId), nobody);
  if (!isAction(action, 'TOGGLE_SELECTED_USER')) return state;
  const { user, groupId } = action;
  // A second press undoes the first. From 7 and 9, toggling 7 leaves 9; toggling it once more puts
  // it at the end, as 9, 7.
  return state.update(String(groupId), nobody, picked =>
    picked.has(user.id) ? picked.delete(user.id) : picked.set(user.id, user),
  );
}

export const groupInvites = combineSlices<GroupInvitesState>({
  byId,
  create,
  modify,
  usersToInvite,
  pendingUsers: createLists('pendingUsers'),
  pendingGroups: createLists('pendingGroups'),
});

type Slice = Pick<RootState, 'groupInvites'>;

/**
 * Shared for the same reason as the empty map of picks: an owner without a list gets the same
 * array even after other records have changed.
 */
const noInvites: readonly undefined[] = [];

/** One entry for each invitation of the list; one without a record has been answered. */
export const getGroupInvites: (
  state: Slice,
  filter: InvitesFilter,
  owner: Id,
) => readonly (GroupInviteRecord | undefined)[] = createSelector(
  [
    (state: Slice, filter: InvitesFilter, owner: Id) => state.groupInvites[filter].ids.get(String(owner)),
    (state: Slice) => state.groupInvites.byId,
  ],
  (ids, records) => ids?.toArray().map(id => records.get(String(id))) ?? noInvites,
);

/**
 * Drops the entries without a record and the repeats. An id listed twice finds the same record
 * object both times, so the set keeps one: A, undefined, A becomes A.
 */
export const getUserGroupInvites = createSelector([getGroupInvites], invites => [
  ...new Set(invites.filter(invite => invite !== undefined)),
]);

/**
 * A group nobody has been picked for gives the shared empty map, so callers can ask for size or
 * keys without checking first.
 */
export const getPickedMembers = ({ groupInvites: { usersToInvite: picked } }: Slice, groupId: Id) =>
  picked.get(String(groupId), nobody);
