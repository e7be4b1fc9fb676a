/*
 * Maps the options of a media list to the names the request uses, such as groupId to group_id, and
 * leaves unset ones to removeEmptyValues.
 */
import type { Query } from '@/api/endpoint';
import { removeEmptyValues, type Id } from '@/common/records';
import type { Audience } from '@/records/common';

interface MediaParams {
  groupId?: Id | null;
  userId?: Id | null;
  albumId?: Id | null;
  privacy?: Audience | null;
  per_page?: number;
  page?: number;
  scope?: string | null;
  _embed?: boolean;
}

/** The query of every list of photos or videos that has an owner. */
export const getPhotoParamFactory = (params: MediaParams): Query => {
  const { groupId, userId, albumId, scope, privacy, per_page, page, _embed } = params;
  // With userId 7 and page 2, the other keys arrive here as undefined.
  return removeEmptyValues({
    group_id: groupId,
    user_id: userId,
    album_id: albumId,
    privacy,
    per_page,
    page,
    'scope[]': scope,
    _embed,
  }) as Query;
};
