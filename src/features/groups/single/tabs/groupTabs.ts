import { Map, Set } from 'immutable';

import type { Id } from '@/common/records';
import type { NavTabRecord } from '@/records/common';
import { type AnyAction, isAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import { getPlatformSettings } from '@/store/platformSettings';
import type { RootState } from '@/store/state';

type Tabs = readonly NavTabRecord[];

/** What each group offers to whoever looks at it. */
interface GroupTabsState {
  loading: boolean; // for any group
  byGroupId: Map<string, Tabs>;
  error: string;
  failed: Set<string>; // groups whose newest request failed
}

declare module '@/store/state' {
  interface RootState {
    groupTabs: GroupTabsState;
  }
}

export const groupTabs = combineSlices<GroupTabsState>({
  loading(state = false, action: AnyAction) {
    if (isAction(action, 'SOCIAL_GROUP_TAB_REQUEST_LOADING')) return action.loading;
    return isAction(action, 'SOCIAL_GROUP_TAB_REQUEST_SUCCESS', 'SOCIAL_GROUP_TAB_REQUEST_FAILURE')
      ? false
      : state;
  },
  byGroupId(state = Map(), action: AnyAction) {
    return isAction(action, 'SOCIAL_GROUP_TAB_REQUEST_SUCCESS')
      ? state.set(String(action.groupId), action.response)
      : state;
  },
  error(state = '', action: AnyAction) {
    if (isAction(action, 'SOCIAL_GROUP_TAB_REQUEST_SUCCESS')) return '';
    return isAction(action, 'SOCIAL_GROUP_TAB_REQUEST_FAILURE') ? action.error : state;
  },
  failed(state = Set(), action: AnyAction) {
    if (isAction(action, 'SOCIAL_GROUP_TAB_REQUEST_LOADING')) return state.delete(String(action.groupId));
    return isAction(action, 'SOCIAL_GROUP_TAB_REQUEST_FAILURE') ? state.add(String(action.groupId)) : state;
  },
});

const noTabs: Tabs = [];
export const getTabs = (state: Pick<RootState, 'groupTabs'>, groupId: Id): Tabs =>
  state.groupTabs.byGroupId.get(String(groupId), noTabs);

/** Sites choose what their forums are called in addresses, and name the tab after that. */
export const getForumSlug = (state: RootState) => getPlatformSettings(state).forum_slugs?.forum;

export const tabIdOf = (id: string, forumSlug: string | undefined) => (id === forumSlug ? 'forum' : id);

/** The pages on which a group is managed, in the site's order. */
export const getAdminTabs = (state: RootState, groupId: Id): string[] => {
  const slug = getForumSlug(state);
  const pages = getTabs(state, groupId).find(({ id }) => id === 'admin')?.children ?? [];
  return pages.map(({ id }) => tabIdOf(id, slug));
};

/** What the tab of the group's members is called there. */
export const getMembersTitle = (state: Pick<RootState, 'groupTabs'>, groupId: Id): string =>
  getTabs(state, groupId).find(({ id }) => id === 'members')?.title ?? 'Members';
