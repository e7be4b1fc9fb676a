/*
 * Keeps the order of albums for each owner and of photos for each album as lists of ids, along
 * with the loading states of creating, editing and deleting. The album records themselves are in
 * the albums cache, so a screen joins the two. One id reducer serves both kinds of list, and the
 * shared nested list reducers keep the rest of each list's state. Owners and albums are looked up
 * by string keys, whatever type their ids have in an action.
 */
import { List, Map } from 'immutable';

import type { Id } from '@/common/records';
import { isAmong } from '@/kits/files/mediaRecords';
import { withPage } from '@/kits/lists/idLists';
import type { AlbumRecord, MediaRecord } from '@/records/media';
import { type AnyAction, isAction } from '@/store/actions';
import { combineOwnerLists } from '@/store/combineList';
import { combineSlices } from '@/store/combineSlices';
import type { NestedListState } from '@/store/listState';
import { createNestedListReducers } from '@/store/nestedListReducers';
import { removeUpdater } from '@/store/reducerHelpers';
import { createSimpleLoadingReducer, type SimpleLoadingState } from '@/store/simpleLoadingReducer';
import type { RootState } from '@/store/state';

import { changingList } from '../lists/changingList';
import { changesOfMedia } from '../lists/mediaLists';
import { type AlbumOwner, albumListTypes } from './albumActions';

/**
 * This filter is also the name of the state field that holds an owner's lists, so changing it
 * moves the list within the state.
 */
export const defaultAlbumFilter = 'my-albums';
export const defaultFilter = 'all';

interface Lists extends NestedListState {
  ids: Map<string, List<number>>; // by owner, or by album
}

interface SingleAlbumPhotos {
  all: Lists;
  changingList: boolean;
  deleteState: SimpleLoadingState;
}

interface OwnerAlbums {
  details: Readonly<{ loading: boolean }>; // one of the albums is changing
  [defaultAlbumFilter]: Lists;
}

interface Albums {
  editAlbum: SimpleLoadingState;
  createAlbum: Readonly<{ loading: boolean; success: boolean; album?: AlbumRecord }>;
}

declare module '@/store/state' {
  interface RootState {
    profileAlbums: OwnerAlbums;
    groupAlbums: OwnerAlbums;
    singleAlbumPhotos: SingleAlbumPhotos;
    albums: Albums;
  }
}

/**
 * The fields that the id reducer reads from an untyped action. The response is there only on a
 * success, which is why its result isn't touched before the type has been checked.
 */
interface Loaded {
  response: { result: readonly number[] };
  refresh?: boolean;
  photoIds?: readonly Id[];
}

/** A photo that was moved has left its former album. */
const afterMove = (ids: Lists['ids'], { id, album_id }: MediaRecord): Lists['ids'] =>
  ids.map((list, album) =>
    album === String(album_id) || !list.includes(id) ? list : removeUpdater(id)(list),
  );

/**
 * The key makes the difference: with 'userId' or 'groupId' the reducer holds album ids and reacts
 * only to its success type. With 'albumId' it holds photo ids and also follows photos that were
 * moved or deleted.
 */
const createIds =
  (key: AlbumOwner | 'albumId', success: string) =>
  (ids: Lists['ids'] = Map(), action: AnyAction): Lists['ids'] => {
    const owner = String(action[key]);
    const before = ids.get(owner, List<number>());
    const { response, refresh, photoIds = [] } = action as unknown as Loaded;
    if (action.type === success) return ids.set(owner, withPage(before, response.result, refresh));
    // A photo 8 that now belongs to album 3 is taken out of each other list that has it. It isn't
    // added to the list of album 3.
    if (key === 'albumId' && isAction(action, 'MEDIA_UPDATE_SUCCESS')) return afterMove(ids, action.photo);
    if (key !== 'albumId' || !isAction(action, 'PROFILE_ALBUM_DELETE_PHOTO_SUCCESS')) return ids;
    // The lists hold numbers, but a delete request names its photos by strings, so both sides are
    // compared as strings. From [7, 8, 9] with photoIds ['8'], [7, 9] is left.
    const gone = new Set(photoIds.map(String));
    return ids.set(
      owner,
      before.filter(id => !gone.has(String(id))),
    );
  };

/** A customer's code may take albums out of a list before the site does, and gets them back when it refuses. */
const createAlbumIds = (owner: AlbumOwner) => {
  const { success, failure } = albumListTypes(owner);
  // No creator builds this type: it is an action that such code dispatches itself, with albumIds
  // and the owner's id.
  const removal = `${owner === 'userId' ? 'PROFILE' : 'GROUP'}_PHOTOS_ALBUM_DELETE_REQUEST`;
  const loaded = createIds(owner, success);
  return (ids: Lists['ids'] | undefined, action: AnyAction): Lists['ids'] => {
    const albumIds = (action.albumIds ?? []) as readonly number[];
    const id = action[owner];
    // The failure type is shared with ordinary loading. Without albumIds it gives nothing back,
    // and the action goes on to the usual reducer, which leaves the ids as they are.
    if (!id || albumIds.length === 0 || (action.type !== removal && action.type !== failure))
      return loaded(ids, action);
    // From [1, 2, 3] a removal of [2] leaves [1, 3], and a failure with [2] gives [1, 3, 2]:
    // returned albums go to the end, not to their former place. isAmong looks at records, so each
    // bare id is wrapped as one.
    const isGone = isAmong(albumIds);
    return (ids ?? Map()).update(String(id), List<number>(), list =>
      action.type === removal ? list.filterNot(album => isGone({ id: album })) : list.concat(albumIds),
    );
  };
};

