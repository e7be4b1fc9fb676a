/*
 * Keeps the groups of members' profiles in the store, with one slice for each tab and, within it,
 * the groups by owner.
 */
import { createOwnerGroups, type OwnerGroups } from '@/kits/groups/ownerLists';
import { combineSlices } from '@/store/combineSlices';

/**
 * Both the tabs of the profile screen, in this order, and the keys of the state; each value also
 * ends a label key, as in 'groups:invites'.
 */
export const filters = ['my-groups', 'invites'] as const;

type ProfileGroups = Readonly<Record<(typeof filters)[number], OwnerGroups>>;

declare module '@/store/state' {
  interface RootState {
    profileGroups: ProfileGroups;
  }
}

/**
 * Shared by both slices, which differ only in the name they are created with. The owner entry
 * names the action field that holds the member's id.
 */
const types = {
  owner: 'userId',
  request: 'PROFILE_GROUPS_FETCH_REQUESTED',
  loading: 'PROFILE_GROUPS_FETCH_LOADING',
  success: 'PROFILE_GROUPS_FETCH_SUCCESS',
  failure: 'PROFILE_GROUPS_FETCH_FAIL',
};

/** The groups of each member whose profile has shown them. */
export const profileGroups = combineSlices<ProfileGroups>({
  'my-groups': createOwnerGroups('my-groups', types),
  invites: createOwnerGroups('invites', types),
});
