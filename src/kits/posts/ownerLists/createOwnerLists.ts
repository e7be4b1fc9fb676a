import { List, Map } from 'immutable';

import type { Id } from '@/common/records';
import { without, withPage } from '@/kits/lists/idLists';
import type { AnyAction } from '@/store/actions';
import { isAction } from '@/store/actions';
import { combineOwnerLists } from '@/store/combineList';
import type { NestedListState } from '@/store/listState';
import { createNestedListReducers } from '@/store/nestedListReducers';

import type { NormalizedActivities } from '../normalized';

/** The lists of one filter: everything by the id of its member or group, as text. */
export interface OwnerLists extends NestedListState {
  ids: Map<string, List<number>>;
}

interface Types {
  request: string;
  loading: string;
  success: string;
  failure: string;
  blur: string; // the screen is left: the posts go, what is known of the pages stays
}

type Loaded = { filter: string; refresh?: boolean; response: NormalizedActivities };

const createOwnerReducer = (filter: string, ownerOf: (action: AnyAction) => Id, types: Types) =>
  combineOwnerLists<OwnerLists>({
    ids(ids = Map(), action) {
      if (action.type === types.blur) return Map();
      if (isAction(action, 'ACTIVITY_DELETE_SUCCESS'))
        return action.response.deleted === true ? ids.map(list => without(list, action.id)) : ids;
      if (isAction(action, 'ACTIVITY_FETCH_FAILURE'))
        return action.isGone ? ids.map(list => without(list, action.activity.id)) : ids;
      const { filter: name, refresh, response } = action as unknown as Loaded;
      if (action.type !== types.success || name !== filter) return ids;
      return ids.update(String(ownerOf(action)), List(), list => withPage(list, response.result, refresh));
    },
    ...createNestedListReducers(
      filter,
      ownerOf,
      [types.request],
      [types.loading],
      [types.success],
      [types.failure],
      ['ACTIVITY_NEW_SUCCESS', 'NEW_REPLY_SUCCESS'],
    ),
  });

/** A reducer for each filter, for members or groups that have a list each. */
export const createOwnerLists = (
  filters: readonly string[],
  ownerOf: (action: AnyAction) => Id,
  types: Types,
) => Object.fromEntries(filters.map(filter => [filter, createOwnerReducer(filter, ownerOf, types)]));

const noIds: List<number> = List();

export const idsOfOwner = (slice: object | undefined, filter: string, owner: Id): List<number> =>
  (slice as Partial<Record<string, OwnerLists>> | undefined)?.[filter]?.ids.get(String(owner)) ?? noIds;
