/*
 * Keeps what has been loaded for the tabs of each profile, together with the profile now open and
 * the last errors. A tab request makes an empty entry for the member, the loading action marks the
 * tab, and success or failure sets it back to idle. The changes to tabs go through changeTab and
 * changeMember, which leave the tabs alone when the member has no entry. ProfileList reads the
 * maps directly and its error through getTabError.
 */
import { List, Map } from 'immutable';

import type { Id } from '@/common/records';
import type { TopicRecord } from '@/records/forums';
import type { MemberRecord } from '@/records/members';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { type LoadedPages, type LoadingState, newRows, type Thinned, withoutRows } from '@/store/listState';
import type { RootState } from '@/store/state';

import type { ProfileOwner } from './profileActions';
import { cachedProfileTabs } from './tabIds';

interface Tab {
  cache: List<unknown>; // records of the tab's own kind
  loading: LoadingState;
  lastLoadedPages: number;
  thinned: Thinned | undefined;
  isLastPages: boolean;
}

/** What is loaded of a member's tabs: each field a map by the tab's id. */
export type TabCache = { readonly [F in keyof Tab]: Map<string, Tab[F]> };

type TopicLoading =
  | { type: 'loading'; topicId: Id }
  | { type: 'success'; topic: TopicRecord }
  | { type: 'error'; errorCode: string };

interface UserProfileState {
  tabCache: Map<Id, TabCache>; // by the member's id as it comes: 5 and "5" are two
  /**
   * One for all profiles: a later failure replaces it, and the next tab that starts loading clears
   * it.
   */
  loadingError: string | null;
  failedTab: string | null; // whose error that is
  topicLoading: TopicLoading | null;
  currentUser: ProfileOwner | null;
  memberActionError: string | null;
}

declare module '@/store/state' {
  interface RootState {
    userProfile: UserProfileState;
  }
}

const initialState: UserProfileState = {
  tabCache: Map(),
  loadingError: null,
  failedTab: null,
  topicLoading: null,
  currentUser: null,
  memberActionError: null,
};

const placeOf = (userId: Id, tab: string) => `${userId} ${tab}`;

/**
 * These are starting values, not a limit: a tab outside the list, such as 'photos', gets its entry
 * when it is first changed. Readers therefore need a fallback for a missing one.
 */
const forAllTabs = <V>(value: V) => Map(cachedProfileTabs.map(tab => [tab, value]));
const allIdle = forAllTabs<LoadingState>('idle');
const nothingLoaded: TabCache = {
  cache: forAllTabs(List()),
  loading: allIdle,
  lastLoadedPages: forAllTabs(0),
  thinned: Map(),
  isLastPages: forAllTabs(false),
};

/**
 * The two fields that withoutRows needs, taken out of their maps; a tab not loaded yet counts as
 * page 0.
 */
export const pagesOfTab = (cache: TabCache | undefined, tab: string): LoadedPages => ({
  lastLoadedPage: cache?.lastLoadedPages.get(tab) ?? 0,
  thinned: cache?.thinned.get(tab),
});

const changeMember = (state: UserProfileState, id: Id, change: (cache: TabCache) => TabCache) => {
  const cache = state.tabCache.get(id);
  // An answer that comes in after a reset finds no entry and is dropped, so it can't bring back
  // the rows of an earlier session.
  return cache ? { ...state, tabCache: state.tabCache.set(id, change(cache)) } : state;
};

/**
 * 0 and false are real values here, so those fields are compared with undefined. For thinned even
 * undefined is a value to store, so what counts is whether the key is there.
 */
const changeTab = (state: UserProfileState, id: Id, tab: string, change: Partial<Tab>) =>
  changeMember(state, id, cache => ({
    cache: change.cache ? cache.cache.set(tab, change.cache) : cache.cache,
    loading: change.loading ? cache.loading.set(tab, change.loading) : cache.loading,
    lastLoadedPages:
      change.lastLoadedPages === undefined
        ? cache.lastLoadedPages
        : cache.lastLoadedPages.set(tab, change.lastLoadedPages),
    thinned: 'thinned' in change ? cache.thinned.set(tab, change.thinned) : cache.thinned,
    isLastPages:
      change.isLastPages === undefined ? cache.isLastPages : cache.isLastPages.set(tab, change.isLastPages),
  }));

function addPage(state: UserProfileState, action: ActionOf<'USER_PROFILE_TAB_LOADING_SUCCESS'>) {
  const { user, tab, pullToRefresh, data, page, isLastPage } = action;
  const before = state.tabCache.get(user.id)?.cache.get(tab) ?? List();
  // A refresh replaces all the rows, even when several pages were there, and page then says how
  // far the list reaches. Otherwise the rows that newRows picks are added at the end.
  return changeTab(state, user.id, tab, {
    cache: pullToRefresh ? List(data) : before.concat(newRows(before, data)),
    loading: 'idle',
    lastLoadedPages: page,
    thinned: undefined,
    isLastPages: isLastPage,
  });
}

/** LearnDash's lists of members keep the community's record in a field of their own. */
function follow(state: UserProfileState, response: MemberRecord): UserProfileState {
  const { currentUser } = state;
  // Following someone from a list, with another profile open, changes nothing here.
  if (currentUser?.id !== response.id) return state;
  return {
    ...state,
    currentUser: currentUser.member_rest ? { ...currentUser, member_rest: response } : response,
    memberActionError: null,
  };
}

