/*
 * Creates the actions for sending and deleting a profile photo or cover, and declares payload
 * types for some of them. A request is followed by a loading action and then a success or a
 * failure. Uploads are told apart by their path, deletions by the user's id.
 */
import type { Id } from '@/common/records';
import type { MemberRecord } from '@/records/members';
import { make } from '@/store/creators';

/** "cover"; anything else, or nothing, is the profile photo. */
type Kind = string | undefined;
type Media = MemberRecord['avatar_urls'] & { image?: string; warning?: string };

declare module '@/store/actions' {
  interface ActionPayloads {
    /**
     * Without an action the request concerns the profile photo.
     */
    PROFILE_IMAGE_UPLOAD_REQUESTED: { path: string; mediaType: 'uri'; action?: string };
    PROFILE_IMAGE_UPLOADING: { path: string };
    PROFILE_IMAGE_REMOVED: { item: string; mediaType: string };
    DELETE_PROFILE_PHOTO_REQUESTED: { userId: Id; action?: string };
    /**
     * An empty payload: the loading of a deletion says nothing about whose picture it is.
     */
    DELETE_PROFILE_PHOTO_LOADING: Record<never, never>;
  }
}

export const profileImageRequested = (path: string, mediaType: 'uri', action?: Kind) =>
  make('PROFILE_IMAGE_UPLOAD_REQUESTED', { path, mediaType, action });
export const profileImageLoading = (path: string) => make('PROFILE_IMAGE_UPLOADING', { path });
/**
 * The path ties the result to its request, and the user's id says whose record the new media
 * belong to.
 */
export const profileImageSuccess = (path: string, media: Media, userId: Id, action?: Kind) =>
  make('PROFILE_IMAGE_UPLOAD_SUCCESS', { path, media, userId, action });
/**
 * A missing or undefined error code becomes 'default', so the payload has a code either way.
 */
export const profileImageFailure = (path: string, errorCode = 'default') =>
  make('PROFILE_IMAGE_UPLOAD_FAILURE', { path, errorCode });
/** Ends the sending of a picture. */
export const profileImageRemoved = (item: string, mediaType: string) =>
  make('PROFILE_IMAGE_REMOVED', { item, mediaType });

export const deleteProfilePhotoRequested = (userId: Id, action?: Kind) =>
  make('DELETE_PROFILE_PHOTO_REQUESTED', { userId, action });
export const deleteProfilePhotoLoading = () => make('DELETE_PROFILE_PHOTO_LOADING', {});
export const deleteProfilePhotoSuccess = (userId: Id, media: Media, action?: Kind) =>
  make('DELETE_PROFILE_PHOTO_SUCCESS', { userId, media, action });
export const deleteProfilePhotoFailure = (errorCode = 'default') =>
  make('DELETE_PROFILE_PHOTO_FAILURE', { errorCode });
