/*
 * Builds a reducer for lists of group ids, kept separately for each owner. The caller gives the
 * filter and the action types; the ids are handled here and the rest of the list state by the
 * shared nested reducers. Both find the owner in the same action field, so their entries belong
 * together.
 */
import { List, Map } from 'immutable';

import type { Id } from '@/common/records';
import { withPage } from '@/kits/lists/idLists';
import type { AnyAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import type { NestedListState } from '@/store/listState';
import { createNestedListReducers } from '@/store/nestedListReducers';

import type { NormalizedGroups } from './groupActions';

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
  combineSlices<OwnerGroups>({
    ids(ids = Map(), action: AnyAction) {
      // Several lists may share one success type, so the filter must match as well.
      if (action.type !== types.success || action.filter !== filter) return ids;
      const { result } = action.response as NormalizedGroups;
      // An owner's first page starts from an empty list.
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
  });