/**
 * Here user is the one whose list of blocked members is shown, and response.previous the one taken
 * off it.
 */
function unblock(state: UserProfileState, { user, response }: ActionOf<'UNBLOCK_USER_SUCCESS'>) {
  if (user?.id === undefined) return state;
  const cache = state.tabCache.get(user.id);
  const before = (cache?.cache.get('blocked_users') ?? List()) as List<{ id: Id }>;
  const blocked = before.filter(({ id }) => id !== response.previous.id);
  // With the last page loaded there is nothing more to ask for, so the page count can stay.
  if (!cache || cache.isLastPages.get('blocked_users'))
    return changeTab(state, user.id, 'blocked_users', { cache: blocked });
  // Taking a member off moves the later ones up on the site, and the next page would skip some.
  // The sizes before and after, say 20 and 19, let withoutRows correct the count.
  const pages = withoutRows(pagesOfTab(cache, 'blocked_users'), before.size, blocked.size);
  return changeTab(state, user.id, 'blocked_users', {
    cache: blocked,
    lastLoadedPages: pages.lastLoadedPage,
    thinned: pages.thinned,
  });
}

/**
 * After these the records may belong to another member or another site, so everything goes.
 */
const resets = new Set<string>(['LOGIN_SUCCESS', 'SOCIALLOGIN_SUCCESS', 'CHANGE_URL', 'LOGOUT_SUCCESS']);

function changeLoading(state: UserProfileState, action: AnyAction): UserProfileState {
  if (isAction(action, 'USER_PROFILE_TAB_LOADING')) {
    const loading = action.pullToRefresh ? 'refreshing' : 'loading';
    return changeTab({ ...state, loadingError: null }, action.user.id, action.tab, { loading });
  }
  if (isAction(action, 'USER_PROFILE_TAB_LOADING_SUCCESS')) return addPage(state, action);
  // The pages loaded so far stay, and so does lastLoadedPages, so a retry asks for the same page
  // again.
  if (isAction(action, 'USER_PROFILE_TAB_LOADING_FAILURE'))
    return changeTab(
      { ...state, loadingError: action.error, failedTab: placeOf(action.user.id, action.tab) },
      action.user.id,
      action.tab,
      { loading: 'idle' },
    );
  if (isAction(action, 'USER_PROFILE_TOPIC_LOADING'))
    return { ...state, topicLoading: { type: 'loading', topicId: action.topicId } };
  if (isAction(action, 'USER_PROFILE_TOPIC_LOADING_SUCCESS'))
    return { ...state, topicLoading: { type: 'success', topic: action.topic } };
  if (isAction(action, 'USER_PROFILE_TOPIC_LOADING_FAILURE'))
    return { ...state, topicLoading: { type: 'error', errorCode: action.errorCode } };
  return state;
}

/** What the profiles opened so far have loaded for their tabs. */
export function userProfile(state = initialState, action: AnyAction): UserProfileState {
  if (resets.has(action.type)) return initialState;
  // An error from following belongs to the profile that was open before.
  if (isAction(action, 'USER_PROFILE_STARTED'))
    return { ...state, currentUser: action.user, memberActionError: null };
  // Only the loading marks go; the rows stay for the next visit. Without this a tab whose request
  // was given up would seem to load forever, since ProfileList asks for nothing unless the tab is
  // idle.
  if (isAction(action, 'USER_PROFILE_STOPPED'))
    return changeMember(state, action.user.id, cache => ({ ...cache, loading: allIdle }));
  // A closed profile ends every request for tabs, whoever's they are.
  if (isAction(action, 'USER_PROFILE_WILL_UNMOUNT'))
    return { ...state, tabCache: state.tabCache.map(cache => ({ ...cache, loading: allIdle })) };
  if (isAction(action, 'MEMBER_FOLLOW_SUCCESS')) return follow(state, action.response);
  if (isAction(action, 'MEMBER_FOLLOW_FAIL'))
    return { ...state, memberActionError: action.errorMessage || 'default' };
  if (isAction(action, 'UNBLOCK_USER_SUCCESS')) return unblock(state, action);
  // An existing entry is kept, so asking for a further page or a refresh doesn't empty the list.
  if (isAction(action, 'USER_PROFILE_TAB_REQUEST'))
    return state.tabCache.has(action.user.id)
      ? state
      : { ...state, tabCache: state.tabCache.set(action.user.id, nothingLoaded) };
  // Idle with page 0 again, which makes a mounted ProfileList ask for the first page.
  if (isAction(action, 'USER_PROFILE_TAB_CLEAR'))
    return changeTab(state, action.user.id, action.tab, {
      cache: List(),
      loading: 'idle',
      lastLoadedPages: 0,
      isLastPages: false,
    });
  return changeLoading(state, action);
}

/**
 * The error shows under the tab it belongs to and no other. The place is text, so the ids 5 and
 * "5" match here, unlike in tabCache.
 */
export const getTabError = (
  { userProfile: { loadingError, failedTab } }: RootState,
  userId: Id,
  tab: string,
) => (failedTab === placeOf(userId, tab) ? loadingError : null);
