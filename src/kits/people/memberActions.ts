/*
 * Builds the actions for lists of members, their details, profile types, following and the
 * advanced search form. A request action starts an operation, and further actions carry its
 * loading state where there is one, its result or its error. Lists of members are normalized on
 * the way into the success action, so reducers receive ids and records apart; the other answers
 * are passed on as they came.
 */
import { normalize, type NormalizedSchema } from 'normalizr';

import type { Id } from '@/common/records';
import type { DetailsRecord } from '@/records/common';
import type { MemberRecord, MemberTypeRecord } from '@/records/members';
import type { MemberSearchFormRecord } from '@/records/profile';
import { make, type PayloadsOf } from '@/store/creators';
import { listedPage, type ListPage, type ListRequest } from '@/store/listActions';
import { members } from '@/store/schemas';

import type * as creators from './memberActions';

/**
 * Travels with the request and with its outcome, so a handler knows the direction without
 * comparing the member before and after.
 */
export type FollowAction = 'follow' | 'unfollow';
/** Names may occur several times, one for each chosen option. */
export type SearchParams = readonly (readonly [name: string, value: string])[];
/**
 * The shape that reducers rely on: entities.members may be missing, as it is when the list was
 * empty, while result is then an empty array.
 */
type NormalizedMembers = NormalizedSchema<{ members?: Record<string, MemberRecord> }, number[]>;

/**
 * Adds this module's creators to the app-wide action types, next to those that other modules merge
 * into the same interface; a creator must be exported to be counted.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

/**
 * The cast gives the answer of normalize its precise type; it checks nothing at run time, so it
 * has to agree with the members schema.
 */
const normalizeMembers = (records: readonly MemberRecord[]) =>
  normalize(records, members) as NormalizedMembers;

/**
 * Everything but the filter may be left out. The search parameters are pairs and not an object
 * because one name may come with several values, such as ['field', 'a'] and ['field', 'b'].
 */
export const membersRequested = (
  filter: string,
  subfilters?: Readonly<Record<string, unknown>> | null,
  refresh?: boolean,
  searchTerm?: string,
  searchParams?: SearchParams,
) => make('MEMBERS_FETCH_REQUESTED', { filter, subfilters, refresh, searchTerm, searchParams });
export const membersLoading = (filter: string, refresh?: boolean) =>
  make('MEMBERS_FETCH_LOADING', { filter, refresh });
/**
 * The normalized response is written after the spread, so it wins over a field of the same name
 * from listedPage. userPresence reads response.result from this action.
 */
export const membersSuccess = (request: ListRequest, answer: ListPage<MemberRecord>) =>
  make('MEMBERS_FETCH_SUCCESS', {
    ...listedPage(request, answer),
    response: normalizeMembers(answer.records),
  });
export const membersFail = (errorMessage: string, filter: string) =>
  make('MEMBERS_FETCH_FAIL', { errorMessage, filter });

export const membersDetailsRequest = (subFilter?: string) => make('MEMBERS_DETAILS_REQUEST', { subFilter });
export const membersDetailsSuccess = (response: DetailsRecord) =>
  make('MEMBERS_DETAILS_SUCCESS', { response });
export const membersDetailsFail = (errorMessage: string) => make('MEMBERS_DETAILS_FAIL', { errorMessage });

export const profileTypesRequested = () => make('PROFILE_TYPE_REQUEST', {});
export const profileTypesRequestLoading = () => make('PROFILE_TYPE_REQUEST_LOADING', {});
export const profileTypesRequestSuccess = (data: readonly MemberTypeRecord[]) =>
  make('PROFILE_TYPE_REQUEST_SUCCESS', { data });
export const profileTypesRequestFailure = (error: string) => make('PROFILE_TYPE_REQUEST_FAILURE', { error });

/**
 * Buttons for both directions end up here: followMemberConfig passes 'follow' or 'unfollow' with
 * the member's id.
 */
export const memberFollowRequest = (userId: Id, action: FollowAction) =>
  make('MEMBER_FOLLOW_REQUEST', { userId, action });
export const membersFollowLoading = (userId: Id, action: FollowAction) =>
  make('MEMBERS_FOLLOW_LOADING', { userId, action });
/**
 * The response is a member record, passed on without being normalized, unlike the records of a
 * list.
 */
export const memberFollowSuccess = (userId: Id, response: MemberRecord, action: FollowAction) =>
  make('MEMBER_FOLLOW_SUCCESS', { userId, response, action });
export const memberFollowFail = (errorMessage: string, userId: Id, action: FollowAction) =>
  make('MEMBER_FOLLOW_FAIL', { errorMessage, userId, action });

export const fetchMembersAdvancedSearchForm = () => make('MEMBERS_ADVANCED_SEARCH_FORM_REQUEST', {});
export const membersAdvancedSearchFormLoading = () => make('MEMBERS_ADVANCED_SEARCH_FORM_LOADING', {});
export const membersAdvancedSearchFormSuccess = (response: MemberSearchFormRecord) =>
  make('MEMBERS_ADVANCED_SEARCH_FORM_SUCCESS', { response });
export const membersAdvancedSearchFormFailure = (error: string) =>
  make('MEMBERS_ADVANCED_SEARCH_FORM_FAILURE', { error });
