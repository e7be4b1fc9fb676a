import { List } from 'immutable';

import { getExternalCodeSetup } from '@/hooks/registry';
import { type AnyAction, isAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';
import { combineSlices } from '@/store/combineSlices';
import { createListReducers } from '@/store/listReducers';
import type { FilterListState } from '@/store/listState';
import { createListTransform } from '@/store/persistence/transforms';
import { withResetStateOnLogout, withResetStateWithSettings } from '@/store/reducerHelpers';
import { createSimpleLoadingReducer, type SimpleLoadingState } from '@/store/simpleLoadingReducer';
import { mapDefaultSubFilters, type SubFilterDefinitions } from '@/ui/filters/subFilters';

import { withPage } from '../../activity/idLists';

export const forumFilters = ['all'] as const;

interface ForumList extends FilterListState {
  ids: List<number>;
}

interface ForumsState {
  all: ForumList;
  subscribe: SimpleLoadingState;
  unsubscribe: SimpleLoadingState;
}

declare module '@/store/state' {
  interface RootState {
    forums: ForumsState;
  }
}

const ids = (state = List<number>(), action: AnyAction): List<number> =>
  isAction(action, 'FORUMS_LOADING_SUCCESS') && action.filter === 'all'
    ? withPage(state, action.ids, action.refresh)
    : state;

const request = (prefix: string) =>
  createSimpleLoadingReducer(`${prefix}_IN_PROGRESS`, `${prefix}_SUCCESS`, `${prefix}_FAILURE`);

const reduce = combineSlices<ForumsState>({
  all: combineSlices<ForumList>({
    ids,
    ...createListReducers(
      'all',
      [ActionTypes.FORUMS_REQUESTED],
      [ActionTypes.FORUMS_LOADING],
      [ActionTypes.FORUMS_LOADING_SUCCESS],
      [ActionTypes.FORUMS_LOADING_FAILURE],
    ),
  }),
  subscribe: request('FORUM_SUBSCRIBE'),
  unsubscribe: request('FORUM_UNSUBSCRIBE'),
});

export const forums = withResetStateOnLogout(
  withResetStateWithSettings<ForumsState>((state, action) => reduce(state, action)),
);

export const persistorTransform = createListTransform(forumFilters);

let subFilters: SubFilterDefinitions | undefined;

/** The orders to choose from. Customers' code is asked once. */
export const getForumSubFilters = (): SubFilterDefinitions =>
  (subFilters ??= {
    orderby: mapDefaultSubFilters(
      getExternalCodeSetup().forumsHooksApi.subFiltersFilter(['activity', 'date', 'title', 'popular']),
      'forums',
    ),
  });
