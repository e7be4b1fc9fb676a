/*
 * Keeps the state of assignments: one list with its paging, one upload for each lesson or topic,
 * and the last error from deleting. The exported reducer passes every action through a part for
 * each of these and builds a new state if one of them changed. The list also follows uploads,
 * deletions and comments, so it stays right without being loaded again. Epics read it through
 * getAssignmentsListState, which has an empty list ready for when there is no state yet.
 */
import { type Id, isSameId } from '@/common/records';
import type { AssignmentRecord } from '@/records/learndash';
import { type AnyAction, isAction } from '@/store/actions';
import type { LoadingState } from '@/store/listState';
import type { RootState } from '@/store/state';

import type { UploadFile } from './assignmentActions';

/** What the member handed in for the lesson or topic that asked last: one list for the whole app. */
interface AssignmentsList {
  /**
   * Null until a first answer or an upload fills it, which differs from an empty list.
   */
  data: readonly AssignmentRecord[] | null;
  lesson_topic_id: Id | null; // whose assignments these are
  loadingState: LoadingState;
  error: string | null;
  isLastPage: boolean;
  lastLoadedPage: number;
}

export interface UploadState {
  /**
   * Null before an upload has begun, false once it has ended or been cancelled.
   */
  loading: boolean | null;
  success: boolean;
  error: string | null;
  progress: number; // per cent
  /**
   * Kept after a failure or a cancel too, so the file is still at hand.
   */
  assignment?: UploadFile;
}

/** By lesson or topic: the one that began there last. */
type Uploads = Readonly<Record<string, UploadState>>;

interface AssignmentsState {
  assignmentsList: AssignmentsList;
  uploads: Uploads;
  deleteError: string | null;
}

declare module '@/store/state' {
  interface RootState {
    assignments?: AssignmentsState;
  }
}

const noList: AssignmentsList = {
  data: null,
  lesson_topic_id: null,
  loadingState: 'idle',
  error: null,
  isLastPage: false,
  lastLoadedPage: 0,
};
/**
 * Stands for a place where nothing has been uploaded, and is the state its first upload step
 * starts from.
 */
export const noUpload: UploadState = { loading: null, success: false, error: null, progress: 0 };

interface Commented {
  comment: { post?: Id };
  isAssignmentComments?: boolean;
}

/** Answers to a deleted comment stay, and count. */
function countComments(
  state: AssignmentsList,
  { comment, isAssignmentComments }: Commented,
  change: 1 | -1,
): AssignmentsList {
  // Comments on lessons, and those without a post, leave the state object as it is. Otherwise
  // `post` is taken as the assignment's id. The count is text and goes back as text: "3" becomes
  // "4" after a new comment, and a missing count is taken as 0 and becomes "1".
  if (!isAssignmentComments || !comment.post || !state.data) return state;
  const data = state.data.map(record =>
    isSameId(record.id, comment.post)
      ? { ...record, comments_count: String((Number(record.comments_count) || 0) + change) }
      : record,
  );
  return { ...state, data };
}

