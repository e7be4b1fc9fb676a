/*
 * Keeps the member's assignments in the store, together with the progress of loading, beginning,
 * handing in and deleting files. Each handler takes the action's payload and, where needed, the
 * current state, and returns just the fields that change. Beginning and handing in share their
 * three handlers, so both move the same flag and the same entry in `steps`.
 */
import { Map, Set } from 'immutable';

import type { Id } from '@/common/records';
import type { Outcomes } from '@/kits/courses/outcomes';
import type { TutorAssignmentRecord } from '@/records/tutor';

import { createMemberReducer } from './tableReducer';

export interface AssignmentState {
  byId: Map<Id, TutorAssignmentRecord>; // ids as they came
  loading: boolean;
  submitting: boolean; // or beginning
  steps: Outcomes; // beginning and handing in
  errorMessage: string | null;
  successMessage: string | null; // key of a text
  deleteAttachments: Set<string>; // names of the files that are being deleted
}

const initial: AssignmentState = {
  byId: Map(),
  loading: false,
  submitting: false,
  steps: Map(),
  errorMessage: null,
  successMessage: null,
  deleteAttachments: Set(),
};

/**
 * Clears both messages, so that an earlier outcome is not shown beside the new attempt. `steps`
 * uses the id as text, while `byId` keeps it as it came: to an immutable Map, 12 and "12" are
 * different keys.
 */
const submitting = ({ id }: { id: Id }, { steps }: AssignmentState) => ({
  submitting: true,
  steps: steps.set(String(id), { state: 'underWay' }),
  errorMessage: null,
  successMessage: null,
});
/**
 * The record in the answer replaces the stored one, so no further loading is needed here.
 */
const submitted = (
  { id, data, message }: { id: Id; data: TutorAssignmentRecord; message?: string },
  { byId, steps }: AssignmentState,
) => ({
  submitting: false,
  steps: steps.set(String(id), { state: 'done' }),
  successMessage: message ?? null,
  byId: byId.set(id, data),
});
/**
 * The stored record stays as it was.
 */
const refused = ({ id, errorMessage }: { id: Id; errorMessage: string }, { steps }: AssignmentState) => ({
  submitting: false,
  steps: steps.set(String(id), { state: 'refused' }),
  errorMessage,
});

/**
 * Builds a new record without the file at that URL. A record without attachments keeps them
 * undefined.
 */
const withoutFile = (record: TutorAssignmentRecord, url: string): TutorAssignmentRecord => ({
  ...record,
  my_assignment: {
    ...record.my_assignment,
    attached_files: record.my_assignment?.attached_files?.filter(file => file.url !== url),
  },
});

export const assignment = createMemberReducer(initial, {
  TUTOR_ASSIGNMENT_LOADING: () => ({ loading: true, errorMessage: null }),
  TUTOR_ASSIGNMENT_SUCCESS: ({ id, data }, { byId }) => ({ loading: false, byId: byId.set(id, data) }),
  TUTOR_ASSIGNMENT_FAILURE: ({ errorMessage }) => ({ loading: false, errorMessage }),
  TUTOR_ASSIGNMENT_START_LOADING: submitting,
  TUTOR_ASSIGNMENT_SUBMIT_LOADING: submitting,
  TUTOR_ASSIGNMENT_START_SUCCESS: submitted,
  TUTOR_ASSIGNMENT_SUBMIT_SUCCESS: submitted,
  TUTOR_ASSIGNMENT_START_FAILURE: refused,
  TUTOR_ASSIGNMENT_SUBMIT_FAILURE: refused,
  TUTOR_ASSIGNMENT_ATTACHMENT_DELETE_LOADING: ({ file }, { deleteAttachments }) => ({
    deleteAttachments: deleteAttachments.add(file),
  }),
  // The file's name ends the deleting mark, its URL finds the attachment. If the assignment is not
  // loaded, `byId` stays the same.
  TUTOR_ASSIGNMENT_ATTACHMENT_DELETE_SUCCESS: ({ file, url, assignmentId }, { deleteAttachments, byId }) => {
    const record = byId.get(assignmentId);
    return {
      deleteAttachments: deleteAttachments.delete(file),
      byId: record ? byId.set(assignmentId, withoutFile(record, url)) : byId,
    };
  },
  TUTOR_ASSIGNMENT_ATTACHMENT_DELETE_FAILURE: ({ file, errorMessage }, { deleteAttachments }) => ({
    errorMessage,
    deleteAttachments: deleteAttachments.delete(file),
  }),
});
