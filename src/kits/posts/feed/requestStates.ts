import { Set } from 'immutable';

import { type Id, isSameId } from '@/common/records';
import type { ActivityDeletedRecord, ActivityRecord } from '@/records/activity';
import { type AnyAction, isAction } from '@/store/actions';
import {
  createSimpleLoadingReducer,
  initialSimpleLoadingState,
  type SimpleLoadingState,
} from '@/store/simpleLoadingReducer';

export interface FavoriteState {
  loading: Set<Id>; // posts whose like or reaction is under way
  success: boolean;
  error: string | null;
}

const initialFavorite: FavoriteState = { loading: Set(), success: false, error: null };

export function favorite(state: FavoriteState = initialFavorite, action: AnyAction): FavoriteState {
  if (isAction(action, 'ACTIVITY_FAVORITE_LOADING'))
    return { loading: state.loading.add(action.id), success: false, error: null };
  if (isAction(action, 'ACTIVITY_FAVORITE_SUCCESS'))
    return { ...state, loading: state.loading.delete(action.id), success: true };
  if (isAction(action, 'ACTIVITY_FAVORITE_FAIL'))
    return { ...state, loading: state.loading.delete(action.id), error: action.error };
  return state;
}

export interface DeleteState {
  loading: Set<Id>;
  error: string | null;
  lastDeleted: ActivityDeletedRecord['previous'] | null;
}

const initialDelete: DeleteState = { loading: Set(), error: null, lastDeleted: null };

export function deleteState(state: DeleteState = initialDelete, action: AnyAction): DeleteState {
  if (isAction(action, 'ACTIVITY_DELETE_LOADING'))
    return { loading: state.loading.add(action.id), error: null, lastDeleted: null };
  if (isAction(action, 'ACTIVITY_DELETE_SUCCESS'))
    return { ...state, loading: state.loading.delete(action.id), lastDeleted: action.response.previous };
  if (isAction(action, 'ACTIVITY_DELETE_FAIL'))
    return { loading: state.loading.delete(action.id), error: action.error, lastDeleted: null };
  return state;
}

type PinnedPosts = Readonly<Record<string, ActivityRecord | undefined>>;

export interface PinState extends SimpleLoadingState<string> {
  pinnedPosts: PinnedPosts; // by filter; all groups share one
}

export const initialPinState: PinState = { ...initialSimpleLoadingState, pinnedPosts: {} };

const pinRequest = createSimpleLoadingReducer<string>(
  'ACTIVITY_PIN_LOADING',
  'ACTIVITY_PIN_SUCCESS',
  'ACTIVITY_PIN_FAIL',
);

function pinnedPosts(posts: PinnedPosts, action: AnyAction): PinnedPosts {
  // The first page of a feed tells which post is pinned.
  if (isAction(action, 'ACTIVITIES_FETCH_SUCCESS', 'GROUP_ACTIVITIES_FETCH_SUCCESS'))
    return action.page === 1 || action.refresh ? { ...posts, [action.filter]: action.pinnedPost } : posts;
  if (isAction(action, 'ACTIVITY_PIN_SUCCESS')) {
    const { [action.filter]: _, ...others } = posts;
    return action.action === 'unpin' ? others : { ...posts, [action.filter]: action.pinnedPost };
  }
  if (isAction(action, 'ACTIVITY_DELETE_SUCCESS') && action.response.deleted === true) {
    const rest = Object.entries(posts).filter(([, post]) => !isSameId(post?.id, action.id));
    return Object.fromEntries(rest);
  }
  return posts;
}

export function pin(state: PinState = initialPinState, action: AnyAction): PinState {
  const posts = pinnedPosts(state.pinnedPosts, action);
  const request = pinRequest(state, action);
  return request === state && posts === state.pinnedPosts ? state : { ...request, pinnedPosts: posts };
}

/** Success is true or false here, never what was done. */
const createStatusReducer = <T>(loading: string, success: string, failure: string) => {
  const reduce = createSimpleLoadingReducer<T>(loading, success, failure);
  const initial: SimpleLoadingState<T> = { ...initialSimpleLoadingState, success: false };
  return (state = initial, action: AnyAction): SimpleLoadingState<T> => {
    const next = reduce(state, action);
    return next === state ? state : { ...next, success: Boolean(next.success) };
  };
};

export const notificationStatus = createStatusReducer<string>(
  'ACTIVITY_NOTIFICATION_STATUS_LOADING',
  'ACTIVITY_NOTIFICATION_STATUS_SUCCESS',
  'ACTIVITY_NOTIFICATION_STATUS_FAIL',
);
export const commentStatus = createStatusReducer<string>(
  'ACTIVITY_COMMENT_CLOSE_LOADING',
  'ACTIVITY_COMMENT_CLOSE_SUCCESS',
  'ACTIVITY_COMMENT_CLOSE_FAIL',
);
export const createPost = createSimpleLoadingReducer<ActivityRecord>(
  'ACTIVITY_NEW_LOADING',
  'ACTIVITY_NEW_SUCCESS',
  'ACTIVITY_NEW_FAIL',
);

export interface LatestState<T> extends SimpleLoadingState<T> {
  latest?: string; // id of what was changed or answered last
}

const itemOf = (action: AnyAction) => {
  const { id, activity } = action as { id?: Id; activity?: { id: Id } };
  return String(activity?.id ?? id);
};

/** Several run side by side. A screen waits for the latest; of the others only a refusal is told. */
const createLatestReducer = <T>(loading: string, success: string, failure: string) => {
  const reduce = createSimpleLoadingReducer<T>(loading, success, failure);
  return (state: LatestState<T> = initialSimpleLoadingState, action: AnyAction): LatestState<T> => {
    if (action.type === loading) return { ...reduce(state, action), latest: itemOf(action) };
    const isOther = [success, failure].includes(action.type) && itemOf(action) !== state.latest;
    if (!isOther) return reduce(state, action);
    return action.type === failure ? { ...state, error: action.error } : state;
  };
};

export const editPost = createLatestReducer<ActivityRecord>(
  'ACTIVITY_UPDATE_LOADING',
  'ACTIVITY_UPDATE_SUCCESS',
  'ACTIVITY_UPDATE_FAILURE',
);
export const reply = createLatestReducer<undefined>(
  'ACTIVITY_REPLY_LOADING',
  'ACTIVITY_REPLY_SUCCESS',
  'ACTIVITY_REPLY_FAIL',
);

const listChanges: Readonly<Record<string, boolean>> = {
  ACTIVITY_NEW_LOADING: true,
  NEW_REPLY_IN_PROGRESS: true,
  ACTIVITY_NEW_SUCCESS: false,
  NEW_REPLY_SUCCESS: false,
  NEW_REPLY_FAILURE: false,
  NEW_REPLY_LOADING_STOPPED: false,
  ACTIVITY_NEW_FAIL: false,
};

/** While a post or a forum reply is being sent, no second one starts. */
export const changingList = (state = false, { type }: AnyAction): boolean => listChanges[type] ?? state;
