/*
 * Keeps the groups inside a group under the id of their parent, with a single filter, 'all'. The
 * owner field must match the one that the epic for subgroups reads.
 */
import { createOwnerGroups, type OwnerGroups } from '@/kits/groups/ownerLists';
import { combineSlices } from '@/store/combineSlices';

export const filters = ['all'] as const;

type Subgroups = Readonly<Record<(typeof filters)[number], OwnerGroups>>;

declare module '@/store/state' {
  interface RootState {
    subgroups: Subgroups;
  }
}

/** Groups within groups, by the group that holds them. */
export const subgroups = combineSlices<Subgroups>({
  all: createOwnerGroups('all', {
    owner: 'parent',
    request: 'SUBGROUP_REQUEST',
    loading: 'SUBGROUP_REQUEST_LOADING',
    success: 'SUBGROUP_REQUEST_SUCCESS',
    failure: 'SUBGROUP_REQUEST_FAILURE',
  }),
});
