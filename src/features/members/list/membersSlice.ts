/*
 * Holds the member directory's part of the store: a list of member ids for each filter, beside the
 * states of the details, profile types, following and search form. The four list reducers see the
 * same fetch actions and tell their own answers by the action's filter, so one page of results
 * changes the ids of one list. Blocking a member is the exception and reaches the four lists
 * together. The combined reducer is wrapped by withResetStateWithSettings before it is exported.
 */
import { List } from 'immutable';

import { without, withPage } from '@/kits/lists/idLists';
import type { FollowAction } from '@/kits/people/memberActions';
import type { MemberTypeRecord } from '@/records/members';
import type { MemberSearchFormRecord } from '@/records/profile';
import { type AnyAction, isAction } from '@/store/actions';
import { combineList } from '@/store/combineList';
import { combineSlices } from '@/store/combineSlices';
import { createListReducers } from '@/store/listReducers';
import type { FilterListState } from '@/store/listState';
import { createListTransform } from '@/store/persistence/transforms';
import { withResetStateWithSettings } from '@/store/reducerHelpers';
import { createSimpleLoadingReducer, type SimpleLoadingState } from '@/store/simpleLoadingReducer';
import { createDetailsReducer, type DetailsState } from '@/ui/filters/directoryDetails';

/**
 * The type and the state's keys derive from this tuple, so a filter added here also needs its list
 * in MembersState and goes to the persistence transform.
 */
export const filters = ['all', 'personal', 'following', 'followers'] as const;
export type MembersFilter = (typeof filters)[number];

interface MemberIds extends FilterListState {
  ids: List<number>;
}

interface Follow {
  loading: boolean;
  success: FollowAction | false;
  error: string | null;
}

interface SearchForm {
  loading: boolean;
  data: MemberSearchFormRecord;
  error: string | null;
}

interface MembersState extends Readonly<Record<MembersFilter, MemberIds>> {
  details: DetailsState;
  profileTypes: SimpleLoadingState<readonly MemberTypeRecord[]>;
  follow: Follow;
  advancedSearchForm: SearchForm;
}

/**
 * Merging into RootState here lets typed selectors read state.members.
 */
declare module '@/store/state' {
  interface RootState {
    members: MembersState;
  }
}

const createListReducer = (filter: MembersFilter) =>
  combineList<MemberIds>({
    ids(ids = List<number>(), action) {
      // Without the filter check a page fetched for 'following' would also land in 'all'.
      if (isAction(action, 'MEMBERS_FETCH_SUCCESS') && action.filter === filter)
        return withPage(ids, action.response.result, action.refresh);
      // The filter is left out on purpose of the check, since a blocked member must leave
      // whichever lists hold them. An answer without an embedded user leaves the ids as they are.
      const blocked = isAction(action, 'BLOCK_USER_SUCCESS') && action.response._embedded?.user?.[0];
      return blocked ? without(ids, blocked.id) : ids;
    },
    ...createListReducers(
      filter,
      ['MEMBERS_FETCH_REQUESTED'],
      ['MEMBERS_FETCH_LOADING'],
      ['MEMBERS_FETCH_SUCCESS'],
      ['MEMBERS_FETCH_FAIL'],
    ),
  });

function follow(state: Follow = { loading: false, success: false, error: null }, action: AnyAction): Follow {
  // A new attempt drops the last result and error, so the two cases below can spread the state
  // without carrying over an old outcome.
  if (isAction(action, 'MEMBERS_FOLLOW_LOADING')) return { loading: true, success: false, error: null };
  if (isAction(action, 'MEMBER_FOLLOW_SUCCESS')) return { ...state, loading: false, success: action.action };
  if (isAction(action, 'MEMBER_FOLLOW_FAIL')) return { ...state, loading: false, error: action.errorMessage };
  return state;
}

function advancedSearchForm(
  state: SearchForm = { loading: false, data: {}, error: null },
  action: AnyAction,
): SearchForm {
  // The data stays during loading and after a failure, so a form fetched earlier remains
  // available; only a success replaces it.
  if (isAction(action, 'MEMBERS_ADVANCED_SEARCH_FORM_LOADING'))
    return { ...state, loading: true, error: null };
  if (isAction(action, 'MEMBERS_ADVANCED_SEARCH_FORM_SUCCESS'))
    return { loading: false, data: action.response, error: null };
  if (isAction(action, 'MEMBERS_ADVANCED_SEARCH_FORM_FAILURE'))
    return { ...state, loading: false, error: action.error };
  return state;
}

const reduce = combineSlices<MembersState>({
  all: createListReducer('all'),
  personal: createListReducer('personal'),
  following: createListReducer('following'),
  followers: createListReducer('followers'),
  details: createDetailsReducer('MEMBERS_DETAILS_REQUEST', 'MEMBERS_DETAILS_SUCCESS', 'MEMBERS_DETAILS_FAIL'),
  profileTypes: createSimpleLoadingReducer<readonly MemberTypeRecord[]>(
    'PROFILE_TYPE_REQUEST_LOADING',
    'PROFILE_TYPE_REQUEST_SUCCESS',
    'PROFILE_TYPE_REQUEST_FAILURE',
  ),
  follow,
  advancedSearchForm,
});

/** Lists of members. The records themselves are in the cache that all features share. */
export const members = withResetStateWithSettings(reduce);

export const persistorTransform = createListTransform(filters, true);
