import { List } from 'immutable';

import { withFirst, without, withPage } from '@/kits/lists/idLists';
import { type AnyAction, isAction } from '@/store/actions';
import { combineList } from '@/store/combineList';
import { createListReducers } from '@/store/listReducers';
import type { FilterListState } from '@/store/listState';

import { ActivityStatus, BuddyPressScopes, defaultFilter, filters } from '../vocabulary';

/** One feed: the ids of its posts, newest first, and how far it is loaded. */
export interface FeedList extends FilterListState {
  ids: List<number>;
}

const createIdsReducer =
  (filter: string) =>
  (ids: List<number> = List(), action: AnyAction): List<number> => {
    if (isAction(action, 'ACTIVITIES_FETCH_SUCCESS')) {
      if (action.filter !== filter) return ids;
      return withPage(ids, action.response.result, action.refresh);
    }
    if (isAction(action, 'ACTIVITY_NEW_SUCCESS')) {
      const { id, activity_status } = action.data;
      const isShown = filter === defaultFilter && activity_status !== ActivityStatus.scheduled;
      return isShown ? withFirst(ids, id) : ids;
    }
    if (isAction(action, 'ACTIVITY_DELETE_SUCCESS'))
      return action.response.deleted === true ? without(ids, action.id) : ids;
    if (isAction(action, 'ACTIVITY_FETCH_FAILURE'))
      return action.isGone ? without(ids, action.activity.id) : ids;
    if (isAction(action, 'ACTIVITY_FAVORITE_SUCCESS') && filter === BuddyPressScopes.favorites) {
      if (action.action === 'unfavorite') return without(ids, action.id);
      if (action.action === 'favorite') return withFirst(ids, action.id);
    }
    return ids;
  };

const createFeedReducer = (filter: string) =>
  combineList<FeedList>({
    ids: createIdsReducer(filter),
    ...createListReducers(
      filter,
      ['ACTIVITIES_FETCH_REQUESTED'],
      ['ACTIVITIES_FETCH_LOADING'],
      ['ACTIVITIES_FETCH_SUCCESS'],
      ['ACTIVITIES_FETCH_FAIL'],
      ['ACTIVITY_NEW_SUCCESS', 'NEW_REPLY_SUCCESS'],
    ),
  });

export const feedLists = Object.fromEntries(filters.map(filter => [filter, createFeedReducer(filter)]));
