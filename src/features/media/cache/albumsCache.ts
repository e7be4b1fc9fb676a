/*
 * Holds the album records by id, for the lists that keep only ids and for the epics that rebuild
 * an album after a change. A table gives each action type a function from the old map to the new
 * one. Keys are strings, so a number and its string form find the same album.
 */
import { Map } from 'immutable';

import type { Id } from '@/common/records';
import { isAmong, type NormalizedAlbums } from '@/kits/files/mediaRecords';
import type { AlbumRecord } from '@/records/media';
import type { AnyAction } from '@/store/actions';
import { changedBy, type Changes } from '@/store/changes';
import { storeRecords } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

type ById = Map<string, AlbumRecord>;

interface AlbumsCacheState {
  byId: ById;
}

declare module '@/store/actions' {
  interface ActionPayloads {
    REFRESH_ALBUMS_CACHE: { response: NormalizedAlbums }; // for customers' code
  }
}

declare module '@/store/state' {
  interface RootState {
    albumsCache: AlbumsCacheState;
  }
}

type Change<A> = (byId: ById, action: A) => ById;

/** Old sites answer the making of a group's album with more than the album. */
const store: Change<{ response: Pick<NormalizedAlbums, 'entities'> }> = (byId, { response }) =>
  storeRecords(
    byId,
    Object.fromEntries(
      Object.values(response.entities.albums ?? {}).flatMap(album => (album.id ? [[album.id, album]] : [])),
    ),
  );

/**
 * Swaps a known album and never adds one: an album the cache doesn't hold leaves the map as it
 * was. Without an albumId the record's own id is used.
 */
const replace: Change<{ albumId?: Id; album?: AlbumRecord }> = (byId, { album, albumId = album?.id }) =>
  album && byId.has(String(albumId)) ? byId.set(String(albumId), album) : byId;

/** Further pages come with older photos only: the album keeps its newest, which is its cover. */
const replacePage: Change<{ album: AlbumRecord; page: number }> = (byId, { album, page }) => {
  // False for page 1, whose photos are taken as they come. From page 2 on the cached photos are
  // put back into the answer, while its title, totals and other fields are still taken over.
  const newest = page > 1 && byId.get(String(album.id))?.media?.medias;
  return replace(byId, {
    album: newest && album.media ? { ...album, media: { ...album.media, medias: newest } } : album,
  });
};

const remove: Change<{ albumIds: readonly Id[] }> = (byId, { albumIds }) => byId.filterNot(isAmong(albumIds));

/**
 * An unknown album, or one without media, gives back the same map. Otherwise the album and its
 * media are copied, so the old record stays as it was.
 */
const removeMedia: Change<{ albumId: Id; photoIds: readonly Id[] }> = (byId, { albumId, photoIds }) => {
  const album = byId.get(String(albumId));
  if (!album?.media) return byId;
  const isGone = isAmong(photoIds);
  const medias = album.media.medias.filter(media => !isGone(media));
  return byId.set(String(albumId), { ...album, media: { ...album.media, medias } });
};

/**
 * Deleting a group's photos passes through twice: the replaced album comes first without them, and
 * removeMedia then finds nothing more to take out.
 */
const changes: Changes<ById> = {
  PROFILE_PHOTOS_ALBUM_REQUEST_SUCCESS: store,
  GROUP_PHOTOS_ALBUM_REQUEST_SUCCESS: store,
  CREATE_ALBUM_REQUEST_SUCCESS: store,
  CREATE_GROUP_ALBUM_REQUEST_SUCCESS: store,
  REFRESH_ALBUMS_CACHE: store,
  PROFILE_ALBUM_PHOTO_UPLOAD_REQUEST_SUCCESS: replace,
  GROUP_ALBUM_PHOTO_UPLOAD_REQUEST_SUCCESS: replace,
  ALBUM_PHOTOS_FETCH_SUCCESS: replacePage,
  // Unlike replace, this stores the album even if the cache didn't hold it yet.
  ALBUM_EDIT_SUCCESS: (byId, { albumId, album }) => (albumId ? byId.set(String(albumId), album) : byId),
  PROFILE_ALBUMS_DELETE_SUCCESS: remove,
  GROUP_ALBUMS_DELETE_REQUEST_SUCCESS: remove,
  PROFILE_ALBUM_DELETE_PHOTO_SUCCESS: removeMedia,
  GROUP_ALBUM_DELETE_PHOTO_SUCCESS: removeMedia,
};

const initialState: AlbumsCacheState = { byId: Map() };

/**
 * An action that leaves the map alone returns the very same state object, so whatever depends on
 * it sees no change.
 */
export const albumsCache = (state: AlbumsCacheState = initialState, action: AnyAction): AlbumsCacheState => {
  const byId = changedBy(changes, state.byId, action);
  return byId === state.byId ? state : { byId };
};

export const getAlbumsMap = (state: RootState): ById => state.albumsCache.byId;
