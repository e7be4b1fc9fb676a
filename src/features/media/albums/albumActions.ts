/*
 * Builds the actions that carry album lists, new albums, uploads, photo pages, renames and
 * deletions between the screens, the epics and the reducers. Functions that serve both members and
 * groups take an owner key, which picks the action type and the field the id is put under. A list
 * or photo request is followed by its loading, success or failure action, and these repeat enough
 * of the request (filter, owner or album) for a reducer to find the right list. Successes carry
 * normalized records beside the paging data, so that id lists and the record cache can both work
 * from one action.
 */
import type { Id } from '@/common/records';
import { type NormalizedAlbums, normalizeAlbums, normalizeMedia } from '@/kits/files/mediaRecords';
import type { Audience } from '@/records/common';
import type { AlbumRecord } from '@/records/media';
import { make, type PayloadsOf } from '@/store/creators';
import { listedPage, type ListPage, type ListRequest } from '@/store/listActions';

import type * as creators from './albumActions';

type Created = { album: AlbumRecord; response: NormalizedAlbums };
type Replaced = { albumId: Id; album: AlbumRecord };
type PhotosGone = { albumId: Id; photoIds: readonly Id[] };

/**
 * Payloads of the creators below are inferred from the module's own type import. Those listed by
 * hand have no creator here: the epics put these actions together as plain objects, so a field
 * changed there has to be changed here too.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {
    CREATE_ALBUM_REQUEST_SUCCESS: Created;
    CREATE_GROUP_ALBUM_REQUEST_SUCCESS: Created;
    PROFILE_ALBUM_PHOTO_UPLOAD_REQUEST_SUCCESS: Replaced;
    GROUP_ALBUM_PHOTO_UPLOAD_REQUEST_SUCCESS: Replaced;
    PROFILE_ALBUM_DELETE_PHOTO_SUCCESS: PhotosGone;
    GROUP_ALBUM_DELETE_PHOTO_SUCCESS: PhotosGone;
    /**
     * The two success types aren't built alike: the profile's drops REQUEST and the group's keeps
     * it. A name derived from the request type by adding a suffix would miss the profile's
     * reducers.
     */
    PROFILE_ALBUMS_DELETE_SUCCESS: { albumIds: readonly Id[] };
    GROUP_ALBUMS_DELETE_REQUEST_SUCCESS: { albumIds: readonly Id[] };
  }
}

type Subfilters = Readonly<Record<string, unknown>> | null;
export type AlbumOwner = 'userId' | 'groupId';

/**
 * The literal types matter: they let the template strings below become exact action types instead
 * of plain strings.
 */
const names = { userId: 'PROFILE_PHOTOS_ALBUM_REQUEST', groupId: 'GROUP_PHOTOS_ALBUM_REQUEST' } as const;
/**
 * The epics and the reducers both take their types from here, which keeps them in step. For
 * 'userId' the loading type is PROFILE_PHOTOS_ALBUM_REQUEST_LOADING, for 'groupId'
 * GROUP_PHOTOS_ALBUM_REQUEST_LOADING.
 */
export const albumListTypes = (owner: AlbumOwner) =>
  ({
    request: names[owner],
    loading: `${names[owner]}_LOADING`,
    success: `${names[owner]}_SUCCESS`,
    failure: `${names[owner]}_FAILURE`,
  }) as const;

interface Place {
  filter?: string;
  userId?: Id;
  groupId?: Id;
}
/**
 * The owner key becomes the field name: ownedBy('groupId', 7) gives { groupId: 7 }. Without an id
 * the field is still there, but undefined.
 */
const ownedBy = (owner: AlbumOwner, id?: Id): Omit<Place, 'filter'> => ({ [owner]: id });

/** The albums of a member or a group. */
export const fetchAllAlbums = (
  owner: AlbumOwner,
  filter: string,
  subfilters: Subfilters | undefined,
  refresh: boolean | undefined,
  searchTerm: string | undefined,
  id: Id,
) => make(albumListTypes(owner).request, { filter, subfilters, refresh, searchTerm, ...ownedBy(owner, id) });
/**
 * Sent while a list loads and also while a new album is being made, so creation shows as loading
 * in the owner's list.
 */
export const albumsLoading = (owner: AlbumOwner, { filter, refresh }: ListRequest, id?: Id) =>
  make(albumListTypes(owner).loading, { filter, refresh, ...ownedBy(owner, id) });
/**
 * The response is the normalized form of the same records: the id lists read its result, the
 * albums cache its entities.
 */
export const albumsSuccess = (
  owner: AlbumOwner,
  request: ListRequest,
  page: ListPage<AlbumRecord>,
  id?: Id,
) =>
  make(albumListTypes(owner).success, {
    ...listedPage(request, page),
    ...ownedBy(owner, id),
    response: normalizeAlbums(page.records),
  });
/** One that names no owner is nobody's and changes no list. */
export const albumsFailure = (owner: AlbumOwner, errorMessage: string, place: Place = {}) =>
  make(albumListTypes(owner).failure, { ...place, errorMessage });

/**
 * upload_ids keeps the spelling of the site's field, because the epic hands it on in the request
 * body under that name.
 */
