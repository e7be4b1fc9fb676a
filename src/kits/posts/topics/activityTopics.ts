/*
 * Holds two lists of the site's topics in one slice of the store and derives the options of forms
 * and filters from them. Each list answers to its own loading, success and failure actions, so
 * loading one leaves the other alone, while both go through the same three helpers. The selectors
 * accept a state without the slice and then give the initial list. Lists read back from storage
 * pass through activityTopicsTransform before they are used.
 */
import { List } from 'immutable';
import { createSelector } from 'reselect';

import { titleTrim } from '@/common/text';
import type { ActivityTopicRecord } from '@/records/activity';
import { type AnyAction, isAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import {
  initialListState,
  type ListState,
  updateListStateFailure,
  updateListStateLoading,
  updateListStateSuccess,
} from '@/store/listState';
import type { RootState } from '@/store/state';

export interface TopicList extends ListState<ActivityTopicRecord> {
  count: number;
}

/** The site's topics twice: as the composer last asked for them, and as the feed's filter did. */
export interface ActivityTopicsState {
  topics: TopicList;
  allTopics: TopicList;
}

/**
 * Adds the slice to the type of the whole state; at runtime this does nothing.
 */
declare module '@/store/state' {
  interface RootState {
    activityTopics: ActivityTopicsState;
  }
}

/**
 * One shared object, also the fallback of the selectors: they return the same reference each time,
 * so memoized selectors don't recompute.
 */
const initialTopics: TopicList = { ...initialListState, count: 0 };

interface Page {
  data: readonly ActivityTopicRecord[];
  page: number;
  isLastPage: boolean;
  refresh?: boolean;
}

/**
 * The page number is stored as lastLoadedPage, from which the next request works out its page.
 */
const withPage = (list: TopicList, { page, ...action }: Page, count: number): TopicList => ({
  ...updateListStateSuccess({ ...action, lastLoadedPage: page })(list),
  count,
});
/**
 * The count is carried over by hand, so it stays readable while another page loads.
 */
const withLoading = (list: TopicList, action: { refresh?: boolean }): TopicList => ({
  ...updateListStateLoading(action)(list),
  count: list.count,
});
const withFailure = (list: TopicList, action: { error: string }): TopicList => ({
  ...updateListStateFailure(action)(list),
  count: list.count,
});

export const activityTopics = combineSlices<ActivityTopicsState>({
  topics(list = initialTopics, action: AnyAction) {
    if (isAction(action, 'ACTIVITY_TOPICS_REQUEST_LOADING')) return withLoading(list, action);
    if (isAction(action, 'ACTIVITY_TOPICS_REQUEST_SUCCESS'))
      return withPage(list, action, action.data.length);
    return isAction(action, 'ACTIVITY_TOPICS_REQUEST_FAILURE') ? withFailure(list, action) : list;
  },
  allTopics(list = initialTopics, action: AnyAction) {
    if (isAction(action, 'ACTIVITY_ALL_TOPICS_REQUEST_LOADING')) return withLoading(list, action);
    if (isAction(action, 'ACTIVITY_ALL_TOPICS_REQUEST_SUCCESS'))
      return withPage(list, action, action.count ?? 0);
    return isAction(action, 'ACTIVITY_ALL_TOPICS_REQUEST_FAILURE') ? withFailure(list, action) : list;
  },
});

/**
 * The shape after storage: either list may be absent, and data is only known to be iterable.
 */
type Stored = Partial<Record<keyof ActivityTopicsState, TopicList & { data: Iterable<ActivityTopicRecord> }>>;

/**
 * Rebuilds the Immutable list, since readers call its methods, such as toArray. A list that wasn't
 * stored starts as the initial one.
 */
const revived = (list: Stored['topics']): TopicList =>
  list ? { ...list, data: List(list.data) } : initialTopics;

export const activityTopicsTransform = {
  // Nothing is converted on the way out; the work is done in afterRead.
  beforeWrite: (state: ActivityTopicsState) => state,
  afterRead: ({ topics, allTopics }: Stored): ActivityTopicsState => ({
    topics: revived(topics),
    allTopics: revived(allTopics),
  }),
};

type Slices = Partial<Pick<RootState, 'activityTopics'>>;

export const getTopicsListState = (state: Slices): TopicList => state.activityTopics?.topics ?? initialTopics;
export const getAllTopicsListState = (state: Slices): TopicList =>
  state.activityTopics?.allTopics ?? initialTopics;

/**
 * Gives a plain array in the order of the list. getActivityTopics puts its empty choice in front
 * of these options.
 */
export const getTopicsSubFilters = createSelector([getTopicsListState], ({ data }) =>
  data
    .map(topic => ({ value: topic.topic_id, label: topic.name, isGlobal: topic.is_global_activity }))
    .toArray(),
);

/** For a customer’s own form with a field for the topic. */
export const getActivityTopics = createSelector([getTopicsSubFilters], options => [
  { value: '', label: 'Select Topic', isGlobal: false },
  ...options,
]);

/** Options of the feed's filter by topic. */
export const getActivityAllTopics = createSelector([getAllTopicsListState], ({ data }) =>
  List.isList(data)
    ? {
        topic_id: [
          { value: '', translatedLabel: 'activities:all_topics', leftIcon: 'grid-large' },
          ...data.map(topic => ({ value: topic.topic_id, label: titleTrim(topic.name) })),
        ],
      }
    : {},
);
