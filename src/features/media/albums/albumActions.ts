import type { AlbumRecord } from '@/api/records/media';
import { type Id, normalizeAlbums, normalizeMedia } from '@/kits/files/mediaRecords';

type Subfilters = Readonly<Record<string, unknown>> | null;
export type AlbumOwner = 'userId' | 'groupId';

const names = { userId: 'PROFILE_PHOTOS_ALBUM_REQUEST', groupId: 'GROUP_PHOTOS_ALBUM_REQUEST' } as const;
export const albumListTypes = (owner: AlbumOwner) => ({
  request: names[owner],
  loading: `${names[owner]}_LOADING`,
  success: `${names[owner]}_SUCCESS`,
  failure: `${names[owner]}_FAILURE`,
});

// Types, not interfaces: only those are actions like any other.
export type AlbumsRequest = {
  type: string;
  filter: string;
  subfilters?: Subfilters;
  refresh?: boolean;
  searchTerm?: string;
  userId?: Id;
  groupId?: Id;
};

/** The albums of a member or a group. */
export const fetchAllAlbums =
  (owner: AlbumOwner) =>
  (
    filter: string,
    subfilters: Subfilters | undefined,
    refresh: boolean | undefined,
    searchTerm: string | undefined,
    id: Id,
  ): AlbumsRequest => ({ type: names[owner], filter, subfilters, refresh, searchTerm, [owner]: id });

export const albumsSuccess = (
  owner: AlbumOwner,
  { filter, refresh, searchTerm, ...request }: AlbumsRequest,
  albums: readonly AlbumRecord[],
  page: number,
  isLastPage: boolean,
) => ({
  type: albumListTypes(owner).success,
  response: normalizeAlbums(albums),
  filter,
  page,
  isLastPage,
  refresh,
  count: albums.length,
  searchTerm,
  [owner]: request[owner],
});

export type NewAlbum = {
  type: string;
  filter: string;
  refresh: boolean;
  userId?: Id;
  groupId?: Id;
  upload_ids: readonly Id[];
  title: string;
  privacy: string;
};

const newAlbum =
  (type: string, owner: AlbumOwner) =>
  (
    filter: string,
    refresh: boolean,
    id: Id,
    upload_ids: readonly Id[],
    title: string,
    privacy: string,
  ): NewAlbum => ({ type, filter, refresh, [owner]: id, upload_ids, title, privacy });

export const createAlbumRequest = newAlbum('CREATE_ALBUM_REQUEST', 'userId');
export const createGroupAlbumRequest = newAlbum('CREATE_GROUP_ALBUM_REQUEST', 'groupId');

/** One file of the phone that goes straight into an album. */
export type AlbumUpload = {
  type: string;
  filter: string;
  refresh: boolean;
  userId?: Id;
  albumId: Id;
  path: string;
  name: string;
  mimeType: string;
};

export const uploadProfileAlbumPhotoRequest = (
  filter: string,
  refresh: boolean,
  userId: Id,
  albumId: Id,
  path: string,
  name: string,
  mimeType: string,
): AlbumUpload => ({
  type: 'PROFILE_ALBUM_PHOTO_UPLOAD_REQUEST',
  filter,
  refresh,
  userId,
  albumId,
  path,
  name,
  mimeType,
});
export const uploadGroupAlbumPhotoRequest = (
  filter: string,
  refresh: boolean,
  albumId: Id,
  path: string,
  name: string,
  mimeType: string,
): AlbumUpload => ({
  type: 'GROUP_ALBUM_PHOTO_UPLOAD_REQUEST',
  filter,
  refresh,
  albumId,
  path,
  name,
  mimeType,
});

export type AlbumPhotosRequest = Omit<AlbumsRequest, 'groupId'> & { albumId: Id; scope?: string };

export const fetchAlbumPhotos = (
  filter: string,
  subfilters: Subfilters | undefined,
  refresh: boolean | undefined,
  searchTerm: string | undefined,
  albumId: Id,
  userId?: Id,
  scope?: string,
): AlbumPhotosRequest => ({
  type: 'ALBUM_PHOTOS_FETCH_REQUESTED',
  filter,
  subfilters,
  refresh,
  searchTerm,
  albumId,
  userId,
  scope,
});

export const fetchAlbumPhotosSuccess = (
  { filter, refresh, searchTerm, albumId }: AlbumPhotosRequest,
  album: AlbumRecord,
  page: number,
  isLastPage: boolean,
  count: number,
) => ({
  type: 'ALBUM_PHOTOS_FETCH_SUCCESS',
  response: normalizeMedia(album.media?.medias ?? []),
  filter,
  page,
  isLastPage,
  refresh,
  count,
  albumId,
  album,
  searchTerm,
});

export const editAlbum = (albumId: Id, title: string) => ({ type: 'ALBUM_EDIT_REQUESTED', albumId, title });
export const deleteProfileAlbum = (albumId: Id) => ({ type: 'PROFILE_ALBUMS_DELETE_REQUEST', albumId });
export const deleteProfileAlbumPhoto = (photoIds: readonly string[], albumId: Id) => ({
  type: 'PROFILE_ALBUM_DELETE_PHOTO_REQUEST',
  photoIds,
  albumId,
});
export const deleteGroupAlbum = (albumId: Id) => ({ type: 'GROUP_ALBUMS_DELETE_REQUEST', albumId });
export const deleteGroupAlbumPhoto = (photoIds: readonly string[], albumId: Id) => ({
  type: 'GROUP_ALBUM_DELETE_PHOTO_REQUEST',
  photoIds,
  albumId,
});
