/*
 * Keeps the topics of each group in the store, together with a loading flag, the last error and
 * what the last fetched page said about paging. Six maps share the group's id as their key, and
 * each reducer takes from an action only the part that concerns its own map. The changes to the
 * list come from successful requests; a refused reorder only renews the list's identity. The
 * selector at the end gathers the six entries of one group and fills in defaults where nothing has
 * arrived yet.
 */
import { List, Map } from 'immutable';

import type { Id } from '@/common/records';
import type { ActivityTopicRecord } from '@/records/activity';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import type { RootState } from '@/store/state';

type Topics = List<ActivityTopicRecord>;

/** Everything by the id of the group, as text. */
interface GroupTopicsState {
  byGroupId: Map<string, Topics>;
  loading: Map<string, boolean>;
  error: Map<string, string>;
  count: Map<string, number>;
  isLastPage: Map<string, boolean>;
  lastLoadedPage: Map<string, number>;
}

declare module '@/store/state' {
  interface RootState {
    groupTopics: GroupTopicsState;
  }
}

const noTopics: Topics = List();

type Page = ActionOf<'GROUP_FETCH_TOPICS_SUCCESS'>;

/** What the last page told. */
const ofPage =
  <V>(valueOf: (page: Page) => V) =>
  (state: Map<string, V> = Map(), action: AnyAction): Map<string, V> =>
    isAction(action, 'GROUP_FETCH_TOPICS_SUCCESS')
      ? state.set(String(action.groupId), valueOf(action))
      : state;

export const groupTopics = combineSlices<GroupTopicsState>({
  byGroupId(state = Map(), action: AnyAction) {
    // Both answers carry the whole list, so it replaces the old one instead of being merged into
    // it.
    if (isAction(action, 'GROUP_FETCH_TOPICS_SUCCESS', 'GROUP_REORDER_TOPICS_SUCCESS'))
      return state.set(String(action.groupId), List(action.data));
    // A new topic goes to the end. For a group without an entry the list starts from the empty one
    // and then holds this topic alone.
    if (isAction(action, 'GROUP_CREATE_TOPIC_SUCCESS'))
      return state.update(String(action.groupId), noTopics, topics => topics.push(action.topic));
    // What is drawn keeps the refused order until the list comes anew, though it is the same.
    if (isAction(action, 'GROUP_REORDER_TOPICS_FAILURE'))
      return state.update(String(action.groupId), noTopics, topics => List(topics.toArray()));
    // From here on only an update or a deletion is left, and both need the topic's place in the
    // list.
    if (!isAction(action, 'GROUP_UPDATE_TOPIC_SUCCESS', 'GROUP_DELETE_TOPIC_SUCCESS')) return state;
    const key = String(action.groupId);
    // The ids are compared strictly, so 5 and "5" are different topics here. A group that was
    // never loaded gives -1 as well.
    const index = state.get(key)?.findIndex(({ topic_id: id }) => id === action.topicId) ?? -1;
    // Immutable counts negative indexes from the end: without this exit, -1 would overwrite or
    // delete the last topic.
    if (index < 0) return state;
    return state.update(key, noTopics, topics =>
      isAction(action, 'GROUP_UPDATE_TOPIC_SUCCESS') ? topics.set(index, action.topic) : topics.delete(index),
    );
  },
  loading(state = Map(), action: AnyAction) {
    if (
      isAction(
        action,
        'GROUP_FETCH_TOPICS_LOADING',
        'GROUP_CREATE_TOPIC_LOADING',
        'GROUP_UPDATE_TOPIC_LOADING',
        'GROUP_DELETE_TOPIC_LOADING',
      )
    )
      return state.set(String(action.groupId), true);
    return isSuccess(action) || isFailure(action) ? state.set(String(action.groupId), false) : state;
  },
  error(state = Map(), action: AnyAction) {
    // An error stays through the next loading action and goes with the next success. Its key is
    // removed, so the selector gives null again.
    if (isSuccess(action)) return state.delete(String(action.groupId));
    return isFailure(action) ? state.set(String(action.groupId), action.error) : state;
  },
  count: ofPage(({ count }) => count),
  isLastPage: ofPage(({ isLastPage }) => isLastPage),
  lastLoadedPage: ofPage(({ lastLoadedPage }) => lastLoadedPage),
});

const isSuccess = (action: AnyAction) =>
  isAction(
    action,
    'GROUP_FETCH_TOPICS_SUCCESS',
    'GROUP_CREATE_TOPIC_SUCCESS',
    'GROUP_UPDATE_TOPIC_SUCCESS',
    'GROUP_DELETE_TOPIC_SUCCESS',
    'GROUP_REORDER_TOPICS_SUCCESS',
  );
const isFailure = (action: AnyAction): action is AnyAction & { error: string } =>
  isAction(
    action,
    'GROUP_FETCH_TOPICS_FAILURE',
    'GROUP_CREATE_TOPIC_FAILURE',
    'GROUP_UPDATE_TOPIC_FAILURE',
    'GROUP_DELETE_TOPIC_FAILURE',
    'GROUP_REORDER_TOPICS_FAILURE',
  );

type Slice = Pick<RootState, 'groupTopics'>;

/** All there is to know of a group's topics: it has 20 at most, so the first page holds them. */
export function getGroupTopicsState({ groupTopics: state }: Slice, groupId: Id) {
  // The same conversion as in the reducers, so 7 and "7" find the same entry. The object returned
  // is new on each call, though the values in it keep their identity.
  const key = String(groupId);
  return {
    topics: state.byGroupId.get(key, noTopics),
    loading: state.loading.get(key, false),
    error: state.error.get(key) ?? null,
    count: state.count.get(key, 0),
    isLastPage: state.isLastPage.get(key, false),
    lastLoadedPage: state.lastLoadedPage.get(key, 0),
  };
}
