/*
 * Keeps the state of downloads in two levels: a plain object by post id, and in it an immutable
 * Map by numeric media id. The reducer returns the same state for foreign actions; for its own
 * four it builds a whole new Download from the action, so nothing of the previous record is
 * carried over. The selector reads the same two levels with the same key conversion.
 */
import { Map } from 'immutable';

import type { Id } from '@/common/records';
import { type AnyAction, isAction } from '@/store/actions';
import type { RootState } from '@/store/state';

interface Download {
  loading: boolean;
  completed: boolean;
  progress: number; // percent
  error: unknown;
}

/** Files that the member saves, by the post and then the photo or video. */
type MediaDownloadState = Readonly<Record<string, Map<number, Download>>>;

declare module '@/store/state' {
  interface RootState {
    mediaDownload: MediaDownloadState;
  }
}
const running: Download = { loading: true, completed: false, progress: 0, error: null };

const isDownload = (action: AnyAction) =>
  isAction(
    action,
    'ACTIVITY_MEDIA_DOWNLOAD_REQUESTED',
    'ACTIVITY_MEDIA_DOWNLOAD_LOADING',
    'ACTIVITY_MEDIA_DOWNLOAD_SUCCESS',
    'ACTIVITY_MEDIA_DOWNLOAD_FAIL',
  );

function downloadAfter(action: AnyAction): Download {
  // The spread of running sets error back to null, so progress after a failed attempt wipes the
  // old failure.
  if (isAction(action, 'ACTIVITY_MEDIA_DOWNLOAD_LOADING')) return { ...running, progress: action.progress };
  if (isAction(action, 'ACTIVITY_MEDIA_DOWNLOAD_SUCCESS'))
    return { ...running, loading: false, completed: true, progress: 100 };
  if (isAction(action, 'ACTIVITY_MEDIA_DOWNLOAD_FAIL'))
    return { ...running, loading: false, error: action.error };
  return running;
}

const nothing: MediaDownloadState = {};

export const mediaDownload = (state: MediaDownloadState = nothing, action: AnyAction) => {
  if (!isDownload(action)) return state;
  const { activityId, mediaId } = action;
  // Number() makes "12" and 12 meet in one entry; the getter below has to convert in the same way.
  return {
    ...state,
    [activityId]: (state[activityId] ?? Map<number, Download>()).set(Number(mediaId), downloadAfter(action)),
  };
};

/**
 * Gives null when the post has no downloads at all, and undefined when it has some but not this
 * file.
 */
export const getMediaDownloadState =
  ({ mediaDownload: downloads }: RootState) =>
  (activityId: Id, mediaId: Id): Download | null | undefined => {
    const ofActivity = downloads[activityId];
    return ofActivity ? ofActivity.get(Number(mediaId)) : null;
  };
