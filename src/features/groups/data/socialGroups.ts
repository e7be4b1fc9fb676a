/*
 * Holds the state of the groups directory: a list of ids for each filter, the directory's details
 * and group types, and the progress of joining and subscribing. Success actions add pages of ids
 * to the list whose filter they name, and a deletion removes the id from both lists. The flags for
 * membership are shared by the whole directory and not kept per group.
 */
import { List } from 'immutable';

import { without, withPage } from '@/kits/lists/idLists';
import type { GroupTypeRecord } from '@/records/groups';
import { type AnyAction, isAction } from '@/store/actions';
import { combineList } from '@/store/combineList';
import { combineSlices } from '@/store/combineSlices';
import type { FieldReducer } from '@/store/fieldReducer';
import { createListReducers } from '@/store/listReducers';
import type { FilterListState } from '@/store/listState';
import { createListTransform } from '@/store/persistence/transforms';
import { withResetStateWithSettings } from '@/store/reducerHelpers';
import { createSimpleLoadingReducer, type SimpleLoadingState } from '@/store/simpleLoadingReducer';
import { createDetailsReducer, type DetailsState } from '@/ui/filters/directoryDetails';

import { type Subscription, subscribe, unsubscribe } from './subscriptionStates';

/**
 * The order matters: 'all' must stay first, since guests are offered just the first filter and the
 * directory list falls back to it for an unknown name.
 */
export const filters = ['all', 'personal'] as const;
export type GroupsFilter = (typeof filters)[number];

export interface GroupIds extends FilterListState {
  ids: List<number>;
}

/**
 * Each filter's name is also a key of this state, so a new filter needs its own list in the
 * reducer below.
 */
interface SocialGroupsState extends Readonly<Record<GroupsFilter, GroupIds>> {
  details: DetailsState;
  types: SimpleLoadingState<readonly GroupTypeRecord[]>;
  joinLoading: boolean; // joining, leaving, asking for membership or taking that back
  joinError: string;
  subscribe: Subscription;
  unsubscribe: Subscription;
}

/**
 * This merges the slice into the type of the root state. It is a declaration alone and puts no
 * reducer into the store.
 */
declare module '@/store/state' {
  interface RootState {
    socialGroups: SocialGroupsState;
  }
}

export const ids =
  (filter: GroupsFilter) =>
  (state = List<number>(), action: AnyAction): List<number> => {
    // A page for the other filter falls through to the check below and leaves this list unchanged.
    if (isAction(action, 'GROUPS_FETCH_SUCCESS') && action.filter === filter)
      return withPage(state, action.response.result, action.refresh);
    // No filter is compared here, because a deleted group has to vanish from every list that shows
    // it.
    return isAction(action, 'GROUP_DELETE_SUCCESS') ? without(state, action.groupId) : state;
  };

/** Whoever has joined a group finds it in the next refresh, which counts anew. */
export const personalGroupsCount = (): FieldReducer<number> => (count, action) =>
  isAction(action, 'SOCIAL_GROUP_JOIN_SUCCESS') && action.action === 'leave_group'
    ? Math.max(0, Number(count) - 1)
    : (count ?? 0);

/**
 * Just the personal list corrects its count between refreshes: leaving a group takes 3 to 2, and 0
 * stays 0. The full directory has as many groups as before when a member leaves.
 */
const createList = (filter: GroupsFilter) =>
  combineList<GroupIds>({
    ids: ids(filter),
    ...createListReducers(
      filter,
      ['GROUPS_FETCH_REQUESTED'],
      ['GROUPS_FETCH_LOADING'],
      ['GROUPS_FETCH_SUCCESS'],
      ['GROUPS_FETCH_FAIL'],
      [],
      { count: filter === 'personal' ? personalGroupsCount : undefined },
    ),
  });

export const details = createDetailsReducer(
  'GROUPS_DETAILS_REQUEST',
  'GROUPS_DETAILS_SUCCESS',
  'GROUPS_DETAILS_FAIL',
);

export const types = createSimpleLoadingReducer<readonly GroupTypeRecord[]>(
  'GROUP_TYPES_REQUEST_LOADING',
  'GROUP_TYPES_REQUEST_SUCCESS',
  'GROUP_TYPES_REQUEST_FAILURE',
);

/**
 * One flag stands for whatever group is being joined or left, so the first of two overlapping
 * changes to finish clears it for both.
 */
export function joinLoading(state = false, action: AnyAction): boolean {
  if (
    isAction(
      action,
      'SOCIAL_GROUP_JOIN_LOADING',
      'GROUP_REQUEST_CREATE_LOADING',
      'GROUP_REQUEST_MODIFY_LOADING',
    )
  )
    return true;
  // Each of the three kinds of loading action needs its success and its failure here; if one were
  // left out, the flag would stay true after that outcome.
  if (
    isAction(
      action,
      'SOCIAL_GROUP_JOIN_SUCCESS',
      'SOCIAL_GROUP_JOIN_FAILURE',
      'GROUP_REQUEST_CREATE_SUCCESS',
      'GROUP_REQUEST_CREATE_FAILURE',
      'GROUP_REQUEST_MODIFY_SUCCESS',
      'GROUP_REQUEST_MODIFY_FAILURE',
    )
  )
    return false;
  return state;
}

/**
 * The message outlives other actions until the next attempt to join or leave begins. Failed
 * membership requests end the loading flag above but don't write their error here.
 */
function joinError(state = '', action: AnyAction): string {
  if (isAction(action, 'SOCIAL_GROUP_JOIN_LOADING')) return '';
  return isAction(action, 'SOCIAL_GROUP_JOIN_FAILURE') ? action.error : state;
}

const reduce = combineSlices<SocialGroupsState>({
  all: createList('all'),
  personal: createList('personal'),
  details,
  types,
  joinLoading,
  joinError,
  subscribe,
  unsubscribe,
});

/** The directory of groups. Their records are in the cache that all features share. */
export const socialGroups = withResetStateWithSettings(reduce);

export const persistorTransform = createListTransform(filters, true);
