/*
 * Keeps the members of groups in the state, with one slice for each filter and, inside it, one
 * list for each group id. Fetched pages fill `members`, while `first` holds on to the unsearched
 * first page for the header. Later actions edit the stored lists: removed or invited people leave
 * them, and a changed friendship updates the record. Selectors hand out the plain lists or cut
 * them into sections by role. Group ids are turned into strings on writing and reading alike,
 * because an Immutable Map tells 5 from '5'.
 */
import { List, Map } from 'immutable';
import { createSelector } from 'reselect';

import type { Id } from '@/common/records';
import { filters, type GroupMembersFilter } from '@/kits/groups/memberActions';
import { updateMemberFromAction } from '@/kits/people/users/updateMember';
import type { GroupMemberRecord } from '@/records/members';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { combineOwnerLists } from '@/store/combineList';
import { combineSlices } from '@/store/combineSlices';
import { newRows, type NestedListState } from '@/store/listState';
import { createNestedListReducers } from '@/store/nestedListReducers';
import { defaultResetActions, withResetStateOnActionsProvided } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

type Members = List<GroupMemberRecord>;
type ByGroup = Map<string, Members>;

interface GroupMembersList extends NestedListState {
  members: ByGroup; // records of their own: they tell the role in the group
  first: ByGroup; // those on the first page, whatever is searched for since
}

declare module '@/store/state' {
  interface RootState {
    groupMembers: Readonly<Record<GroupMembersFilter, GroupMembersList>>;
  }
}

/**
 * These actions change how the signed-in user relates to somebody, so the copies kept here have to
 * follow.
 */
const relations: readonly string[] = [
  'MEMBER_FOLLOW_SUCCESS',
  'FRIEND_REMOVE_SUCCESS',
  'FRIEND_REQUEST_MODIFY_SUCCESS',
  'FRIEND_REQUEST_CREATE_SUCCESS',
];

const nobody: Members = List();

/**
 * Returns the same map when the group is unknown or nobody has left, so that state which hasn't
 * changed keeps its identity.
 */
const without = (all: ByGroup, groupId: Id, isGone: (id: string) => boolean): ByGroup => {
  const list = all.get(String(groupId));
  const left = list?.filterNot(({ id }) => isGone(String(id)));
  return left && left.size !== list?.size ? all.set(String(groupId), left) : all;
};

function withRelation(all: ByGroup, action: AnyAction): ByGroup {
  // The person is named by friendId or, failing that, by userId. Without either, '0' is looked
  // for.
  const changed = String(action.friendId ?? action.userId ?? 0);
  // Goes through all groups, since one person may be a member of several. Lists without that
  // person are returned as they are.
  return all.map(list => {
    const at = list.findIndex(({ id }) => String(id) === changed);
    return at < 0
      ? list
      : list.update(at, member => updateMemberFromAction(member as GroupMemberRecord, action));
  });
}

type Fetched = ActionOf<'GROUP_MEMBERS_FETCH_SUCCESS'>;
/**
 * A refresh replaces the list, while a further page is added behind it by way of newRows. A group
 * without a list starts from the empty one.
 */
const withPage = (all: ByGroup, { groupId, refresh, response }: Fetched) =>
  all.update(String(groupId), nobody, list =>
    refresh ? List(response) : list.concat(newRows(list, response)),
  );

const createMembers =
  (filter: GroupMembersFilter) =>
  (all: ByGroup = Map(), action: AnyAction): ByGroup => {
    // The action reaches the slices of all filters, but its page belongs in one of them.
    if (isAction(action, 'GROUP_MEMBERS_FETCH_SUCCESS'))
      return action.filter === filter ? withPage(all, action) : all;
    // The other promotions leave the rows as they are; a new role shows after the list has been
    // fetched again.
    if (isAction(action, 'PROMOTING_SUCCESS') && action.action === 'remove')
      return without(all, action.groupId, id => id === String(action.memberId));
    if (isAction(action, 'GROUP_INVITE_CREATE_SUCCESS') && filter.startsWith('invite')) {
      // Pending invitations aren't candidates, so people just invited must not be taken out of
      // that list.
      if (filter === 'invitePending') return all;
      // After inviting user 7, '7' leaves the group's other invite lists, where they could still
      // be picked. A set keeps the check quick when many are invited at once.
      const invited = new Set(action.data.map(({ user_id: id }) => String(id)));
      return without(all, action.groupId, id => invited.has(id));
    }
    return relations.includes(action.type) ? withRelation(all, action) : all;
  };

