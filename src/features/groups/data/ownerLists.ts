/*
 * Builds the reducer and the selector for lists of groups that are kept apart by owner. The
 * reducer stores nothing but ids, under the owner's id as a string, and the selector turns them
 * into records from the shared groups cache. A caller supplies the action types and the name of
 * the field that holds the owner, so the same code fits different kinds of owner.
 */
import { List, Map } from 'immutable';
import { createSelector } from 'reselect';

import type { GroupRecord } from '@/api/records/groups';
import type { AnyAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import type { NestedListState } from '@/store/listState';
import { createNestedListReducers } from '@/store/nestedListReducers';
import { entitiesFromCache, withResetStateOnLogout } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

import { withPage } from '../../activity/idLists';
import { getGroupsMap } from '../groupsCache';
import type { NormalizedGroups } from './groupActions';

type Id = number | string;

/** Groups that belong to somebody: one list for each owner. */
export interface OwnerGroups extends NestedListState {
  ids: Map<string, List<number>>; // by the owner's id
}

interface Types {
  owner: string; // the field of the actions that names the owner
  request: string;
  loading: string;
  success: string;
  failure: string;
}

export const createOwnerGroups = (filter: string, types: Types) =>
  withResetStateOnLogout(
    combineSlices<OwnerGroups>({
      ids(ids = Map(), action: AnyAction) {
        // Several lists may hear the same success action; the filter makes sure that a page lands
        // in its own.
        if (action.type !== types.success || action.filter !== filter) return ids;
        const { result } = action.response as NormalizedGroups;
        // An owner met for the first time starts from an empty list. With the owner field 'parent'
        // and parent 12, the page goes under '12' and the lists of other owners stay as they are.
        return ids.update(String(action[types.owner]), List<number>(), before =>
          withPage(before, result, action.refresh as boolean | undefined),
        );
      },
      ...createNestedListReducers(
        filter,
        action => action[types.owner] as Id,
        [types.request],
        [types.loading],
        [types.success],
        [types.failure],
      ),
    }),
  );

/**
 * One shared array, so that an owner without a list gets the same reference at every call and
 * components don't see a change where there is none.
 */
const noGroups: readonly GroupRecord[] = [];

/**
 * An owner whose list was never loaded gives the same empty result as one without groups; the
 * loading state has to tell them apart.
 */
export const createOwnerGroupsSelector = <F extends string>(
  listsOf: (state: RootState) => Readonly<Record<F, OwnerGroups>>,
): ((state: RootState, filter: F, owner: Id) => readonly GroupRecord[]) =>
  createSelector(
    [(state: RootState, filter: F, owner: Id) => listsOf(state)[filter].ids.get(String(owner)), getGroupsMap],
    (ids, groups) => (ids ? entitiesFromCache(ids, groups) : noGroups),
  );
