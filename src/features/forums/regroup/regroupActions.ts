/*
 * Builds the actions for merging discussions, for splitting off or moving a reply, and for listing
 * the discussions that may serve as a destination. An operation goes from a request with its
 * arguments to an in-progress action and then to success or failure. The epics answer the requests
 * with the later actions, and the reducers keep what came of them. The reducers put their type
 * strings together from TOPIC_ and the operation's name, so the strings here must keep to that
 * pattern.
 */
import type { Id } from '@/common/records';
import type { TopicRecord } from '@/records/forums';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './regroupActions';

/** A discussion that can take in others, as the screen that chooses one wants it. */
export interface Destination {
  ID: Id;
  post_title: string;
}

interface Kept {
  subscribersValue: boolean;
  favoritesValue: boolean;
  tagsValue: boolean;
}

export interface MergeTopicArgs extends Kept {
  topicId: Id; // the one that goes
  destinationTopicId: Id;
}

export interface MoveReplyArgs {
  /**
   * When it is absent, doMoveEpic puts 0 in its place.
   */
  topicId?: Id; // where the reply stands
  sourceReplyId: Id;
  destinationTopicId: Id; // 0: a new one
  /**
   * findNew reads it only when destinationTopicId is 0, and trims it before it compares titles.
   */
  destinationTopicTitle: string;
}

export interface SplitReplyArgs extends MoveReplyArgs, Kept {
  topicId: Id;
  splitOption: 'reply'; // from this reply on
}

/**
 * Merges the payloads of these creators into the store's map, so that the epics get a typed
 * payload from a type string. The module imports itself for types only, which leaves no circular
 * import at run time.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const dropdownTopicsRequested = (topicId: Id) => make('DROPDOWN_TOPICS_REQUESTED', { topicId });
export const dropdownTopicsLoading = () => make('DROPDOWN_TOPICS_IN_PROGRESS', {});
export const dropdownTopicsSuccess = (topics: readonly Destination[]) =>
  make('DROPDOWN_TOPICS_SUCCESS', { topics });
/**
 * In the state null means no error, so a failure without a code of its own still needs a text.
 */
export const dropdownTopicsError = (errorCode = 'default') => make('DROPDOWN_TOPICS_FAILURE', { errorCode });

export const mergeTopic = (args: MergeTopicArgs) => make('TOPIC_MERGE_REQUESTED', { args });
export const mergeTopicLoading = () => make('TOPIC_MERGE_IN_PROGRESS', {});
/**
 * topicId is the discussion that went, destinationTopic the record read after the merge.
 */
export const mergeTopicSuccess = (topicId: Id, destinationTopic: TopicRecord) =>
  make('TOPIC_MERGE_SUCCESS', { topicId, destinationTopic });
export const mergeTopicFailure = (errorCode = 'default') => make('TOPIC_MERGE_FAILURE', { errorCode });
export const mergeStart = () => make('TOPIC_MERGE_START', {});
/**
 * Also makes loadRelatedTopicsForTopic clear its list.
 */
export const mergeExit = () => make('TOPIC_MERGE_EXIT', {});

export const splitReply = (args: SplitReplyArgs) => make('TOPIC_SPLIT_REQUESTED', { args });
export const splitReplyLoading = () => make('TOPIC_SPLIT_IN_PROGRESS', {});
export const splitReplySuccess = (sourceReplyId: Id, destinationTopic: TopicRecord) =>
  make('TOPIC_SPLIT_SUCCESS', { sourceReplyId, destinationTopic });
export const splitReplyFailure = (errorCode = 'default') => make('TOPIC_SPLIT_FAILURE', { errorCode });
export const splitStart = () => make('TOPIC_SPLIT_START', {});
export const splitExit = () => make('TOPIC_SPLIT_EXIT', {});

export const moveReply = (args: MoveReplyArgs) => make('TOPIC_MOVE_REQUESTED', { args });
export const moveReplyLoading = () => make('TOPIC_MOVE_IN_PROGRESS', {});
export const moveReplySuccess = (sourceReplyId: Id, destinationTopic: TopicRecord) =>
  make('TOPIC_MOVE_SUCCESS', { sourceReplyId, destinationTopic });
export const moveReplyFailure = (errorCode = 'default') => make('TOPIC_MOVE_FAILURE', { errorCode });
/**
 * A move has no start action here, so a former moveResult is still in the state when a screen
 * opens.
 */
export const moveExit = () => make('TOPIC_MOVE_EXIT', {});
