/*
 * Makes the actions by which assignments are listed, uploaded and deleted. Each of these begins
 * with a request that an epic answers with a loading action and then success or failure, and the
 * assignments reducer keeps the outcome. The upload actions carry lesson_topic_id at each step,
 * because the state of an upload is filed under its lesson or topic.
 */
import type { Id } from '@/common/records';
import type { DeletedRecord } from '@/records/common';
import type { AssignmentRecord } from '@/records/learndash';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './assignmentActions';

/** A picked file. */
export interface UploadFile {
  uri: string;
  name: string;
  size?: number; // bytes
  type?: string;
}

/**
 * The payload types are derived from the creators exported here, through the type import of this
 * very module. Changing a creator's payload therefore changes what the epics and reducers see.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const assignmentRequested = (course_id: Id, lesson_topic_id: Id, refresh: boolean) =>
  make('ASSIGNMENT_REQUEST', { course_id, lesson_topic_id, refresh });
export const assignmentRequestLoading = (refresh: boolean) => make('ASSIGNMENT_REQUEST_LOADING', { refresh });
/**
 * `lastLoadedPage` is the page this answer belongs to, and `refresh` decides whether `data`
 * replaces the list or is added at its end.
 */
export const assignmentRequestSuccess = (
  data: readonly AssignmentRecord[],
  course_id: Id,
  lesson_topic_id: Id,
  lastLoadedPage: number,
  isLastPage: boolean,
  refresh: boolean,
) =>
  make('ASSIGNMENT_REQUEST_SUCCESS', {
    data,
    course_id,
    lesson_topic_id,
    lastLoadedPage,
    isLastPage,
    refresh,
  });
export const assignmentRequestFail = (error: string) => make('ASSIGNMENT_REQUEST_FAILURE', { error });

/** `uploadCallback` hears the per cent that have been sent. */
export const assignmentUploadRequested = (
  assignment: UploadFile,
  lesson_topic_id: Id,
  uploadCallback: (percent: number) => void,
) => make('ASSIGNMENT_UPLOAD_REQUESTED', { assignment, lesson_topic_id, uploadCallback });
export const assignmentUploadLoading = (assignment: UploadFile, lesson_topic_id: Id) =>
  make('ASSIGNMENT_UPLOADING', { assignment, lesson_topic_id });
/**
 * The upload epic reports to `uploadCallback` and doesn't make this action itself. It takes this
 * one to put the per cent into the store.
 */
export const assignmentUploadProgress = (progress: number, lesson_topic_id: Id) =>
  make('ASSIGNMENT_UPLOADING_PROGRESS', { progress, lesson_topic_id });
/**
 * `data` may be missing: the upload then still counts as done, but the list gets no new record.
 */
export const assignmentUploadSuccess = (
  origAssignment: UploadFile,
  data: AssignmentRecord | null | undefined,
  lesson_topic_id: Id,
) => make('ASSIGNMENT_UPLOAD_SUCCESS', { origAssignment, data, lesson_topic_id });
/**
 * The epic passes the error's message as `errorCode`, and the reducer stores it as the upload's
 * `error`.
 */
export const assignmentUploadFailure = (
  origAssignment: UploadFile,
  lesson_topic_id: Id,
  errorCode = 'default',
) => make('ASSIGNMENT_UPLOAD_FAILURE', { origAssignment, lesson_topic_id, errorCode });
export const assignmentUploadCancel = (lesson_topic_id: Id) =>
  make('ASSIGNMENT_UPLOAD_CANCEL', { lesson_topic_id });

/**
 * The epic of the same name in assignmentEpics answers this action. `lesson_topic_id` goes along
 * to the site's delete call.
 */
export const deleteAssignment = (id: Id, lesson_topic_id: Id) =>
  make('ASSIGNMENT_DELETE', { id, lesson_topic_id });
export const deleteAssignmentLoading = (id: Id) => make('ASSIGNMENT_DELETE_LOADING', { id });
export const deleteAssignmentSuccess = (assignment: DeletedRecord<AssignmentRecord>) =>
  make('ASSIGNMENT_DELETE_SUCCESS', { assignment });
export const deleteAssignmentFailure = (error: string) => make('ASSIGNMENT_DELETE_FAILURE', { error });
