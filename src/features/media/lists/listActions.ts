import type { DetailsRecord } from '@/api/records/common';
import type { MediaRecord } from '@/api/records/media';
import { type Id, normalizeMedia } from '@/kits/files/mediaRecords';

import { type MediaListName, mediaLists, type SiteListName } from './mediaLists';

/** A type, not an interface: only that is an action like any other. */
export type PageRequest = {
  type: string;
  filter: string;
  subfilters?: Readonly<Record<string, unknown>> | null;
  refresh?: boolean;
  searchTerm?: string;
  userId?: Id;
  groupId?: Id;
};

/** Names the owner as the list's actions do; a list of the site has none. */
const ownerOf = (list: MediaListName, owner?: Id) => {
  const { owner: field } = mediaLists[list];
  return field ? { [field]: owner } : {};
};
export const ownerIn = (list: MediaListName, action: Partial<PageRequest>): Id | undefined => {
  const { owner: field } = mediaLists[list];
  return field && action[field];
};

const requested =
  (list: MediaListName) =>
  (
    filter: string,
    subfilters?: PageRequest['subfilters'],
    refresh?: boolean,
    searchTerm?: string,
    owner?: Id,
  ): PageRequest => ({
    filter,
    subfilters,
    refresh,
    searchTerm,
    ...ownerOf(list, owner),
    type: mediaLists[list].request,
  });

export const mediaPageRequests = {
  globalPhotos: requested('globalPhotos'),
  globalVideos: requested('globalVideos'),
  profilePhotos: requested('profilePhotos'),
  profileVideos: requested('profileVideos'),
  groupPhotos: requested('groupPhotos'),
  groupVideos: requested('groupVideos'),
} as const;

export const mediaPageLoading = (list: MediaListName, { filter, refresh, ...request }: PageRequest) => ({
  type: mediaLists[list].loading,
  filter,
  refresh,
  ...ownerOf(list, ownerIn(list, request)),
});

interface Page {
  records: readonly MediaRecord[];
  page: number;
  isLastPage: boolean;
  count: number;
  isFront?: boolean; // new ones, before those that are there
}

export const mediaPageSuccess = (
  list: MediaListName,
  { filter, refresh, searchTerm, ...request }: PageRequest,
  { records, ...page }: Page,
) => ({
  type: mediaLists[list].success,
  response: normalizeMedia(records),
  filter,
  refresh,
  searchTerm,
  ...page,
  ...ownerOf(list, ownerIn(list, request)),
});

export const mediaPageFailure = (
  list: MediaListName,
  { filter, ...request }: PageRequest,
  errorMessage: string,
) => ({ type: mediaLists[list].failure, errorMessage, filter, ...ownerOf(list, ownerIn(list, request)) });

const detailsType = { globalPhotos: 'GLOBAL_PHOTOS_DETAILS', globalVideos: 'GLOBAL_VIDEOS_DETAILS' } as const;

/** What the site offers beside the media: tabs, and who may see a photo. */
export const mediaDetailsRequest = (list: SiteListName) => ({ type: `${detailsType[list]}_REQUEST` });
export const mediaDetailsLoading = (list: SiteListName) => ({ type: `${detailsType[list]}_LOADING` });
export const mediaDetailsSuccess = (list: SiteListName, details: DetailsRecord) => ({
  type: `${detailsType[list]}_SUCCESS`,
  details,
});
export const mediaDetailsFail = (list: SiteListName, errorMessage: string) => ({
  type: `${detailsType[list]}_FAIL`,
  errorMessage,
});

/** Files that the site has already become photos of a member or a group. */
export type PhotoUploads = {
  type: string;
  filter: string;
  refresh: boolean;
  userId?: Id;
  groupId?: Id;
  upload_ids: readonly Id[];
  privacy: string;
  title: string;
};

const uploaded =
  (type: string, owner: 'userId' | 'groupId') =>
  (
    filter: string,
    refresh: boolean,
    id: Id | undefined,
    upload_ids: readonly Id[],
    privacy: string,
    title: string,
  ): PhotoUploads => ({ type, filter, refresh, [owner]: id, upload_ids, privacy, title });

export const uploadMediaProfilePhotoRequest = uploaded('PROFILE_PHOTO_UPLOAD_MEDIA_REQUEST', 'userId');
export const uploadMediaGroupPhotoRequest = uploaded('GROUP_PHOTO_UPLOAD_MEDIA_REQUEST', 'groupId');

/** Which tab a member's photos stand on. */
export const setFilterPhoto = (filter: string) => ({ type: 'SET_PROFILE_PHOTOS_FILTER', filter });

export type Removal = {
  type: string;
  photoIds: readonly string[];
  filter: string;
  refresh: boolean;
  userId?: Id;
  groupId?: Id;
};

export const deleteProfilePhoto = (
  photoIds: readonly string[],
  filter: string,
  refresh: boolean,
  userId: Id,
): Removal => ({ type: 'PROFILE_PHOTOS_DELETE_REQUEST', photoIds, filter, refresh, userId });
export const deleteGroupPhoto = (
  photoIds: readonly string[],
  filter: string,
  refresh: boolean,
  groupId: Id,
): Removal => ({ type: 'GROUP_PHOTOS_DELETE_REQUEST', photoIds, filter, refresh, groupId });
