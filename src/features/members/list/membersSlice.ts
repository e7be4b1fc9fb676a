import { List } from 'immutable';

import type { MemberTypeRecord } from '@/api/records/members';
import type { MemberSearchFormRecord } from '@/api/records/profile';
import { fromPhp } from '@/common/records';
import { type AnyAction, isAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';
import { combineSlices } from '@/store/combineSlices';
import { createListReducers } from '@/store/listReducers';
import type { FilterListState, LoadingState } from '@/store/listState';
import { createListTransform } from '@/store/persistence/transforms';
import { withResetStateOnLogout, withResetStateWithSettings } from '@/store/reducerHelpers';
import { createSimpleLoadingReducer, type SimpleLoadingState } from '@/store/simpleLoadingReducer';
import type { DirectoryDetails } from '@/ui/filters/subFilters';

import { withPage } from '../../activity/idLists';
import type { FollowAction } from './memberActions';

export const filters = ['all', 'personal', 'following', 'followers'] as const;
export type MembersFilter = (typeof filters)[number];

interface MemberIds extends FilterListState {
  ids: List<number>;
}

/** Which lists and orders the site offers; absent until it has told. */
interface Details extends DirectoryDetails {
  loading: boolean;
  loaded: boolean;
  errorMessage: string | false | null;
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
  details: Details;
  profileTypes: SimpleLoadingState<readonly MemberTypeRecord[]>;
  follow: Follow;
  advancedSearchForm: SearchForm;
}

declare module '@/store/state' {
  interface RootState {
    members: MembersState;
  }
}

/** Whoever looks at another list waits for that one: the request for this one has been given up. */
const idleOnceAbandoned = (state: LoadingState = 'idle', action: AnyAction): LoadingState =>
  isAction(action, 'MEMBERS_FETCH_LOADING') ? 'idle' : state;

const createListReducer = (filter: MembersFilter) =>
  combineSlices<MemberIds>({
    ids: (ids = List<number>(), action) =>
      isAction(action, 'MEMBERS_FETCH_SUCCESS') && action.filter === filter
        ? withPage(ids, action.response.result, action.refresh)
        : ids,
    ...createListReducers(
      filter,
      [ActionTypes.MEMBERS_FETCH_REQUESTED],
      [ActionTypes.MEMBERS_FETCH_LOADING],
      [ActionTypes.MEMBERS_FETCH_SUCCESS],
      [ActionTypes.MEMBERS_FETCH_FAIL],
      [],
      { loadingState: () => idleOnceAbandoned },
    ),
  });

const firstDetails: Details = { loading: false, loaded: false, errorMessage: null };

function details(state: Partial<Details> = firstDetails, action: AnyAction): Details {
  const known = 'loaded' in state ? (state as Details) : { ...firstDetails, ...state };
  if (isAction(action, 'MEMBERS_DETAILS_REQUEST'))
    return { ...known, loading: true, loaded: false, errorMessage: false };
  if (isAction(action, 'MEMBERS_DETAILS_SUCCESS'))
    return {
      filters: fromPhp(action.response.tabs) as Details['filters'],
      subfilters: fromPhp(action.response.order_options) as Details['subfilters'],
      loading: false,
      loaded: true,
      errorMessage: false,
    };
  if (isAction(action, 'MEMBERS_DETAILS_FAIL'))
    return { ...known, loading: false, errorMessage: action.errorMessage };
  return known;
}

function follow(state: Follow = { loading: false, success: false, error: null }, action: AnyAction): Follow {
  if (isAction(action, 'MEMBERS_FOLLOW_LOADING')) return { loading: true, success: false, error: null };
  if (isAction(action, 'MEMBER_FOLLOW_SUCCESS')) return { ...state, loading: false, success: action.action };
  if (isAction(action, 'MEMBER_FOLLOW_FAIL')) return { ...state, loading: false, error: action.errorMessage };
  return state;
}

function advancedSearchForm(
  state: SearchForm = { loading: false, data: {}, error: null },
  action: AnyAction,
): SearchForm {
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
  details,
  profileTypes: createSimpleLoadingReducer<readonly MemberTypeRecord[]>(
    ActionTypes.PROFILE_TYPE_REQUEST_LOADING,
    ActionTypes.PROFILE_TYPE_REQUEST_SUCCESS,
    ActionTypes.PROFILE_TYPE_REQUEST_FAILURE,
  ),
  follow,
  advancedSearchForm,
});

/** Lists of members. The records themselves are in the cache that all features share. */
export const members = withResetStateOnLogout(withResetStateWithSettings(reduce));

export const persistorTransform = createListTransform(filters, true);
