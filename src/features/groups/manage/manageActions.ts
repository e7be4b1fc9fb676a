import type { Id } from '@/common/records';
import type { FormFieldRecord } from '@/records/common';
import type { GroupRecord } from '@/records/groups';
import type { AvatarAnswerRecord, CoverAnswerRecord } from '@/records/members';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './manageActions';

type Fields = Readonly<Record<string, unknown>>;
/** "create", "edit-details", or the site's name of a page of settings. */
type Tab = string;
type CreatedId = Id | null | undefined;

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

/** `onSuccess` tells whoever has sent this very request; the state below serves everybody. */
export const groupUpdateRequested = (
  tab: Tab,
  data: Fields,
  groupId?: Id,
  created?: CreatedId,
  onSuccess?: (groupId: Id) => void,
) => make('GROUP_UPDATE_REQUESTED', { tab, data, groupId, created, onSuccess });
export const groupUpdateLoading = () => make('GROUP_UPDATING', {});
/** A new group comes with its record, a page of settings with whatever the site says. */
export const groupUpdateSuccess = (tab: Tab, data: GroupRecord | object, id: Id) =>
  make('GROUP_UPDATE_SUCCESS', { tab, data, id });
export const groupUpdateFailure = (errorCode = 'default') => make('GROUP_UPDATE_FAILURE', { errorCode });
export const resetCreatedGroup = () => make('RESET_CREATED_GROUP', {});

export const groupEditDetailsLoading = () => make('GROUP_SINGLE_EDIT_DETAILS_LOADING', {});
export const groupEditDetailsSuccess = (data: readonly FormFieldRecord[], groupId: Id) =>
  make('GROUP_SINGLE_EDIT_DETAILS_SUCCESS', { data, groupId });
export const groupEditDetailsFailure = (errorCode = 'default') =>
  make('GROUP_SINGLE_EDIT_DETAILS_FAIL', { errorCode });

export const groupDeleteRequested = (groupId: Id, forumDelete: boolean, onSuccess?: () => void) =>
  make('GROUP_DELETE_REQUESTED', { groupId, forumDelete, onSuccess });
export const groupDeleteLoading = (groupId: Id) => make('GROUP_DELETE_LOADING', { groupId });
export const groupDeleteSuccess = (groupId: Id) => make('GROUP_DELETE_SUCCESS', { groupId });
export const groupDeleteFailure = (errorCode = 'default') => make('GROUP_DELETE_FAILURE', { errorCode });

export const deleteGroupCoverRequested = (groupId: Id) => make('DELETE_COVER_REQUESTED', { groupId });
export const deleteGroupCoverLoading = () => make('DELETE_COVER_LOADING', {});
export const deleteGroupCoverSuccess = (groupId: Id) => make('DELETE_COVER_SUCCESS', { groupId });
export const deleteGroupCoverFailure = (errorCode = 'default') => make('DELETE_COVER_FAILURE', { errorCode });

export const deleteGroupPhotoRequested = (groupId: Id) => make('DELETE_PHOTO_REQUESTED', { groupId });
export const deleteGroupPhotoLoading = () => make('DELETE_PHOTO_LOADING', {});
export const deleteGroupPhotoSuccess = (groupId: Id, media: AvatarAnswerRecord) =>
  make('DELETE_PHOTO_SUCCESS', { groupId, media });
export const deleteGroupPhotoFailure = (errorCode = 'default') => make('DELETE_PHOTO_FAILURE', { errorCode });

export const groupImageRequested = (path: string, mediaType: string, groupId: Id) =>
  make('GROUP_IMAGE_UPLOAD_REQUESTED', { path, mediaType, groupId });
export const groupImageLoading = (path: string) => make('GROUP_IMAGE_UPLOADING', { path });
export const groupImageSuccess = (path: string, media: AvatarAnswerRecord, groupId: Id) =>
  make('GROUP_IMAGE_UPLOAD_SUCCESS', { path, media, groupId });
export const groupImageFailure = (path: string, errorCode = 'default') =>
  make('GROUP_IMAGE_UPLOAD_FAILURE', { path, errorCode });
/** Ends the sending of the picture at that path. */
export const groupImageRemoved = (item: string, mediaType: string) =>
  make('GROUP_IMAGE_REMOVED', { item, mediaType });

export const groupCoverRequested = (path: string, mediaType: string, groupId: Id) =>
  make('GROUP_COVER_UPLOAD_REQUESTED', { path, mediaType, groupId });
export const groupCoverLoading = (path: string) => make('GROUP_COVER_UPLOADING', { path });
export const groupCoverSuccess = (path: string, media: CoverAnswerRecord, groupId: Id) =>
  make('GROUP_COVER_UPLOAD_SUCCESS', { path, media, groupId });
export const groupCoverFailure = (path: string, errorCode = 'default') =>
  make('GROUP_COVER_UPLOAD_FAILURE', { path, errorCode });
export const groupCoverRemoved = (item: string, mediaType: string) =>
  make('GROUP_COVER_REMOVED', { item, mediaType });
