/*
 * Remembers for each widget, by its block's id, which records it shows, whether a loader is due
 * and how its last request failed. Three reducers listen to the same loading, success and failure
 * actions and treat those of pages and of groups alike. The widget loader consults the cache
 * before it asks, so an entry with no ids still counts as loaded.
 */
import { Map } from 'immutable';

import type { Id } from '@/common/records';
import type { BlockRecord } from '@/records/pages';
import { type AnyAction, isAction } from '@/store/actions';
import { withResetStateWithSettings } from '@/store/reducerHelpers';

import { BlockTypes } from './blockTypes';

/** Which records a widget shows; the records themselves lie with the feature that they belong to. */
interface WidgetRecords {
  type: string; // of the block
  ids: readonly Id[];
}

declare module '@/store/state' {
  // By the block's id.
  interface RootState {
    blockLoadableDataCache: Map<string, WidgetRecords>;
    blockLoadableDataLoading: Map<string, { isLoading: boolean }>;
    blockLoadableDataError: Map<string, { errorCode: number | string }>;
  }
}

/**
 * Returns the action itself instead of true, so that callers get its payload with the narrowed
 * type.
 */
const isLoading = (action: AnyAction) =>
  isAction(action, 'BLOCK_CONTENT_DATA_LOADING', 'GROUP_BLOCK_CONTENT_DATA_LOADING') && action;
const isSuccess = (action: AnyAction) =>
  isAction(action, 'BLOCK_CONTENT_DATA_SUCCESS', 'GROUP_BLOCK_CONTENT_DATA_SUCCESS') && action;
const isFailure = (action: AnyAction) =>
  isAction(action, 'BLOCK_CONTENT_DATA_FAILURE', 'GROUP_BLOCK_CONTENT_DATA_FAILURE') && action;

function idsOf({ type }: BlockRecord, response: unknown): readonly Id[] {
  // Courses arrive as a list of records, other answers as an object with ids in `result`. An
  // answer without them gives an empty list.
  if (type !== BlockTypes.NORVEL_MPCOURSES) return (response as { result?: readonly Id[] }).result ?? [];
  return Array.isArray(response) ? response.map(({ id }: { id: Id }) => id) : [];
}

const goneTopics: readonly string[] = ['TOPIC_TRASH_SUCCESS', 'TOPIC_MERGE_SUCCESS', 'TOPIC_SPAM_SUCCESS'];

type Records = Map<string, WidgetRecords>;

/**
 * Entries without the topic stay the same object. `includes` compares strictly: the text '7'
 * wouldn't match 7.
 */
const withoutTopic = (state: Records, gone: Id): Records =>
  state.map(entry =>
    entry.type === BlockTypes.NORVEL_TOPICS && entry.ids.includes(gone)
      ? { ...entry, ids: entry.ids.filter(id => id !== gone) }
      : entry,
  );

export const blockLoadableDataCache = withResetStateWithSettings((state: Records = Map(), action) => {
  const success = isSuccess(action);
  if (success) {
    const { blockId, block, response } = success;
    // Replaces the earlier ids instead of adding to them.
    return state.set(blockId, { type: block.type, ids: idsOf(block, response) });
  }
  if (!goneTopics.includes(action.type)) return state;
  // The topic is named by its id or given whole. The cast proves nothing, hence the check for a
  // number below.
  const { topicId, topic } = action as { topicId?: unknown; topic?: { id?: unknown } };
  const gone = topicId ?? topic?.id;
  return typeof gone === 'number' ? withoutTopic(state, gone) : state;
});

export const blockLoadableDataLoading = withResetStateWithSettings(
  (state: Map<string, { isLoading: boolean }> = Map(), action) => {
    const loading = isLoading(action);
    // An absent flag counts as false, so an entry can say false while its request is under way.
    if (loading) return state.set(loading.blockId, { isLoading: loading.isLoaderDisplayed === true });
    const end = isSuccess(action) || isFailure(action);
    return end ? state.set(end.blockId, { isLoading: false }) : state;
  },
);

export const blockLoadableDataError = withResetStateWithSettings(
  (state: Map<string, { errorCode: number | string }> = Map(), action) => {
    const loading = isLoading(action);
    // A new try clears the old error, which is why success needs no case here.
    if (loading) return state.delete(loading.blockId);
    const failure = isFailure(action);
    return failure ? state.set(failure.blockId, { errorCode: failure.errorCode }) : state;
  },
);
