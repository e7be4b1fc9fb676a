import type { AlbumRecord } from '@/api/records/media';

import { type Id, normalizeAlbums, normalizeMedia } from '../records';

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

export type AlbumPhotosRequest = Omit<AlbumsRequest, 'userId' | 'groupId'> & { albumId: Id };

export const fetchAlbumPhotos = (
  filter: string,
  subfilters: Subfilters | undefined,
  refresh: boolean | undefined,
  searchTerm: string | undefined,
  albumId: Id,
): AlbumPhotosRequest => ({
  type: 'ALBUM_PHOTOS_FETCH_REQUESTED',
  filter,
  subfilters,
  refresh,
  searchTerm,
  albumId,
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
