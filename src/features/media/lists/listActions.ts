/*
 * Builds the actions for loading, uploading and deleting media in the lists of the site, of
 * members and of groups. The list's name picks the action types and the owner's field from one
 * table, so the same creators serve each list. A page's request passes through loading and then
 * success or failure, and these repeat its filter and owner so that the answer can be matched to
 * its place.
 */
import type { Id } from '@/common/records';
import { type NormalizedMedia, normalizeMedia } from '@/kits/files/mediaRecords';
import type { Audience, DetailsRecord } from '@/records/common';
import type { MediaRecord } from '@/records/media';
import { make, type PayloadsOf } from '@/store/creators';
import { listedPage, type ListPage, type ListRequest } from '@/store/listActions';

import type * as creators from './listActions';
import { type MediaListName, mediaLists, type SiteListName } from './mediaLists';

declare module '@/store/actions' {
  // The payload types are derived from the creators themselves, so a new creator is known to the
  // store's types without more work. The import of the module into itself is of types only and is
  // gone at run time. Three success actions without a creator here are added by hand.
  interface ActionPayloads extends PayloadsOf<typeof creators> {
    PROFILE_PHOTO_UPLOAD_MEDIA_REQUEST_SUCCESS: { response: NormalizedMedia };
    GROUP_PHOTO_UPLOAD_MEDIA_REQUEST_SUCCESS: { response: NormalizedMedia };
    SELECT_SINGLE_PHOTO_SUCCESS: { photo: MediaRecord };
  }
}

interface Owner {
  userId?: Id;
  groupId?: Id;
}

export interface PageRequest extends ListRequest, Owner {
  subfilters?: Readonly<Record<string, unknown>> | null;
}

/** Names the owner as the list's actions do; a list of the site has none. */
const ownerOf = (list: MediaListName, owner?: Id): Owner => {
  // The field comes from the table: where it is `userId`, owner 7 gives `{ userId: 7 }`, and a
  // list without a field gives an empty object.
  const { owner: field } = mediaLists[list];
  return field ? { [field]: owner } : {};
};
/**
 * The way back: reads the owner from an action by the list's own field. For a list without one it
 * is undefined, even if the action carries an id.
 */
export const ownerIn = (list: MediaListName, action: Owner & { type?: string }): Id | undefined => {
  const { owner: field } = mediaLists[list];
  return field && action[field];
};
/**
 * Keeps of a request only what says where its answer belongs; search term and subfilters aren't
 * repeated.
 */
const placeOf = (list: MediaListName, request: PageRequest) => ({
  filter: request.filter,
  ...ownerOf(list, ownerIn(list, request)),
});

/**
 * The owner comes last because lists of the site leave it out.
 */
export const mediaPageRequest = (
  list: MediaListName,
  filter: string,
  subfilters?: PageRequest['subfilters'],
  refresh?: boolean,
  searchTerm?: string,
  owner?: Id,
) => make(mediaLists[list].request, { filter, subfilters, refresh, searchTerm, ...ownerOf(list, owner) });

/**
 * Carries `refresh` along, which tells a reload from the loading of a further page.
 */
export const mediaPageLoading = (list: MediaListName, request: PageRequest) =>
  make(mediaLists[list].loading, { ...placeOf(list, request), refresh: request.refresh });

/** `isFront`: new ones, before those that are there. */
export const mediaPageSuccess = (
  list: MediaListName,
  request: PageRequest,
  page: ListPage<MediaRecord>,
  isFront = false,
) =>
  make(mediaLists[list].success, {
    ...placeOf(list, request),
    ...listedPage(request, page),
    response: normalizeMedia(page.records),
    isFront,
  });

/**
 * Holds the place and the message but no records.
 */
export const mediaPageFailure = (list: MediaListName, request: PageRequest, errorMessage: string) =>
  make(mediaLists[list].failure, { ...placeOf(list, request), errorMessage });

/**
 * The literal types matter: with them each name built below, such as
 * `GLOBAL_PHOTOS_DETAILS_REQUEST`, is checked as a known action type and not as any string.
 */
const detailsType = { globalPhotos: 'GLOBAL_PHOTOS_DETAILS', globalVideos: 'GLOBAL_VIDEOS_DETAILS' } as const;

/** What the site offers beside the media: tabs, and who may see a photo. */
export const mediaDetailsRequest = (list: SiteListName) => make(`${detailsType[list]}_REQUEST` as const, {});
export const mediaDetailsLoading = (list: SiteListName) => make(`${detailsType[list]}_LOADING` as const, {});
/**
 * The details are passed on as they came, without the normalizing that a page of media goes
 * through.
 */
export const mediaDetailsSuccess = (list: SiteListName, details: DetailsRecord) =>
  make(`${detailsType[list]}_SUCCESS` as const, { details });
export const mediaDetailsFail = (list: SiteListName, errorMessage: string) =>
  make(`${detailsType[list]}_FAIL` as const, { errorMessage });

/** Files that the site has already become photos of a member or a group. */
const uploadsOf = (
  filter: string,
  refresh: boolean,
  upload_ids: readonly Id[],
  privacy: Audience,
  title: string,
) => ({ filter, refresh, upload_ids, privacy, title });

/**
 * The last three arguments go on unchanged to `uploadsOf`, so their order has to be the same in
 * both: ids, privacy, title.
 */
export const uploadMediaProfilePhotoRequest = (
  filter: string,
  refresh: boolean,
  userId: Id | undefined,
  ...uploads: [upload_ids: readonly Id[], privacy: Audience, title: string]
) => make('PROFILE_PHOTO_UPLOAD_MEDIA_REQUEST', { ...uploadsOf(filter, refresh, ...uploads), userId });
/**
 * Differs from the member's version only in the type and in the owner's field.
 */
export const uploadMediaGroupPhotoRequest = (
  filter: string,
  refresh: boolean,
  groupId: Id | undefined,
  ...uploads: [upload_ids: readonly Id[], privacy: Audience, title: string]
) => make('GROUP_PHOTO_UPLOAD_MEDIA_REQUEST', { ...uploadsOf(filter, refresh, ...uploads), groupId });

/** Which tab a member's or a group's photos stand on. */
export const setFilterPhoto = (filter: string) => make('SET_PROFILE_PHOTOS_FILTER', { filter });
export const setGroupFilterPhoto = (filter: string) => make('SET_GROUP_PHOTOS_FILTER', { filter });

/**
 * The filter and the owner go along with the ids, so the action also says which list they are
 * taken from.
 */
export const deleteProfilePhoto = (
  photoIds: readonly string[],
  filter: string,
  refresh: boolean,
  userId: Id,
) => make('PROFILE_PHOTOS_DELETE_REQUEST', { photoIds, filter, refresh, userId });
export const deleteGroupPhoto = (
  photoIds: readonly string[],
  filter: string,
  refresh: boolean,
  groupId: Id,
) => make('GROUP_PHOTOS_DELETE_REQUEST', { photoIds, filter, refresh, groupId });
