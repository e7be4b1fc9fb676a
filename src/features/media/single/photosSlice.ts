/*
 * Keeps what the store knows about photos beyond their records: the tree of albums, which posts
 * are being fetched, how changes and deletions are going, and which photos are gone. Each part is
 * a small reducer that sees every action passed on to it and returns its old state for those that
 * don't concern it. The parts don't read each other, so one action can move several of them: a
 * successful deletion ends the loading and also adds to the ids that are gone.
 */
import { Set } from 'immutable';

import { ownerOfTree } from '@/kits/files/folderTree';
import type { AlbumRecord, MediaRecord } from '@/records/media';
import { type AnyAction, isAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import { withResetStateWithSettings } from '@/store/reducerHelpers';
import { createSimpleLoadingReducer, type SimpleLoadingState } from '@/store/simpleLoadingReducer';

interface AlbumTree {
  tree: readonly AlbumRecord[] | null;
  owner?: string;
  loading: boolean;
  loaded: boolean;
  errorMessage: string | false;
}

/** Photos whose post is on its way, or couldn't be had. */
interface PhotoActivity {
  fetchActivityInProgress: Set<number>;
  fetchActivityError: Set<number>;
}

interface PhotoUpdate extends SimpleLoadingState<MediaRecord> {
  /**
   * How many changes are still unanswered; missing until the first one begins.
   */
  underWay?: number;
}

interface PhotosState {
  albumTree: AlbumTree;
  photoActivity: PhotoActivity;
  updatePhoto: PhotoUpdate;
  deletePhotos: SimpleLoadingState;
  gone: Set<string>; // ids: who has the viewer open still holds their records
}

declare module '@/store/state' {
  interface RootState {
    photos: PhotosState;
  }
}

const noTree: AlbumTree = { tree: null, loading: false, loaded: false, errorMessage: false };

function albumTree(state: AlbumTree = noTree, action: AnyAction): AlbumTree {
  if (isAction(action, 'ALBUMS_TREE_REQUEST')) {
    const owner = ownerOfTree(action.params);
    // Refreshing the tree of the same owner keeps the old one in sight, while another owner's is
    // dropped at once so that it isn't shown under the wrong name. Spreading `noTree` also clears
    // `loaded` and the last error.
    return { ...noTree, tree: state.owner === owner ? state.tree : null, owner, loading: true };
  }
  if (isAction(action, 'ALBUMS_TREE_SUCCESS'))
    return { ...state, tree: action.response, loading: false, loaded: true };
  // The tree stays, so a failed refresh still leaves the earlier albums to look at.
  if (isAction(action, 'ALBUMS_TREE_FAIL'))
    return { ...state, loading: false, errorMessage: action.errorMessage };
  return state;
}

const noActivity: PhotoActivity = { fetchActivityInProgress: Set(), fetchActivityError: Set() };

function photoActivity(state: PhotoActivity = noActivity, action: AnyAction): PhotoActivity {
  const { fetchActivityInProgress: running, fetchActivityError: failed } = state;
  // An earlier error of this photo stays until a success removes it, so during a new attempt its
  // id is in both sets.
  if (isAction(action, 'PHOTO_ACTIVITY_FETCH_LOADING'))
    return { ...state, fetchActivityInProgress: running.add(action.photoId) };
  if (isAction(action, 'PHOTO_ACTIVITY_FETCH_SUCCESS'))
    return {
      fetchActivityInProgress: running.delete(action.photoId),
      fetchActivityError: failed.delete(action.photoId),
    };
  if (isAction(action, 'PHOTO_ACTIVITY_FETCH_FAILURE'))
    return {
      fetchActivityInProgress: running.delete(action.photoId),
      fetchActivityError: failed.add(action.photoId),
    };
  return state;
}

/**
 * Ids are turned into strings because records may carry them as numbers, and a set holds 5 and '5'
 * apart. Nothing here takes an id out again.
 */
const gone = (ids: Set<string> = Set(), action: AnyAction): Set<string> =>
  isAction(action, 'PHOTOS_DELETE_SUCCESS') ? ids.union(action.photoIds.map(String)) : ids;

const followUpdate = createSimpleLoadingReducer<MediaRecord>(
  'MEDIA_UPDATE_LOADING',
  'MEDIA_UPDATE_SUCCESS',
  'MEDIA_UPDATE_FAILURE',
);

/** Several changes may be on their way at once: who waits for one waits for all. */
function updatePhoto(state: PhotoUpdate | undefined, action: AnyAction): PhotoUpdate {
  const next = followUpdate(state, action);
  // An unchanged reference is the sign that the action wasn't one of the three. Were
  // `followUpdate` to return a copy for other actions, each of them would be counted below as a
  // finished change.
  if (next === state) return state;
  const before = state?.underWay ?? 0;
  if (isAction(action, 'MEDIA_UPDATE_LOADING')) return { ...next, underWay: before + 1 };
  // With two changes on their way the count is 2. The first answer makes it 1 and `loading` stays
  // true; the second makes it 0 and ends the loading. An answer that nobody counted can't take it
  // below 0.
  const underWay = Math.max(before - 1, 0);
  const success = isAction(action, 'MEDIA_UPDATE_FAILURE') ? false : next.success;
  return { ...next, success, underWay, loading: underWay > 0 };
}

export const photos = withResetStateWithSettings(
  combineSlices<PhotosState>({
    albumTree,
    photoActivity,
    updatePhoto,
    deletePhotos: createSimpleLoadingReducer(
      'PHOTOS_DELETE_LOADING',
      'PHOTOS_DELETE_SUCCESS',
      'PHOTOS_DELETE_FAILURE',
    ),
    gone,
  }),
);
