/*
 * Holds two separate slices of state about profiles: lists of tabs by user id, and a single
 * details object. The first also tracks which ids are being fetched. The selectors at the end read
 * only the details, never the lists by id. Both reducers return the state they were given for
 * actions they don't know, so nothing that depends on it is computed again.
 */
import { Map, Set } from 'immutable';
import { createSelector } from 'reselect';

import type { Id } from '@/common/records';
import { notOwnAccountProfileTabs, ownAccountProfileTabs } from '@/kits/people/profile/tabIds';
import type { NavTabRecord } from '@/records/common';
import { type AnyAction, isAction } from '@/store/actions';
import type { RootState } from '@/store/state';

type Tabs = readonly NavTabRecord[];

/** The tabs of each member's profile, as the site lists them; by the id with which they were asked for. */
interface ProfileTabsState {
  /**
   * The ids being fetched now. It is a set because several profiles may load at once, and an id
   * leaves it on success and failure alike.
   */
  loading: Set<Id>;
  byUserId: Map<Id, Tabs>;
}

interface ProfileDetailsState {
  isLoading: boolean;
  details: { tabs?: Tabs } | null;
  errorCode: string | null;
}

declare module '@/store/state' {
  interface RootState {
    profileTabs: ProfileTabsState;
    profileDetails: ProfileDetailsState;
  }
}

export const profileTabs = (
  state: ProfileTabsState = { loading: Set(), byUserId: Map() },
  action: AnyAction,
): ProfileTabsState => {
  if (isAction(action, 'PROFILE_TABS_FETCH_LOADING'))
    return { ...state, loading: state.loading.add(action.userId) };
  if (isAction(action, 'PROFILE_TABS_FETCH_SUCCESS'))
    return {
      loading: state.loading.delete(action.userId),
      byUserId: state.byUserId.set(action.userId, action.tabs),
    };
  // Only the loading mark goes; tabs that were fetched earlier for this id stay.
  if (isAction(action, 'PROFILE_TABS_FETCH_FAILURE'))
    return { ...state, loading: state.loading.delete(action.userId) };
  return state;
};

const noDetails: ProfileDetailsState = { isLoading: false, details: null, errorCode: null };

export function profileDetails(state = noDetails, action: AnyAction): ProfileDetailsState {
  if (isAction(action, 'PROFILE_DETAILS_LOADING')) return { ...state, isLoading: true };
  if (isAction(action, 'PROFILE_DETAILS_LOADED'))
    return { ...state, isLoading: false, details: action.details };
  // The details already held are kept beside the error code.
  if (isAction(action, 'PROFILE_DETAILS_FAILED'))
    return { ...state, isLoading: false, errorCode: action.errorCode };
  return isAction(action, 'LOGOUT_SUCCESS') ? noDetails : state;
}

/**
 * Each call makes a selector with a memory of its own, so the filtered array stays the same object
 * until the tabs change. It keeps the order of the tabs, not that of ids. The default stands in
 * the second function on purpose: undefined equals itself from call to call, while a fresh [] from
 * the first would force a new result each time.
 */
const createTabsSelector = (ids: readonly string[]) =>
  createSelector([(state: RootState) => state.profileDetails.details?.tabs], (tabs = []) =>
    tabs.filter(({ id }) => ids.includes(id)),
  );
export const ownAccountTabsSelector = createTabsSelector(ownAccountProfileTabs);
export const notOwnAccountTabsSelector = createTabsSelector(notOwnAccountProfileTabs);
