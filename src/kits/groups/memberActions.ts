/*
 * Builds the actions for loading a group's member lists, from the request through loading to
 * success or failure. Each list is told apart by group and filter, so both travel with every
 * action here. The creators only pack their arguments and do no fetching.
 */
import type { Id } from '@/common/records';
import type { GroupMemberRecord } from '@/records/members';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './memberActions';

type Params = Readonly<Record<string, unknown>>;

/** Who belongs to a group, and who could be invited: anybody, or of the member's own connections. */
export const filters = ['all', 'invite', 'inviteFriends', 'invitePending'] as const;
export type GroupMembersFilter = (typeof filters)[number];

/**
 * The payload types are derived from this module's own creators through a type-only import of
 * itself, so a changed creator changes the action's type everywhere.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

/**
 * The arguments are positional, with `groupId` fifth, after the search term. The last two may be
 * left out and become false and an empty object.
 */
export const groupMembersRequested = (
  filter: GroupMembersFilter,
  subfilters: Params | null | undefined,
  refresh: boolean,
  searchTerm: string | undefined,
  groupId: Id,
  invitingToGroup = false,
  additionalRequestParams: Params = {},
) =>
  make('GROUP_MEMBERS_FETCH_REQUESTED', {
    groupId,
    filter,
    subfilters,
    refresh,
    searchTerm,
    invitingToGroup,
    additionalRequestParams,
  });

export const groupMembersLoading = (filter: GroupMembersFilter, refresh: boolean, groupId: Id) =>
  make('GROUP_MEMBERS_FETCH_LOADING', { filter, refresh, groupId });

/**
 * `count` is passed separately from `response`, which holds just the records of `page`.
 */
export const groupMembersSuccess = (
  response: readonly GroupMemberRecord[],
  filter: GroupMembersFilter,
  page: number,
  isLastPage: boolean,
  refresh: boolean,
  groupId: Id,
  count: number,
  searchTerm?: string,
) =>
  make('GROUP_MEMBERS_FETCH_SUCCESS', {
    response,
    filter,
    page,
    isLastPage,
    refresh,
    groupId,
    count,
    searchTerm,
  });

export const groupMembersFail = (error: string, filter: GroupMembersFilter, groupId: Id) =>
  make('GROUP_MEMBERS_FETCH_FAIL', { error, filter, groupId });
