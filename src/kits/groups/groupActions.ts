/*
 * Creates the actions that load groups, their subgroups, tabs, settings, details and types, and
 * that join or leave a group. The creators pack their arguments into a payload and hand it to make
 * with a type string; nothing is fetched or kept here. Pages of groups pass through listedPage and
 * normalizeGroups on success, so that ids and records travel apart. Where a payload names its
 * group, filter or parent, an answer can be matched to what was asked.
 */
import { normalize, type NormalizedSchema } from 'normalizr';

import type { Id } from '@/common/records';
import type { DetailsRecord, FormFieldRecord, NavTabRecord } from '@/records/common';
import type { GroupMembershipRecord, GroupRecord, GroupTypeRecord } from '@/records/groups';
import { make, type PayloadsOf } from '@/store/creators';
import { listedPage, type ListPage, type ListRequest } from '@/store/listActions';
import { groups } from '@/store/schemas';

import type * as creators from './groupActions';

type SubFilters = Readonly<Record<string, unknown>> | null;
export type JoinAction = 'join_group' | 'leave_group';
/**
 * What normalizr gives for a list: the ids in their order as result, the records by id under
 * entities. The groups table is optional because an empty list yields none.
 */
export type NormalizedGroups = NormalizedSchema<{ groups?: Record<string, GroupRecord> }, number[]>;

/**
 * Declaration merging adds the payloads of this module's creators to the shared ActionPayloads.
 * The module imports itself as a type only, which is gone at run time and so makes no cycle. A
 * creator has to be exported to be seen here.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const normalizeGroups = (records: readonly GroupRecord[]) =>
  normalize(records, groups) as NormalizedGroups;

export const groupsRequested = (
  filter: string,
  subfilters?: SubFilters,
  refresh?: boolean,
  searchTerm?: string,
) => make('GROUPS_FETCH_REQUESTED', { filter, subfilters, refresh, searchTerm });
export const groupsLoading = (filter: string, refresh?: boolean) =>
  make('GROUPS_FETCH_LOADING', { filter, refresh });
/**
 * The response stands after the spread, so it would replace a member of that name from listedPage.
 */
export const groupsSuccess = (request: ListRequest, answer: ListPage<GroupRecord>) =>
  make('GROUPS_FETCH_SUCCESS', {
    ...listedPage(request, answer),
    response: normalizeGroups(answer.records),
  });
/**
 * Both arguments are strings, so swapping them would still compile; subgroupsFailure below takes
 * the filter before the error.
 */
export const groupsFail = (error: string, filter: string) => make('GROUPS_FETCH_FAIL', { error, filter });

export const groupJoinRequest = (id: Id, action: JoinAction) =>
  make('SOCIAL_GROUP_JOIN_REQUEST', { id, action });
/**
 * Carries no id, and neither does groupJoinFail: from these alone nobody can tell which group is
 * meant, while the request and the success name it.
 */
export const groupsJoinLoading = () => make('SOCIAL_GROUP_JOIN_LOADING', {});
/**
 * Joining and leaving share this type, so the action goes along to tell them apart. The forumId
 * may be undefined but has to be passed, as it stands before required arguments.
 */
export const groupJoinSuccess = (
  groupId: Id,
  forumId: number | undefined,
  action: JoinAction,
  response: GroupMembershipRecord,
) => make('SOCIAL_GROUP_JOIN_SUCCESS', { groupId, forumId, action, response });
export const groupJoinFail = (error: string) => make('SOCIAL_GROUP_JOIN_FAILURE', { error });

export const groupsDetailsRequest = () => make('GROUPS_DETAILS_REQUEST', {});
export const groupsDetailsSuccess = (response: DetailsRecord) => make('GROUPS_DETAILS_SUCCESS', { response });
export const groupsDetailsFail = (errorMessage: string) => make('GROUPS_DETAILS_FAIL', { errorMessage });

/** The group may be known by its id alone. */
export const navigateToGroup = (group: Partial<GroupRecord>) => make('NAVIGATE_TO_GROUP', { group });
export const navigateToGroupDone = () => make('NAVIGATE_TO_GROUP_DONE', {});

/** `onFailure` tells whoever waits for this very group. */
export const socialGroupRequested = (id: Id, onFailure?: (isGone: boolean) => void) =>
  make('SOCIAL_GROUP_REQUEST', { id, onFailure });
export const socialGroupLoading = () => make('SOCIAL_GROUP_LOADING', {});
export const socialGroupRequestSuccess = (group: GroupRecord) =>
  make('SOCIAL_GROUP_REQUEST_SUCCESS', { group });
