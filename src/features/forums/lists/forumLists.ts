/*
 * Holds the lists of forums in the store, one for each filter, beside the state of subscribing and
 * unsubscribing. The filters are fixed when the module loads, after customers' code has had its
 * say, and the reducers, the saved state and the screen all build on that one list. Records are
 * not kept in these lists, only ids in the order they came. Selectors at the end read the ids and
 * the orders to choose from.
 */
import { List } from 'immutable';

import { getExternalCodeSetup } from '@/hooks/registry';
import { withPage } from '@/kits/lists/idLists';
import { type AnyAction, isAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import { createListReducers } from '@/store/listReducers';
import type { FilterListState } from '@/store/listState';
import { createListTransform } from '@/store/persistence/transforms';
import { withResetStateWithSettings } from '@/store/reducerHelpers';
import { createSimpleLoadingReducer, type SimpleLoadingState } from '@/store/simpleLoadingReducer';
import type { RootState } from '@/store/state';
import { mapDefaultSubFilters, type SubFilterDefinitions } from '@/ui/filters/subFilters';

/** The lists of forums, as customers' code leaves them. */
export const forumFilters = getExternalCodeSetup().forumsHooksApi.forumsFiltersFilter(['all']);

interface ForumList extends FilterListState {
  ids: List<number>;
}

interface Subscribing {
  subscribe: SimpleLoadingState;
  unsubscribe: SimpleLoadingState;
}

/** Beside the requests, a `ForumList` under the name of each filter. */
type ForumsState = Subscribing & Readonly<Record<string, unknown>>;

declare module '@/store/state' {
  interface RootState {
    forums: ForumsState;
  }
}

/**
 * Each list takes only pages loaded under its own filter and returns its ids unchanged for others.
 * The refresh flag goes to withPage along with the page.
 */
const createForumList = (filter: string) =>
  combineSlices<ForumList>({
    ids: (state = List<number>(), action: AnyAction) =>
      isAction(action, 'FORUMS_LOADING_SUCCESS') && action.filter === filter
        ? withPage(state, action.ids, action.refresh)
        : state,
    ...createListReducers(
      filter,
      ['FORUMS_REQUESTED'],
      ['FORUMS_LOADING'],
      ['FORUMS_LOADING_SUCCESS'],
      ['FORUMS_LOADING_FAILURE'],
    ),
  });

/**
 * request('FORUM_SUBSCRIBE') listens for FORUM_SUBSCRIBE_IN_PROGRESS, FORUM_SUBSCRIBE_SUCCESS and
 * FORUM_SUBSCRIBE_FAILURE, so these names must match forumActions. The request action isn't among
 * them: loading begins when the epic reports it.
 */
const request = (prefix: string) =>
  createSimpleLoadingReducer(`${prefix}_IN_PROGRESS`, `${prefix}_SUCCESS`, `${prefix}_FAILURE`);

/**
 * The two requests stand after the filters, so a filter named 'subscribe' or 'unsubscribe' would
 * lose its list to them.
 */
const reduce = combineSlices<Subscribing>({
  ...Object.fromEntries(forumFilters.map(filter => [filter, createForumList(filter)])),
  subscribe: request('FORUM_SUBSCRIBE'),
  unsubscribe: request('FORUM_UNSUBSCRIBE'),
});

/**
 * The names of the filters are known only at run time, so the reducer is typed by its fixed part
 * and then cast to the wider state.
 */
export const forums = withResetStateWithSettings<Subscribing>((state, action) => reduce(state, action)) as (
  state: ForumsState | undefined,
  action: AnyAction,
) => ForumsState;

export const persistorTransform = createListTransform(forumFilters);

const noIds = List<number>();

/**
 * A filter without a list gives the shared empty one, which keeps the selector's result the same
 * between calls.
 */
export const getForumIds = ({ forums: lists }: RootState, filter: string): List<number> =>
  (lists[filter] as ForumList | undefined)?.ids ?? noIds;

/**
 * Filled on the first call and not at load. The screen asks on each render and so gets the same
 * object every time.
 */
let subFilters: SubFilterDefinitions | undefined;

/** The orders to choose from. Customers' code is asked once. */
export const getForumSubFilters = (): SubFilterDefinitions =>
  (subFilters ??= {
    orderby: mapDefaultSubFilters(
      getExternalCodeSetup().forumsHooksApi.subFiltersFilter(['activity', 'date', 'title', 'popular']),
      'forums',
    ),
  });
