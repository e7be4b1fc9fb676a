/*
 * Fetches what a member's profile shows: the list of tabs, one page of one tab, and a single
 * topic. Each epic turns a request action into a loading action, an API call, and then a success
 * or failure action that carries the same user along. The tab epic reads the cached paging to
 * choose its page and finds its call in tabRequests. It shares with the topic epic one signal,
 * made of the two actions that end a profile.
 */
import { errorToAction } from '@/common/errors';
import {
  profileTabsFetchFail,
  profileTabsFetchLoading,
  profileTabsFetchSuccess,
  userProfileTabLoading,
  userProfileTabLoadingError,
  userProfileTabLoadingSuccess,
  userProfileTopicLoading,
  userProfileTopicLoadingFailure,
  userProfileTopicLoadingSuccess,
} from '@/kits/people/profile/profileActions';
import { pagesOfTab } from '@/kits/people/profile/userProfile';
import { type ActionOf, isAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import { pageAfter } from '@/store/listState';
import { on, until } from '@/store/requests';
import type { RootState } from '@/store/state';

import { perPage, tabRequests, unpagedTabs } from './tabRequests';

export const loadProfileTabs = createEpic({
  trigger: on('PROFILE_TABS_FETCH_REQUEST'),
  loadingActionBuilder: ({ userId }) => profileTabsFetchLoading(userId),
  requestPromiseBuilder: ({ userId }, _state, api) => api.getProfileTabs(userId),
  successActionBuilder: ({ userId }, { tabs }) => profileTabsFetchSuccess(userId, tabs),
  errorActionBuilder: (error, _state, { userId }) =>
    errorToAction(error, message => profileTabsFetchFail(userId, message)),
  newestOf: ({ userId }) => userId,
});

type TabRequest = ActionOf<'USER_PROFILE_TAB_REQUEST'>;

const untilProfileCloses = until('USER_PROFILE_STOPPED', 'USER_PROFILE_WILL_UNMOUNT');

/**
 * A pull to refresh starts again at page 1, whatever the cache holds; otherwise the page follows
 * from the cached pages of this very tab.
 */
const pageOf = ({ user, tab, pullToRefresh }: TabRequest, { userProfile }: RootState) =>
  pullToRefresh ? 1 : pageAfter(pagesOfTab(userProfile.tabCache.get(user.id), tab));

export const loadUserProfileData = createEpic({
  // Without a pull to refresh, a tab loads only while its cache says 'idle' and its last page
  // hasn't been reached. A user without a cache entry is refused as well, so that entry must exist
  // before the first request. A pull to refresh skips these checks, but not the one for a known
  // tab.
  trigger(action: TabRequest, { userProfile }: RootState) {
    if (!isAction(action, 'USER_PROFILE_TAB_REQUEST') || !(action.tab in tabRequests)) return false;
    const { user, tab, pullToRefresh } = action;
    const cache = userProfile.tabCache.get(user.id);
    return pullToRefresh || (cache?.loading.get(tab) === 'idle' && !cache.isLastPages.get(tab));
  },
  loadingActionBuilder: ({ user, tab, pullToRefresh }) => userProfileTabLoading(user, tab, pullToRefresh),
  requestPromiseBuilder(action, state, api, accessToken, appId, appVersion) {
    // The page is settled once and handed on with the records, so that the success action names
    // the page that was really asked for.
    const page = pageOf(action, state);
    const request = tabRequests[action.tab];
    if (!request) throw new Error(`Nothing fills the tab "${action.tab}".`);
    return request({ api, userId: action.user.id, page, as: [accessToken, appId, appVersion] }).then(
      records => ({ records, page }),
    );
  },
  // The last argument tells whether this was the last page. With 20 a page, 19 records end the
  // list and 20 don't, so a list of exactly 40 takes a third, empty answer to end. Tabs that come
  // whole end at once, however many records they bring.
  successActionBuilder: ({ user, tab, pullToRefresh }, { records, page }) =>
    userProfileTabLoadingSuccess(
      user,
      tab,
      pullToRefresh,
      records,
      page,
      unpagedTabs.includes(tab) || records.length < perPage,
    ),
  errorActionBuilder: (error, _state, { user, tab, pullToRefresh }) =>
    errorToAction(error, message => userProfileTabLoadingError(user, tab, pullToRefresh, message)),
  // User and tab together, as in "7 topics", so that two tabs of one member have different keys.
  newestOf: ({ user, tab }) => `${user.id} ${tab}`,
  afterModifications: untilProfileCloses,
});

export const loadTopicForUser = createEpic({
  trigger(action: ActionOf<'USER_PROFILE_TOPIC_REQUEST'>, { userProfile: { topicLoading } }: RootState) {
    if (!isAction(action, 'USER_PROFILE_TOPIC_REQUEST')) return false;
    // Drops a repeated request for the topic that is loading now. Another topic passes, and so
    // does the same one once it is no longer loading.
    return topicLoading?.type !== 'loading' || topicLoading.topicId !== action.topicId;
  },
  loadingActionBuilder: ({ user, topicId }) => userProfileTopicLoading(user, topicId),
  requestPromiseBuilder: ({ topicId }, _state, api, accessToken, appId, appVersion) =>
    api.fetchTopic(accessToken, { topicId, _embed: true }, appId, appVersion),
  successActionBuilder: ({ user }, topic) => userProfileTopicLoadingSuccess(user, topic),
  errorActionBuilder: (error, _state, { user, topicId }) =>
    errorToAction(error, message => userProfileTopicLoadingFailure(user, topicId, message)),
  afterModifications: untilProfileCloses,
});