/**
 * No record comes with a failure, so the id says which group it was about. isGone is the same kind
 * of flag that the request's onFailure takes.
 */
export const socialGroupRequestFailure = (errorMessage: string, id: Id, isGone: boolean) =>
  make('SOCIAL_GROUP_REQUEST_FAILURE', { errorMessage, id, isGone });

/** Groups within a group, the `parent`. */
export const subgroupsRequested = (
  filter: string,
  subfilters: SubFilters | undefined,
  refresh: boolean | undefined,
  searchTerm: string | undefined,
  parent: Id,
) => make('SUBGROUP_REQUEST', { filter, subfilters, refresh, searchTerm, parent });
/**
 * Unlike in groupsLoading, refresh has to be passed, if only as undefined, because the required
 * parent follows it.
 */
export const subgroupsLoading = (filter: string, refresh: boolean | undefined, parent: Id) =>
  make('SUBGROUP_REQUEST_LOADING', { filter, refresh, parent });
/**
 * The parent is set after the spread, so it is the request's own whatever listedPage gives.
 */
export const subgroupsSuccess = (request: ListRequest & { parent: Id }, answer: ListPage<GroupRecord>) =>
  make('SUBGROUP_REQUEST_SUCCESS', {
    ...listedPage(request, answer),
    parent: request.parent,
    response: normalizeGroups(answer.records),
  });
export const subgroupsFailure = (parent: Id, filter: string, error: string) =>
  make('SUBGROUP_REQUEST_FAILURE', { parent, filter, error });

export const socialGroupTabRequest = (groupId: Id) => make('SOCIAL_GROUP_TAB_REQUEST', { groupId });
/**
 * The flag lets this one type report both the start and the end of loading; the payload for the
 * settings below has no such flag.
 */
export const socialGroupTabRequestLoading = (loading: boolean, groupId: Id) =>
  make('SOCIAL_GROUP_TAB_REQUEST_LOADING', { loading, groupId });
export const socialGroupTabRequestSuccess = (response: readonly NavTabRecord[], groupId: Id) =>
  make('SOCIAL_GROUP_TAB_REQUEST_SUCCESS', { response, groupId });
export const socialGroupTabRequestFailure = (error: string, groupId: Id) =>
  make('SOCIAL_GROUP_TAB_REQUEST_FAILURE', { error, groupId });

export const groupSettingsRequest = (groupId: Id) => make('GROUP_SETTINGS_REQUEST', { groupId });
export const groupSettingsRequestLoading = (groupId: Id) =>
  make('GROUP_SETTINGS_REQUEST_LOADING', { groupId });
/**
 * The groupId goes along with the fields, so that they can be filed under the group they were
 * asked for.
 */
export const groupSettingsRequestSuccess = (response: readonly FormFieldRecord[], groupId: Id) =>
  make('GROUP_SETTINGS_REQUEST_SUCCESS', { response, groupId });
export const groupSettingsRequestFailure = (error: string, groupId: Id) =>
  make('GROUP_SETTINGS_REQUEST_FAILURE', { error, groupId });

/** Name and description, as fields of a form. */
export const groupSingleDetailsRequest = (groupId: Id) => make('GROUP_SINGLE_DETAILS_REQUEST', { groupId });
export const groupSingleDetailsLoading = (groupId: Id) => make('GROUP_SINGLE_DETAILS_LOADING', { groupId });
export const groupSingleDetailsSuccess = (response: readonly FormFieldRecord[], groupId: Id) =>
  make('GROUP_SINGLE_DETAILS_SUCCESS', { response, groupId });
export const groupSingleDetailsFailure = (error: string, groupId: Id) =>
  make('GROUP_SINGLE_DETAILS_FAILURE', { error, groupId });

/**
 * No group id here or in the answers: the types are not asked for a single group.
 */
export const groupTypesRequest = () => make('GROUP_TYPES_REQUEST', {});
export const groupTypesRequestLoading = () => make('GROUP_TYPES_REQUEST_LOADING', {});
/**
 * The list is called data in this payload, not response as for tabs and settings, so a reader of
 * both has to tell them apart.
 */
export const groupTypesRequestSuccess = (data: readonly GroupTypeRecord[]) =>
  make('GROUP_TYPES_REQUEST_SUCCESS', { data });
export const groupTypesRequestFailure = (error: string) => make('GROUP_TYPES_REQUEST_FAILURE', { error });