const newAlbum = (
  filter: string,
  refresh: boolean,
  upload_ids: readonly Id[],
  title: string,
  privacy: Audience,
) => ({ filter, refresh, upload_ids, title, privacy });
/**
 * Spread by position into the last three parameters of newAlbum, so the order here has to stay the
 * same as there.
 */
type Contents = [upload_ids: readonly Id[], title: string, privacy: Audience];

export const createAlbumRequest = (filter: string, refresh: boolean, userId: Id, ...contents: Contents) =>
  make('CREATE_ALBUM_REQUEST', { ...newAlbum(filter, refresh, ...contents), ...ownedBy('userId', userId) });
export const createGroupAlbumRequest = (
  filter: string,
  refresh: boolean,
  groupId: Id,
  ...contents: Contents
) =>
  make('CREATE_GROUP_ALBUM_REQUEST', {
    ...newAlbum(filter, refresh, ...contents),
    ...ownedBy('groupId', groupId),
  });

/** One file of the phone that goes straight into an album. */
export const uploadProfileAlbumPhotoRequest = (
  filter: string,
  refresh: boolean,
  userId: Id,
  albumId: Id,
  path: string,
  name: string,
  mimeType: string,
) =>
  make('PROFILE_ALBUM_PHOTO_UPLOAD_REQUEST', {
    ...ownedBy('userId', userId),
    filter,
    refresh,
    albumId,
    path,
    name,
    mimeType,
  });
/**
 * Unlike the profile's version this takes no owner id: groupId is present but undefined, and
 * albumId moves up to third place among the arguments.
 */
export const uploadGroupAlbumPhotoRequest = (
  filter: string,
  refresh: boolean,
  albumId: Id,
  path: string,
  name: string,
  mimeType: string,
) =>
  make('GROUP_ALBUM_PHOTO_UPLOAD_REQUEST', {
    ...ownedBy('groupId'),
    filter,
    refresh,
    albumId,
    path,
    name,
    mimeType,
  });

/**
 * The album id is the key of the photo list, while userId and scope are only handed on to the
 * site's query. With refresh the epic asks for page 1 whatever has been loaded before.
 */
export const fetchAlbumPhotos = (
  filter: string,
  subfilters: Subfilters | undefined,
  refresh: boolean | undefined,
  searchTerm: string | undefined,
  albumId: Id,
  userId?: Id,
  scope?: string,
) =>
  make('ALBUM_PHOTOS_FETCH_REQUESTED', {
    filter,
    subfilters,
    refresh,
    searchTerm,
    albumId,
    userId,
    scope,
  });
/**
 * Photo lists are kept by album, so each answer has to name the album besides the usual filter.
 */
type PhotosRequest = ListRequest & { albumId: Id };
export const fetchAlbumPhotosLoading = ({ filter, refresh, albumId }: PhotosRequest) =>
  make('ALBUM_PHOTOS_FETCH_LOADING', { filter, refresh, albumId });
/**
 * The photos come inside the album, not as records of the page, hence the empty records given to
 * listedPage. An album without media gives an empty response. The album goes along whole because
 * the cache takes its other fields from it.
 */
export const fetchAlbumPhotosSuccess = (
  request: PhotosRequest,
  album: AlbumRecord,
  page: Omit<ListPage<never>, 'records'>,
) =>
  make('ALBUM_PHOTOS_FETCH_SUCCESS', {
    ...listedPage(request, { ...page, records: [] }),
    response: normalizeMedia(album.media?.medias ?? []),
    albumId: request.albumId,
    album,
  });
export const fetchAlbumPhotosFailure = ({ filter, albumId }: PhotosRequest, errorMessage: string) =>
  make('ALBUM_PHOTOS_FETCH_FAILURE', { errorMessage, filter, albumId });

export const editAlbum = (albumId: Id, title: string) => make('ALBUM_EDIT_REQUESTED', { albumId, title });
export const editAlbumLoading = (albumId: Id) => make('ALBUM_EDIT_LOADING', { albumId });
/**
 * The id is given apart from the album because the cache files the new record under it and ignores
 * an edit without one.
 */
export const editAlbumSuccess = (albumId: Id, album: AlbumRecord) =>
  make('ALBUM_EDIT_SUCCESS', { albumId, album });
export const editAlbumFailure = (albumId: Id, errorMessage: string) =>
  make('ALBUM_EDIT_FAILURE', { albumId, errorMessage });

export const deleteProfileAlbum = (albumId: Id) => make('PROFILE_ALBUMS_DELETE_REQUEST', { albumId });
export const deleteGroupAlbum = (albumId: Id) => make('GROUP_ALBUMS_DELETE_REQUEST', { albumId });
/**
 * One request may name several photos. The success that follows names just those that are gone,
 * which can be fewer.
 */
export const deleteProfileAlbumPhoto = (photoIds: readonly string[], albumId: Id) =>
  make('PROFILE_ALBUM_DELETE_PHOTO_REQUEST', { photoIds, albumId });
export const deleteGroupAlbumPhoto = (photoIds: readonly string[], albumId: Id) =>
  make('GROUP_ALBUM_DELETE_PHOTO_REQUEST', { photoIds, albumId });