/** A group's header and its page of facts show some of the members. */
const createFirst =
  (filter: GroupMembersFilter) =>
  (all: ByGroup = Map(), action: AnyAction): ByGroup => {
    if (isAction(action, 'GROUP_MEMBERS_FETCH_SUCCESS')) {
      // All three conditions are needed: a search for "ann" also starts at page 1, and its results
      // would otherwise replace the header's pictures.
      const isFirst = action.filter === filter && action.page === 1 && !action.searchTerm;
      return isFirst ? all.set(String(action.groupId), List(action.response)) : all;
    }
    // A removed member has to go from here as well, since the header reads this list and not
    // `members`.
    return isAction(action, 'PROMOTING_SUCCESS') && action.action === 'remove'
      ? without(all, action.groupId, id => id === String(action.memberId))
      : all;
  };

/**
 * Builds the slice of one filter. The nested reducers track loading for each owner, taken from the
 * action's groupId, beside the two maps of records.
 */
const createList = (filter: GroupMembersFilter) =>
  withResetStateOnActionsProvided(
    defaultResetActions,
    combineOwnerLists<GroupMembersList>(
      {
        members: createMembers(filter),
        first: createFirst(filter),
        ...createNestedListReducers(
          filter,
          ({ groupId }) => groupId as Id,
          ['GROUP_MEMBERS_FETCH_REQUESTED'],
          ['GROUP_MEMBERS_FETCH_LOADING'],
          ['GROUP_MEMBERS_FETCH_SUCCESS'],
          ['GROUP_MEMBERS_FETCH_FAIL'],
          ['GROUP_INVITE_MODIFY_SUCCESS'],
        ),
      },
      ({ members }) => members,
    ),
  );

/** People of groups, and those who could join them. */
export const groupMembers = combineSlices<RootState['groupMembers']>(
  Object.fromEntries(filters.map(filter => [filter, createList(filter)])) as {
    /**
     * Object.fromEntries forgets which keys it was given; the cast restores one reducer per filter
     * for the type checker.
     */
    [F in GroupMembersFilter]: ReturnType<typeof createList>;
  },
);

/**
 * An unknown group gives the shared empty list, so memoised selectors don't see a new input each
 * time.
 */
export const getMembers = (state: RootState, filter: GroupMembersFilter, groupId: Id): Members =>
  state.groupMembers[filter].members.get(String(groupId), nobody);

export const getFirstMembers = (state: RootState, groupId: Id): Members =>
  state.groupMembers.all.first.get(String(groupId), nobody);

/** The members of one role. */
export interface RoleSection {
  title: string;
  titlePlural: string;
  data: GroupMemberRecord[];
}

/**
 * Sections stand in the order in which their roles first appear. Members with the roles A, B, A
 * give two sections: A with the first and third, B with the second.
 */
export function sectionsOf(members: Iterable<GroupMemberRecord>): RoleSection[] {
  const sections: RoleSection[] = [];
  for (const member of members) {
    // A record without a role goes under an empty title, and a missing plural falls back to the
    // singular.
    const { role = '', plural_role: plural = role } = member;
    const section = sections.find(({ title }) => title === role);
    if (section) section.data.push(member);
    else sections.push({ title: role, titlePlural: plural, data: [member] });
  }
  return sections;
}

/** A selector for each list that is shown: two open groups don't forget each other's sections. */
export const createRoleSections = () => createSelector([getMembers], sectionsOf);
