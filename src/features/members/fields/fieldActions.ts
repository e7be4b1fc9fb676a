/*
 * Creates the actions for reading, saving and repeating profile fields. Each operation is a trio
 * of request, success and failure, and all of them carry the userId. The epics use it to keep
 * members apart and copy it from the request into the answer, so a result can be matched to its
 * member.
 */
import type { Id } from '@/common/records';
import type { FormBody } from '@/platform/http/types';
import type { ProfileGroupRecord, ProfileUpdateRecord } from '@/records/profile';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './fieldActions';

/**
 * The payload types are derived from the exports of this very module, so a new creator joins
 * ActionPayloads without a second list. The import of itself is type-only and makes no cycle at
 * run time.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const profileInfoRequest = (userId: Id) => make('MEMBER_PROFILE_INFO_REQUEST', { userId });
export const profileInfoSuccess = (userId: Id, response: readonly ProfileGroupRecord[]) =>
  make('MEMBER_PROFILE_INFO_REQUEST_SUCCESS', { userId, response });
export const profileInfoFailure = (userId: Id, error: string) =>
  make('MEMBER_PROFILE_INFO_REQUEST_FAILURE', { userId, error });

/**
 * fields is the finished form body; the epic passes it on as it is.
 */
export const profileInfoEditRequest = (userId: Id, fields: FormBody) =>
  make('MEMBER_PROFILE_INFO_EDIT_REQUEST', { userId, fields });
export const profileInfoEditSuccess = (userId: Id, response: ProfileUpdateRecord) =>
  make('MEMBER_PROFILE_INFO_EDIT_REQUEST_SUCCESS', { userId, response });
export const profileInfoEditFailure = (userId: Id, error: string) =>
  make('MEMBER_PROFILE_INFO_EDIT_REQUEST_FAILURE', { userId, error });

// Groups of fields that hold several entries: `id` is the group's.
export const addRepeater = (id: Id, userId: Id) => make('ADD_REPEATER', { id, userId });
/**
 * The group can be undefined, so whoever handles this action has to cope with an answer that
 * brings none.
 */
export const addRepeaterSuccess = (group: ProfileGroupRecord | undefined, userId: Id) =>
  make('ADD_REPEATER_SUCCESS', { group, userId });
/**
 * The repeater failures take the error first and the userId second, the reverse of
 * profileInfoFailure.
 */
export const addRepeaterFailure = (error: string, userId: Id) =>
  make('ADD_REPEATER_FAILURE', { error, userId });

/** `fields` are the ids of what the fields hold in the entries. */
export const deleteRepeater = (id: Id, fields: readonly Id[], userId: Id) =>
  make('DELETE_REPEATER', { id, fields, userId });
export const deleteRepeaterSuccess = (group: ProfileGroupRecord | undefined, userId: Id) =>
  make('DELETE_REPEATER_SUCCESS', { group, userId });
export const deleteRepeaterFailure = (error: string, userId: Id) =>
  make('DELETE_REPEATER_FAILURE', { error, userId });

/**
 * payload describes the wanted order; the epic may adapt it to the site's newest entries before
 * sending.
 */
export const reorderRepeaters = (id: Id, userId: Id, payload: FormBody) =>
  make('REORDER_REPEATERS', { id, userId, payload });
export const reorderRepeatersSuccess = (group: ProfileGroupRecord | undefined, userId: Id) =>
  make('REORDER_REPEATERS_SUCCESS', { group, userId });
export const reorderRepeatersFailure = (error: string, userId: Id) =>
  make('REORDER_REPEATERS_FAILURE', { error, userId });
