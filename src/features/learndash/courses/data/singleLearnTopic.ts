/*
 * Holds a single topic, with sets of ids that tell which topics are being fetched, which have come
 * and which had their video watched. Load and completion actions run through one reducer, which
 * copies the state for each change and returns the same object for actions it doesn't handle. The
 * transform writes just the watched ids, so after a read the topic, the loading marks and the
 * errors start empty.
 */
import { Set } from 'immutable';

import type { Id } from '@/common/records';
import type { LearnTopicRecord } from '@/records/learndash';
import { type AnyAction, isAction } from '@/store/actions';

/** The topic that was opened last. Ids are texts. */
interface SingleLearnTopicState {
  topic: LearnTopicRecord | null;
  videoWatched: Set<string>; // topics whose video was watched to the end
  loading: Set<string>;
  loaded: Set<string>;
  errorCode: string | null;
  completingErrorMessage: string | null;
  completing: Id | null;
}

declare module '@/store/state' {
  interface RootState {
    singleLearnTopic?: SingleLearnTopicState;
  }
}

const initialState: SingleLearnTopicState = {
  topic: null,
  videoWatched: Set(),
  loading: Set(),
  loaded: Set(),
  errorCode: null,
  completingErrorMessage: null,
  completing: null,
};

export function singleLearnTopic(
  state: SingleLearnTopicState = initialState,
  action: AnyAction,
): SingleLearnTopicState {
  // Ids go in as texts because an immutable Set holds 12 and '12' as two entries.
  if (isAction(action, 'TOPIC_VIDEO_WATCHED'))
    return { ...state, videoWatched: state.videoWatched.add(String(action.id)) };
  if (isAction(action, 'SINGLE_TOPIC_LOAD_LOADING'))
    return { ...state, errorCode: null, loading: state.loading.add(String(action.id)) };
  // The last answer to arrive wins: with 5 and 7 both in `loading`, 5 coming after 7 leaves 5 as
  // the topic and both ids in `loaded`.
  if (isAction(action, 'SINGLE_TOPIC_LOAD_SUCCESS')) {
    const id = String(action.topic.id);
    return {
      ...state,
      topic: action.topic,
      loading: state.loading.delete(id),
      loaded: state.loaded.add(id),
    };
  }
  // The topic held so far stays, and an id that came once stays in `loaded` after a failed reload.
  if (isAction(action, 'SINGLE_TOPIC_LOAD_FAILURE'))
    return { ...state, loading: state.loading.delete(String(action.id)), errorCode: action.errorCode };
  if (isAction(action, 'SINGLE_TOPIC_COMPLETE_REQUEST')) return { ...state, completingErrorMessage: null };
  if (isAction(action, 'SINGLE_TOPIC_COMPLETE_LOADING')) return { ...state, completing: action.id };
  if (isAction(action, 'SINGLE_TOPIC_COMPLETE_SUCCESS'))
    return { ...state, topic: action.topic, completing: null };
  if (isAction(action, 'SINGLE_TOPIC_COMPLETE_FAILURE'))
    return {
      ...state,
      completing: null,
      errorCode: action.errorCode,
      completingErrorMessage: action.message,
    };
  return state;
}

export const singleLearnTopicTransform = {
  beforeWrite: ({ videoWatched }: SingleLearnTopicState) => ({ videoWatched: videoWatched.toArray() }),
  // `Set(undefined)` is an empty set, so a stored state without the field can be read too.
  afterRead: ({ videoWatched }: { videoWatched?: readonly string[] }): SingleLearnTopicState => ({
    ...initialState,
    videoWatched: Set(videoWatched),
  }),
};
