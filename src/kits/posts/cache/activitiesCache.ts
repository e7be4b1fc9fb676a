import { Map, Set } from 'immutable';

import { type AnyAction, isAction } from '@/store/actions';
import { changedBy, type Changes } from '@/store/changes';
import { withResetStateWithSettings } from '@/store/reducerHelpers';

import type { CachedActivity } from '../records';
import { type ById, changeCached, pin, react, setFields, shownByEdit } from './changes';
import { addCommentPage, removeActivity, storeList, storePost, storeThread } from './comments';
import { changesByOthers } from './otherFeatures';

/** Every post and comment that the app knows, by its id as text. Lists and screens hold ids only. */
export interface ActivitiesCacheState {
  byId: ById;
  /** While an edit runs: the fields it has changed, as they were. Never stored. */
  beforeEdit?: Map<string, Partial<CachedActivity>>;
  /** While a like or reaction is on its way: what the post said of them before. Never stored. */
  beforeReaction?: Map<string, Partial<CachedActivity>>;
  /** Posts and comments whose last page of comments couldn't be had. Never stored. */
  failed?: Set<string>;
  /** Posts that the site has no more. Never stored. */
  gone?: Set<string>;
}

declare module '@/store/state' {
  interface RootState {
    activitiesCache: ActivitiesCacheState;
  }
}

const changes: Changes<ById> = {
  ...changesByOthers,
  ACTIVITIES_FETCH_SUCCESS: storeList,
  PROFILE_ACTIVITIES_FETCH_SUCCESS: storeList,
  GROUP_ACTIVITIES_FETCH_SUCCESS: storeList,
  SCHEDULE_ACTIVITIES_FETCH_SUCCESS: storeList,
  ACTIVITY_FETCH_SUCCESS: storePost,
  ACTIVITY_FETCH_FAILURE: (byId, { activity, isGone }) => (isGone ? byId.delete(String(activity.id)) : byId),
  ACTIVITY_NEW_SUCCESS: storeList,
  ACTIVITY_PIN_SUCCESS: (byId, { id, filter }) => pin(byId, id, filter),
  ACTIVITY_NOTIFICATION_STATUS_SUCCESS: (byId, { id }) =>
    changeCached(byId, id, ({ is_receive_notification: isOn }) => ({
      is_receive_notification: isOn === false, // a post that doesn't tell isn't muted
    })),
  ACTIVITY_COMMENT_CLOSE_SUCCESS: (byId, { id, data }) =>
    changeCached(byId, id, ({ is_comment_closed: wasClosed }) => ({
      is_comment_closed: !wasClosed,
      comment_closed_notice: wasClosed ? null : data,
    })),
  ACTIVITY_COMMENT_LOADING: (byId, { activity }) => setFields(byId, activity.id, { commentsLoading: true }),
  ACTIVITY_COMMENT_FAILURE: (byId, { activity }) =>
    setFields(byId, activity.id, { commentsLoading: false, areCommentsOld: false }),
  ACTIVITY_COMMENT_RESET: (byId, { activity }) => setFields(byId, activity.id, { comments: [] }),
  ACTIVITY_COMMENT_SUCCESS: addCommentPage,
  ACTIVITY_REPLY_SUCCESS: storeThread,
  ACTIVITY_DELETE_SUCCESS: (byId, { id, response }) => removeActivity(byId, id, response),
};

const initialState: ActivitiesCacheState = { byId: Map() };

/** An edit is seen at once. When the site refuses it, its fields go back; what else has changed since stays. */
function edited(state: ActivitiesCacheState, action: AnyAction): ActivitiesCacheState | undefined {
  const { byId, beforeEdit = Map<string, Partial<CachedActivity>>() } = state;
  if (isAction(action, 'ACTIVITY_UPDATE_LOADING')) {
    const key = String(action.activity.id);
    const record = byId.get(key);
    if (!record) return state;
    const fields = shownByEdit(action.updates);
    const before = Object.fromEntries(
      Object.keys(fields).map(name => [name, record[name as keyof CachedActivity]]),
    );
    return {
      ...state,
      byId: setFields(byId, key, fields),
      beforeEdit: beforeEdit.set(key, { ...before, ...beforeEdit.get(key) }),
    };
  }
  if (isAction(action, 'ACTIVITY_UPDATE_SUCCESS')) {
    const { activity } = action;
    return {
      ...state,
      byId: setFields(byId, activity.id, activity),
      beforeEdit: beforeEdit.delete(String(activity.id)),
    };
  }
  if (isAction(action, 'ACTIVITY_UPDATE_FAILURE')) {
    const key = String(action.activity.id);
    const before = beforeEdit.get(key);
    if (!before) return state;
    return { ...state, byId: changeCached(byId, key, () => before), beforeEdit: beforeEdit.delete(key) };
  }
  return undefined;
}

/** A like or reaction is seen at once, too, and taken back when the site refuses it. */
function reacted(state: ActivitiesCacheState, action: AnyAction): ActivitiesCacheState | undefined {
  const { byId, beforeReaction = Map<string, Partial<CachedActivity>>() } = state;
  if (isAction(action, 'ACTIVITY_FAVORITE_LOADING')) {
    const key = String(action.id);
    const record = byId.get(key);
    if (!record) return state;
    const { favorite_count, favorited, reacted_counts, reacted_id } = record;
    return {
      ...state,
      byId: setFields(byId, key, react(record, action.action, action.reaction)),
      beforeReaction: beforeReaction.set(key, { favorite_count, favorited, reacted_counts, reacted_id }),
    };
  }
  if (isAction(action, 'ACTIVITY_FAVORITE_SUCCESS')) {
    const { favorite_count, reacted_names, reacted_counts, reacted_id } = action.response;
    return {
      ...state,
      byId: setFields(byId, action.id, { favorite_count, reacted_names, reacted_counts, reacted_id }),
      beforeReaction: beforeReaction.delete(String(action.id)),
    };
  }
  if (isAction(action, 'ACTIVITY_FAVORITE_FAIL')) {
    const key = String(action.id);
    const before = beforeReaction.get(key) ?? {};
    return {
      ...state,
      byId: changeCached(byId, key, () => before),
      beforeReaction: beforeReaction.delete(key),
    };
  }
  return undefined;
}

function failedAfter(failed: Set<string> | undefined, action: AnyAction) {
  if (isAction(action, 'ACTIVITY_COMMENT_FAILURE')) return (failed ?? Set()).add(String(action.activity.id));
  return isAction(action, 'ACTIVITY_COMMENT_LOADING') ? failed?.delete(String(action.activity.id)) : failed;
}

function goneAfter(gone: Set<string> | undefined, action: AnyAction) {
  if (isAction(action, 'ACTIVITY_FETCH_FAILURE') && action.isGone)
    return (gone ?? Set()).add(String(action.activity.id));
  return isAction(action, 'ACTIVITY_FETCH_LOADING') ? gone?.delete(String(action.activity.id)) : gone;
}

function reduce(state: ActivitiesCacheState = initialState, action: AnyAction): ActivitiesCacheState {
  const changed = edited(state, action) ?? reacted(state, action);
  if (changed) return changed;
  const byId = changedBy(changes, state.byId, action);
  const failed = failedAfter(state.failed, action);
  const gone = goneAfter(state.gone, action);
  const isSame = byId === state.byId && failed === state.failed && gone === state.gone;
  return isSame ? state : { ...state, byId, failed, gone };
}

export const activitiesCache = withResetStateWithSettings(reduce);