function assignmentsList(state: AssignmentsList, action: AnyAction): AssignmentsList {
  // A refresh resets the paging at once, but the old records stay until the answer replaces them.
  if (isAction(action, 'ASSIGNMENT_REQUEST'))
    return { ...state, ...(action.refresh && { isLastPage: false, lastLoadedPage: 0 }), error: null };
  if (isAction(action, 'ASSIGNMENT_REQUEST_LOADING'))
    return { ...state, loadingState: action.refresh ? 'refreshing' : 'loading', error: null };
  if (isAction(action, 'ASSIGNMENT_REQUEST_SUCCESS')) {
    const { data, refresh, lesson_topic_id, isLastPage, lastLoadedPage } = action;
    // Without `refresh` the new page goes behind what is there: 10 records and 4 more make 14.
    // Asking for another lesson or topic therefore needs `refresh`, or its records would join
    // those of the one before.
    const earlier = refresh ? [] : (state.data ?? []);
    return {
      ...state,
      data: [...earlier, ...data],
      lesson_topic_id,
      isLastPage,
      lastLoadedPage,
      loadingState: 'idle',
    };
  }
  if (isAction(action, 'ASSIGNMENT_REQUEST_FAILURE'))
    return { ...state, loadingState: 'idle', error: action.error };
  if (isAction(action, 'ASSIGNMENT_UPLOAD_SUCCESS')) {
    // An upload may end after the list has moved to another lesson or topic. Its record is put in
    // front only if the list is still that of its own place.
    const isOwn = isSameId(action.lesson_topic_id, state.lesson_topic_id);
    return action.data && isOwn ? { ...state, data: [action.data, ...(state.data ?? [])] } : state;
  }
  if (isAction(action, 'ASSIGNMENT_DELETE_SUCCESS')) {
    const removed = action.assignment.previous?.id;
    // Without an id nothing is removed, and a list that was never loaded stays null.
    return removed ? { ...state, data: state.data?.filter(({ id }) => id !== removed) ?? null } : state;
  }
  if (isAction(action, 'COURSE_COMMENT_SUCCESS')) return countComments(state, action, 1);
  if (isAction(action, 'COURSE_COMMENT_DELETE_SUCCESS')) return countComments(state, action, -1);
  return state;
}

function uploadState(state: UploadState, action: AnyAction): UploadState {
  // Builds the state anew instead of spreading the old one, so the error and per cent of an
  // earlier upload don't show on this one.
  if (isAction(action, 'ASSIGNMENT_UPLOADING'))
    return { success: false, error: null, loading: true, progress: 0, assignment: action.assignment };
  if (isAction(action, 'ASSIGNMENT_UPLOADING_PROGRESS')) return { ...state, progress: action.progress };
  if (isAction(action, 'ASSIGNMENT_UPLOAD_SUCCESS')) return { ...state, loading: false, success: true };
  if (isAction(action, 'ASSIGNMENT_UPLOAD_FAILURE'))
    return { ...state, loading: false, error: action.errorCode };
  // The file and the per cent reached stay as they were.
  if (isAction(action, 'ASSIGNMENT_UPLOAD_CANCEL'))
    return { ...state, success: false, error: null, loading: false };
  return state;
}

const uploadSteps = [
  'ASSIGNMENT_UPLOADING',
  'ASSIGNMENT_UPLOADING_PROGRESS',
  'ASSIGNMENT_UPLOAD_SUCCESS',
  'ASSIGNMENT_UPLOAD_FAILURE',
  'ASSIGNMENT_UPLOAD_CANCEL',
] as const;

/**
 * Other actions get the same object back, and a step copies just the entry of its own place, so
 * uploads in different places don't disturb each other.
 */
function uploadsAfter(uploads: Uploads, action: AnyAction): Uploads {
  if (!isAction(action, ...uploadSteps)) return uploads;
  // As text, the ids 12 and "12" lead to the same entry.
  const place = String(action.lesson_topic_id);
  return { ...uploads, [place]: uploadState(uploads[place] ?? noUpload, action) };
}

const initialState: AssignmentsState = {
  assignmentsList: noList,
  uploads: {},
  deleteError: null,
};

export const assignments = (state: AssignmentsState = initialState, action: AnyAction): AssignmentsState => {
  const list = assignmentsList(state.assignmentsList, action);
  const uploads = uploadsAfter(state.uploads, action);
  // A new attempt to delete clears the error of the one before.
  const deleteError = isAction(action, 'ASSIGNMENT_DELETE_FAILURE')
    ? action.error
    : isAction(action, 'ASSIGNMENT_DELETE')
      ? null
      : state.deleteError;
  // Returning the old object when nothing changed spares whoever compares states by reference.
  const isSame =
    list === state.assignmentsList && uploads === state.uploads && deleteError === state.deleteError;
  return isSame ? state : { assignmentsList: list, uploads, deleteError };
};

export const getAssignmentsListState = ({ assignments: state }: RootState): AssignmentsList =>
  state?.assignmentsList ?? noList;
export const getAssignments = (state: RootState) => getAssignmentsListState(state).data;
