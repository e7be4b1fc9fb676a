/*
 * Loads topics page by page for the two lists of the store. Each epic turns its request action
 * into a loading action, a call through loadPage, and then a success or failure action for its own
 * list. The page to ask for comes from the list as it stands when the request is made, so the
 * reducers must have stored the previous page first. The epics differ in how they recognize the
 * last page.
 */
import type { ApiResponse } from '@/api/request';
import { errorToAction } from '@/common/errors';
import { getCountFromHeaders, parseIntSafe } from '@/common/records';
import type { ActivityTopicRecord } from '@/records/activity';
import { createEpic } from '@/store/createEpic';
import type { Dependencies } from '@/store/epic';
import { pageAfter } from '@/store/listState';
import { on } from '@/store/requests';

import {
  activityAllTopicsRequestFailure,
  activityAllTopicsRequestLoading,
  activityAllTopicsRequestSuccess,
  activityTopicsRequestFailure,
  activityTopicsRequestLoading,
  activityTopicsRequestSuccess,
} from '../actions';
import { getAllTopicsListState, getTopicsListState, type TopicList } from './activityTopics';

/**
 * Sent with the query and also used to recognize the last page of the composer's list, so both
 * uses must stay equal.
 */
const perPage = 20;

interface TopicRequest {
  refresh?: boolean;
  params?: { orderby?: string; order?: string }; // customers' code may ask for another order
}

/**
 * The page number travels with the response, because the success builders don't see the state from
 * which it was worked out.
 */
type TopicPage = ApiResponse<ActivityTopicRecord[]> & { page: number };

function loadPage(
  api: ReturnType<Dependencies['getApi']>,
  { refresh, params }: TopicRequest,
  { lastLoadedPage }: TopicList,
) {
  // A refresh starts over at page 1, whatever was loaded before.
  const page = refresh ? 1 : pageAfter({ lastLoadedPage });
  // Each default stands by itself: params with only an order of DESC still sort by menu_order.
  const { orderby = 'menu_order', order = 'ASC' } = params ?? {};
  const query = { per_page: perPage, page, orderby, order, item_type: 'activity' };
  return api.fetchActivityTopics(query).then(response => ({ ...response, page }));
}

export const fetchActivityTopics = createEpic<TopicRequest, TopicPage>({
  trigger: on('ACTIVITY_TOPICS_REQUEST'),
  loadingActionBuilder: ({ refresh }) => activityTopicsRequestLoading(refresh),
  requestPromiseBuilder: (action, state, api) => loadPage(api, action, getTopicsListState(state)),
  // A page with fewer than 20 topics is the last. With exactly 40 topics, page 2 is full and
  // doesn't count as the last; the empty page 3 does.
  successActionBuilder: ({ refresh }, { data, headers, page }) =>
    activityTopicsRequestSuccess(data, page, data.length < perPage, refresh, getCountFromHeaders(headers)),
  errorActionBuilder: (error, _state, { refresh }) =>
    errorToAction(error, message => activityTopicsRequestFailure(refresh, message)),
  newestOf: () => 'topics',
});

export const fetchActivityAllTopics = createEpic<TopicRequest, TopicPage>({
  trigger: on('ACTIVITY_ALL_TOPICS_REQUEST'),
  loadingActionBuilder: ({ refresh }) => activityAllTopicsRequestLoading(refresh),
  requestPromiseBuilder: (action, state, api) => loadPage(api, action, getAllTopicsListState(state)),
  successActionBuilder({ refresh }, { data, headers, page }) {
    // Here the server's number of pages decides: of 3 pages, page 2 leaves more to load and page 3
    // ends the list, even when it is full.
    const pages = parseIntSafe((headers as Record<string, unknown>)['x-wp-totalpages'], 1);
    const count = getCountFromHeaders(headers);
    return activityAllTopicsRequestSuccess(data, page, page >= pages, refresh, count);
  },
  // The failure carries refresh along, as the loading and success actions do.
  errorActionBuilder: (error, _state, { refresh }) =>
    errorToAction(error, message => activityAllTopicsRequestFailure(refresh, message)),
  newestOf: () => 'topics',
});
