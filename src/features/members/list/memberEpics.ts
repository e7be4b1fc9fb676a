/*
 * Answers member requests from the store with API calls and turns the results into actions: pages
 * of the member list, details, profile types, following and the advanced search form. Most are
 * descriptions handed to `createEpic` or `createPageEpic`, naming a trigger, a call and the
 * actions for loading, success and failure. `membersDetails` is a plain stream and sends no
 * loading action. What may be loaded, and which page comes next, is read from the store's state.
 */
import { filter, map, switchMap } from 'rxjs';

import { errorToAction } from '@/common/errors';
import {
  memberFollowFail,
  memberFollowSuccess,
  membersAdvancedSearchFormFailure,
  membersAdvancedSearchFormLoading,
  membersAdvancedSearchFormSuccess,
  membersDetailsFail,
  membersDetailsSuccess,
  membersFail,
  membersFollowLoading,
  membersLoading,
  membersSuccess,
  profileTypesRequestFailure,
  profileTypesRequestLoading,
  profileTypesRequestSuccess,
  type SearchParams,
} from '@/kits/people/memberActions';
import type { MemberRecord } from '@/records/members';
import { type ActionOf, isAction } from '@/store/actions';
import { asObservable, createEpic } from '@/store/createEpic';
import { createPageEpic } from '@/store/createPageEpic';
import type { Epic } from '@/store/epic';
import { listRequestFilter } from '@/store/epicHelpers';
import { getNextPage } from '@/store/listState';
import { orFailure } from '@/store/orFailure';
import { on, unheardOnceNewerOf } from '@/store/requests';
import type { RootState } from '@/store/state';

import { getMembersParamFactory, perPage } from './memberParams';

type PageRequest = ActionOf<'MEMBERS_FETCH_REQUESTED'>;

/** A multiple choice names its field once for each chosen option: those go out as a list. */
function fromPairs(pairs: SearchParams = []): Record<string, string | string[]> {
  // The pairs a=1, a=2, b=3 become a: ['1', '2'] and b: '3'. A name met once stays a plain string;
  // at a third value `flat` joins the list so far with the new one, so lists do not nest.
  const byName: Record<string, string | string[]> = {};
  for (const [name, value] of pairs)
    byName[name] = name in byName ? [byName[name] ?? [], value].flat() : value;
  return byName;
}

export const loadMembersToList = createPageEpic<PageRequest, MemberRecord>('MEMBERS_FETCH_REQUESTED', {
  perPage,
  mayLoad: (action, state) => listRequestFilter(() => state, 'members', action),
  // Reckoned for the request's own filter, so lists under different filters page separately.
  nextPage: ({ filter }, state) => getNextPage(state, 'members')(filter),
  // The search pairs are spread last, so a field of the advanced search replaces a parameter of
  // the same name from the factory.
  fetch: (api, page, action) =>
    api.fetchMembersFull({ ...getMembersParamFactory(action, page), ...fromPairs(action.searchParams) }),
  loading: ({ filter, refresh }) => membersLoading(filter, refresh),
  success: membersSuccess,
  // `membersFail` takes the message first and the filter second, the other way round from what
  // arrives here.
  failure: ({ filter }, message) => membersFail(message, filter),
});

/**
 * `switchMap` drops the answer to an earlier request once a newer one comes. The failure is
 * handled inside the inner stream; an error reaching the outer one would end it, and later
 * requests would go unanswered.
 */
export const membersDetails: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(action => isAction(action, 'MEMBERS_DETAILS_REQUEST')),
    switchMap(({ subFilter: type }) =>
      asObservable(getApi(store.getState().config).membersDetails({ type })).pipe(
        map(membersDetailsSuccess),
        orFailure(membersDetailsFail),
      ),
    ),
  );

export const loadProfileTypes = createEpic({
  trigger: on('PROFILE_TYPE_REQUEST'),
  loadingActionBuilder: profileTypesRequestLoading,
  requestPromiseBuilder: (_action, _state, api) => api.getProfileTypes(),
  // Keeps the types that the site offers as filters. The flag is the string '1', so a number or a
  // boolean would not match.
  successActionBuilder: (_action, types) =>
    profileTypesRequestSuccess(types.filter(({ enable_filter: isOffered }) => isOffered === '1')),
  errorActionBuilder: error => errorToAction(error, profileTypesRequestFailure),
});

/**
 * The follow-up actions carry both `userId` and `action`, so the outcome can be laid to the right
 * member and the right wish. Newer requests are told apart by `userId`, so following one member
 * does not silence the answer about another.
 */
export const followMember = createEpic({
  trigger: on('MEMBER_FOLLOW_REQUEST'),
  loadingActionBuilder: ({ userId, action }) => membersFollowLoading(userId, action),
  requestPromiseBuilder: ({ userId, action }, _state, api) => api.followMember(userId, { action }),
  successActionBuilder: ({ userId, action }, { data }) => memberFollowSuccess(userId, data, action),
  errorActionBuilder: (error, _state, { userId, action }) =>
    errorToAction(error, message => memberFollowFail(message, userId, action)),
  afterModifications: unheardOnceNewerOf('MEMBER_FOLLOW_REQUEST', ({ userId }) => userId),
});

export const loadMembersAdvancedSearchForm = createEpic({
  // Looks at the state as well as the action: a form whose fields are already held, or which is
  // being loaded, is not fetched again. While no fields are held and nothing is loading, a further
  // request does go out.
  trigger: (action: ActionOf<'MEMBERS_ADVANCED_SEARCH_FORM_REQUEST'>, { members }: RootState) =>
    isAction(action, 'MEMBERS_ADVANCED_SEARCH_FORM_REQUEST') &&
    !members.advancedSearchForm.data.fields &&
    !members.advancedSearchForm.loading,
  loadingActionBuilder: membersAdvancedSearchFormLoading,
  requestPromiseBuilder: (_action, _state, api) => api.fetchMembersAdvancedSearchForm(),
  successActionBuilder: (_action, form) => membersAdvancedSearchFormSuccess(form),
  errorActionBuilder: error => errorToAction(error, membersAdvancedSearchFormFailure),
});
