/*
 * Keeps each opened lesson by id, next to the list of its topics. An action passes through three
 * reducers in turn, for loading, completion and topics, each taking the state the one before
 * returned. Answers about a single topic are handled here as well, so that the copies in the lists
 * follow what happens to the open topic. Lessons, lists and watched ids are written to storage,
 * while loading marks and errors last for one run.
 */
import { Map, Set } from 'immutable';

import { type Id, isSameId } from '@/common/records';
import type { LearnTopicRecord, LessonRecord } from '@/records/learndash';
import { type AnyAction, isAction } from '@/store/actions';

/** Lessons that were opened, with their topics. Ids are texts. */
interface SingleLessonState {
  /**
   * Keys are made with `String(id)`; a number as key would miss the entry.
   */
  cache: Map<string, LessonRecord>;
  topicsCache: Map<string, readonly LearnTopicRecord[]>; // by lesson
  videoWatched: Set<string>; // to the end
  loading: Set<string>;
  loaded: Set<string>;
  errorCode: string | null;
  completing: Id | null;
  completeErrorCode: string | null;
}

declare module '@/store/state' {
  interface RootState {
    singleLesson?: SingleLessonState;
  }
}

const initialState: SingleLessonState = {
  cache: Map(),
  topicsCache: Map(),
  videoWatched: Set(),
  loading: Set(),
  loaded: Set(),
  errorCode: null,
  completing: null,
  completeErrorCode: null,
};

/** A shorter answer doesn't take away what came with an earlier one. */
export const updateLearnTopic = (stored: LearnTopicRecord, topic: LearnTopicRecord): LearnTopicRecord =>
  topic._embedded ? topic : { ...topic, ...(stored._embedded && { _embedded: stored._embedded }) };

function reduceLoading(state: SingleLessonState, action: AnyAction): SingleLessonState {
  // `loaded` isn't written, so after a restart a kept lesson takes in the listed one again: fields
  // the list has win, the others stay.
  if (isAction(action, 'SINGLE_LESSON_LOAD_REQUEST')) {
    const id = String(action.lesson.id);
    // What a list tells of a lesson shows until the lesson itself has come; what was kept from before stays with it.
    const cache = state.loaded.has(id)
      ? state.cache
      : state.cache.update(id, kept => ({ ...kept, ...(action.lesson as LessonRecord) }));
    return { ...state, cache, errorCode: null };
  }
  if (isAction(action, 'SINGLE_LESSON_LOAD_LOADING'))
    return { ...state, loading: state.loading.add(String(action.id)) };
  // The lesson is merged over what is cached, but its topics replace the earlier list as a whole,
  // each as a shallow copy.
  if (isAction(action, 'SINGLE_LESSON_LOAD_SUCCESS')) {
    const { lesson, topics } = action;
    const id = String(lesson.id);
    return {
      ...state,
      loading: state.loading.delete(id),
      loaded: state.loaded.add(id),
      cache: state.cache.update(id, cached => ({ ...cached, ...lesson })),
      topicsCache: state.topicsCache.set(
        id,
        topics.map(topic => ({ ...topic })),
      ),
    };
  }
  if (isAction(action, 'SINGLE_LESSON_LOAD_FAILURE'))
    return { ...state, loading: state.loading.delete(String(action.id)), errorCode: action.errorCode };
  return state;
}

function reduceCompletion(state: SingleLessonState, action: AnyAction): SingleLessonState {
  if (isAction(action, 'LESSON_COMPLETE_REQUEST')) return { ...state, completeErrorCode: null };
  if (isAction(action, 'LESSON_COMPLETE_REQUEST_LOADING')) return { ...state, completing: action.id };
  // Unlike a load this sets the lesson without merging, so fields the answer leaves out don't
  // survive.
  if (isAction(action, 'LESSON_COMPLETE_REQUEST_SUCCESS')) {
    const { lesson } = action;
    return { ...state, completing: null, cache: state.cache.set(String(lesson.id), lesson) };
  }
  if (isAction(action, 'LESSON_COMPLETE_REQUEST_FAILURE'))
    return {
      ...state,
      completing: null,
      completeErrorCode: action.errorCode,
    };
  return state;
}

function reduceTopics(state: SingleLessonState, action: AnyAction): SingleLessonState {
  if (isAction(action, 'VIDEO_WATCHED'))
    return { ...state, videoWatched: state.videoWatched.add(String(action.id)) };
  if (!isAction(action, 'SINGLE_TOPIC_COMPLETE_SUCCESS', 'SINGLE_TOPIC_LOAD_SUCCESS')) return state;
  const { topic, nextTopic } = action;
  // With topic 5 and next topic 6, a list of 4, 5, 6 keeps 4, passes 5 through `updateLearnTopic`
  // and takes 6 as it came.
  const update = (stored: LearnTopicRecord) => {
    if (isSameId(stored.id, topic.id)) return updateLearnTopic(stored, topic);
    return nextTopic && isSameId(stored.id, nextTopic.id) ? nextTopic : stored;
  };
  // The action needn't name a lesson, so all lists are gone through. Each becomes a new array,
  // while untouched topics stay the same objects.
  return { ...state, topicsCache: state.topicsCache.map(topics => topics.map(update)) };
}

/**
 * No action type is handled by two of the reducers, so their order makes no difference as long as
 * that holds.
 */
export const singleLesson = (state: SingleLessonState = initialState, action: AnyAction) =>
  [reduceLoading, reduceCompletion, reduceTopics].reduce((now, reduce) => reduce(now, action), state);

export const singleLessonTransform = {
  beforeWrite: ({ cache, topicsCache, videoWatched }: SingleLessonState) => ({
    cache,
    topicsCache,
    videoWatched,
  }),
  // Fields missing from storage come from the initial state. Nothing is converted here, so the
  // storage has to hand back real `Map` and `Set` collections.
  afterRead: (stored: Partial<SingleLessonState>): SingleLessonState => ({ ...initialState, ...stored }),
};