/**
 * Profile and group slices have the same form and differ in their action types and in the owner
 * field. A finished creation is handed to the nested list reducers as the type that changes the
 * list.
 */
function createAlbums(owner: AlbumOwner) {
  const { request, loading, success, failure } = albumListTypes(owner);
  const made = owner === 'userId' ? 'CREATE_ALBUM_REQUEST_SUCCESS' : 'CREATE_GROUP_ALBUM_REQUEST_SUCCESS';
  const changing = `${owner === 'userId' ? 'PROFILE' : 'GROUP'}_PHOTO_ALBUM_LOADING`;
  return combineSlices<OwnerAlbums>({
    // One flag for the whole slice, as the action names neither owner nor album.
    details: (state = { loading: false }, action) =>
      action.type === changing ? { loading: Boolean(action.loading) } : state,
    [defaultAlbumFilter]: combineSlices<Lists>({
      ids: createAlbumIds(owner),
      ...createNestedListReducers(
        defaultAlbumFilter,
        action => (action[owner] ?? '') as Id,
        [request],
        [loading],
        [success],
        [failure],
        [made],
      ),
    }),
  });
}

export const profileAlbums = createAlbums('userId');
export const groupAlbums = createAlbums('groupId');

/**
 * A successful deletion of photos matters in three places here: it ends deleteState, takes the ids
 * out of the album's list, and counts as a change for the nested list reducers.
 */
export const singleAlbumPhotos = combineSlices<SingleAlbumPhotos>({
  changingList,
  deleteState: createSimpleLoadingReducer(
    'PROFILE_ALBUM_DELETE_PHOTO_LOADING',
    'PROFILE_ALBUM_DELETE_PHOTO_SUCCESS',
    'PROFILE_ALBUM_DELETE_PHOTO_FAILURE',
  ),
  all: combineOwnerLists<Lists>({
    ids: createIds('albumId', 'ALBUM_PHOTOS_FETCH_SUCCESS'),
    ...createNestedListReducers(
      defaultFilter,
      ({ albumId }) => (albumId ?? '') as Id,
      ['ALBUM_PHOTOS_FETCH_REQUESTED'],
      ['ALBUM_PHOTOS_FETCH_LOADING'],
      ['ALBUM_PHOTOS_FETCH_SUCCESS'],
      ['ALBUM_PHOTOS_FETCH_FAILURE'],
      [...changesOfMedia, 'PROFILE_ALBUM_DELETE_PHOTO_SUCCESS'],
    ),
  }),
});

/**
 * A creation that fails is reported by the failure type of the owner's list, so those two types
 * end it here. A list that fails to load sets the same state.
 */
const creation: Readonly<Record<string, Albums['createAlbum']>> = {
  CREATE_ALBUM_REQUEST: { loading: true, success: false },
  CREATE_GROUP_ALBUM_REQUEST: { loading: true, success: false },
  CREATE_ALBUM_REQUEST_SUCCESS: { loading: false, success: true },
  CREATE_GROUP_ALBUM_REQUEST_SUCCESS: { loading: false, success: true },
  PROFILE_PHOTOS_ALBUM_REQUEST_FAILURE: { loading: false, success: false },
  GROUP_PHOTOS_ALBUM_REQUEST_FAILURE: { loading: false, success: false },
};

export const albums = combineSlices<Albums>({
  // A success adds the new album to its entry. A new request starts from an entry without one, so
  // the previous album doesn't linger. Types missing from the table return the state itself.
  createAlbum(state = { loading: false, success: false }, action) {
    const next = creation[action.type];
    return next?.success ? { ...next, album: action.album as AlbumRecord } : (next ?? state);
  },
  editAlbum: createSimpleLoadingReducer('ALBUM_EDIT_LOADING', 'ALBUM_EDIT_SUCCESS', 'ALBUM_EDIT_FAILURE'),
});

/**
 * Owners and albums without a list get this same object each time, so a comparison by reference
 * sees no change.
 */
const noIds = List<number>();
export const getAlbumIds = (state: RootState, owner: AlbumOwner, id: Id): List<number> =>
  state[owner === 'userId' ? 'profileAlbums' : 'groupAlbums'][defaultAlbumFilter].ids.get(String(id), noIds);
export const getAlbumPhotoIds = (state: RootState, albumId: Id): List<number> =>
  state.singleAlbumPhotos.all.ids.get(String(albumId), noIds);
