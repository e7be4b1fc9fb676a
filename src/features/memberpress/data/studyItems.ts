/*
 * Keeps the lessons, assignments and quizzes that were fetched, and how loading, starting,
 * completing and handing in stand. The three reducers work alike: records lie in a Map with ids as
 * text, the helpers from loadFlags update the loading sets, and an action that matches nothing
 * returns the state unchanged. A hand-in goes from underWay to done or refused in handIns. When it
 * fails, open decides whether the message is also put in untold; open is set when a record starts
 * loading and cleared when its screen is left.
 */
import { Map, Set } from 'immutable';

import { type Id, isSameId } from '@/common/records';
import type { Outcomes } from '@/kits/courses/outcomes';
import type { MpAssignmentRecord, MpLessonRecord, MpQuizRecord } from '@/records/memberpress';
import { type AnyAction, isAction } from '@/store/actions';

import { type LoadFlags, nowLoaded, nowLoading, notLoaded } from './loadFlags';
import type { QuizErrors } from './studyActions';

/**
 * One object can serve all three states, because Immutable's sets never change in place.
 */
const noFlags: LoadFlags = { loading: Set(), loaded: Set() };

export interface SingleLessonState extends LoadFlags {
  lessons: Map<string, MpLessonRecord>;
  errorMessage?: string;
  /**
   * Id of the lesson being completed, or null when there is none. The states for assignments and
   * quizzes leave theirs undefined instead.
   */
  completing: Id | null;
}

export const noLessons: SingleLessonState = { ...noFlags, lessons: Map(), completing: null };

export function singleLesson(state: SingleLessonState = noLessons, action: AnyAction): SingleLessonState {
  // A new load clears the last error and the completion mark, even if the mark belongs to another
  // lesson.
  if (isAction(action, 'MP_LMS_FETCH_SINGLE_LESSON_LOADING'))
    return { ...state, ...nowLoading(state, action.id), errorMessage: undefined, completing: null };
  if (isAction(action, 'MP_LMS_FETCH_SINGLE_LESSON_SUCCESS')) {
    // The loaded flag goes by the id that was asked for, the record by the id it carries itself.
    // Keys are always made text, because an Immutable Map takes 5 and '5' for different keys.
    const { id, response } = action;
    return {
      ...state,
      ...nowLoaded(state, id),
      lessons: state.lessons.set(String(response.id), response),
    };
  }
  if (isAction(action, 'MP_LMS_FETCH_SINGLE_LESSON_FAILURE'))
    return { ...state, ...notLoaded(state, action.id), errorMessage: action.errorMessage };

  if (isAction(action, 'MP_LMS_SINGLE_LESSON_COMPLETE_REQUEST_LOADING'))
    return { ...state, completing: action.id };
  if (isAction(action, 'MP_LMS_SINGLE_LESSON_COMPLETE_REQUEST_SUCCESS')) {
    // The success itself marks the lesson as completed; nothing is read from the answer.
    const lessons = state.lessons.update(String(action.id), lesson => ({
      ...(lesson as MpLessonRecord),
      completed: true,
    }));
    return { ...state, lessons, completing: null };
  }
  if (isAction(action, 'MP_LMS_SINGLE_LESSON_COMPLETE_FAILURE'))
    return { ...state, errorMessage: action.errorMessage, completing: null };
  return state;
}

/** What a member took back to hand it in anew stays at hand. */
export type StoredAssignment = MpAssignmentRecord & {
  /**
   * Filled when a deletion succeeds. A new fetch replaces the stored record as a whole, and this
   * field goes with it.
   */
  previousSubmission?: MpAssignmentRecord['submission'];
};

export interface SingleAssignmentState extends LoadFlags {
  assignments: Map<string, StoredAssignment>;
  starting?: Id;
  completing?: Id;
  submissionDeleting?: Id; // of the submission
  errorMessage?: string;
  /**
   * One entry for each assignment, by its id as text. While completing holds a single id, this
   * keeps the outcomes of several hand-ins apart.
   */
  handIns: Outcomes<{
    errorMessage: string;
    isRefused: boolean; // the site has looked at the work and won't take it
  }>;
  successMessage?: string; // key of a text
  open?: Id; // on a screen, which tells by itself what becomes of its work
  untold?: string; // why work didn't arrive whose screen was left
}

export const noAssignments: SingleAssignmentState = { ...noFlags, assignments: Map(), handIns: Map() };

export function singleAssignment(
  state: SingleAssignmentState = noAssignments,
  action: AnyAction,
): SingleAssignmentState {
  // Merges fields into an assignment the store knows. An unknown id gives back the same map, so no
  // half-filled record comes about. fields is a function because a deletion has to read the known
  // submission in order to move it.
  const change = (id: Id, fields: (known: StoredAssignment) => Partial<StoredAssignment>) => {
    const known = state.assignments.get(String(id));
    return known ? state.assignments.set(String(id), { ...known, ...fields(known) }) : state.assignments;
  };
  // To be spread after the old state: a key that is there with undefined still overwrites, and
  // that is what clears the three messages.
  const calm = { errorMessage: undefined, successMessage: undefined, untold: undefined };
  // Asking for an assignment is also what marks it as open. Only one can be open at a time, so the
  // next one takes its place.
  if (isAction(action, 'MP_LMS_FETCH_SINGLE_ASSIGNMENT_LOADING'))
    return { ...state, ...nowLoading(state, action.id), errorMessage: undefined, open: action.id };
  if (isAction(action, 'MP_LMS_FETCH_SINGLE_ASSIGNMENT_SUCCESS')) {
    const { id, response } = action;
    const assignments = state.assignments.set(String(response.id), response);
    return { ...state, ...nowLoaded(state, id), assignments };
  }
  if (isAction(action, 'MP_LMS_FETCH_SINGLE_ASSIGNMENT_FAILURE'))
    return { ...state, ...notLoaded(state, action.id), errorMessage: action.errorMessage };

  if (isAction(action, 'MP_LMS_SINGLE_ASSIGNMENT_START_REQUEST_LOADING'))
    return { ...state, starting: action.id, errorMessage: undefined };
  if (isAction(action, 'MP_LMS_SINGLE_ASSIGNMENT_START_REQUEST_SUCCESS'))
    return { ...state, starting: undefined };
  if (isAction(action, 'MP_LMS_SINGLE_ASSIGNMENT_START_FAILURE'))
    return { ...state, starting: undefined, errorMessage: action.errorMessage };

  if (isAction(action, 'MP_LMS_SINGLE_ASSIGNMENT_COMPLETE_REQUEST_LOADING'))
    return {
      ...state,
      ...calm,
      completing: action.id,
      handIns: state.handIns.set(String(action.id), { state: 'underWay' }),
    };
  // The answer is laid over the known record, so fields it doesn't name, such as
  // previousSubmission, stay as they were.
  if (isAction(action, 'MP_LMS_SINGLE_ASSIGNMENT_COMPLETE_REQUEST_SUCCESS'))
    return {
      ...state,
      assignments: change(action.id, () => action.response),
      completing: undefined,
      handIns: state.handIns.set(String(action.id), { state: 'done' }),
      successMessage: 'assignment:handedIn',
    };
  if (isAction(action, 'MP_LMS_SINGLE_ASSIGNMENT_COMPLETE_FAILURE')) {
    const { id, errorMessage, isRefused } = action;
    const handIns = state.handIns.set(String(id), { state: 'refused', errorMessage, isRefused });
    // With assignment 12 open, a failure of 12 leaves untold undefined, while a failure of 9 puts
    // its message there. errorMessage is set in both cases.
    const untold = isSameId(state.open, id) ? undefined : errorMessage;
    return { ...state, completing: undefined, errorMessage, handIns, untold };
  }

  if (isAction(action, 'MP_LMS_SINGLE_ASSIGNMENT_SUBMISSION_DELETE_LOADING'))
    return { ...state, errorMessage: undefined, submissionDeleting: action.submisstionId };
  if (isAction(action, 'MP_LMS_SINGLE_ASSIGNMENT_SUBMISSION_DELETE_SUCCESS')) {
    // The function gets the record as it was before the change, so one step can both move the
    // submission aside and empty its place.
    const assignments = change(action.id, ({ submission }) => ({
      previousSubmission: submission,
      submission: undefined,
    }));
    return { ...state, submissionDeleting: undefined, assignments };
  }
  if (isAction(action, 'MP_LMS_SINGLE_ASSIGNMENT_SUBMISSION_DELETE_FAILURE'))
    return { ...state, submissionDeleting: undefined, errorMessage: action.errorMessage };
  // handIns is left alone, so a hand-in still under way can be followed to its end. As open is
  // cleared, its failure would then go to untold.
  if (isAction(action, 'MP_LMS_SINGLE_ASSIGNMENT_LEAVE_SCREEN'))
    return { ...state, ...calm, open: undefined };
  return state;
}

export interface QuizState extends LoadFlags {
  quizzes: Map<string, MpQuizRecord>;
  errors?: QuizErrors; // an empty record: the last attempt was taken
  errorMessage?: string;
  completing?: Id;
  handIns: Outcomes<{ errors: QuizErrors; errorMessage: string }>;
  /**
   * Holds ids as text. Unlike the single open assignment, several quizzes can be in here at once.
   */
  open: Set<string>; // on a screen, which tells by itself what becomes of its answers
  untold?: string; // why answers didn't arrive whose screen has closed
}

/**
 * Clearing the errors puts back this same object each time, so a comparison by reference sees no
 * change where nothing was wrong before.
 */
const nothingWrong = {};
const noQuizzes: QuizState = {
  ...noFlags,
  quizzes: Map(),
  errors: nothingWrong,
  handIns: Map(),
  open: Set(),
};

export function quiz(state: QuizState = noQuizzes, action: AnyAction): QuizState {
  // Unlike the function of this name for assignments, this one also makes an entry for an id the
  // map doesn't have: known is undefined then and spreads to nothing.
  const change = (id: Id, fields: Partial<MpQuizRecord>) =>
    state.quizzes.update(String(id), known => ({ ...(known as MpQuizRecord), ...fields }));
  const calm = { errors: nothingWrong, errorMessage: undefined, untold: undefined };
  // Drops the finished outcome of one quiz and keeps all others. If quiz 4 is done and 5 is
  // refused, withoutOld(5) leaves only 4. If 5 is underWay, both stay, since its result is still
  // to come.
  const withoutOld = (id: Id) =>
    state.handIns.filter(({ state: now }, of) => now === 'underWay' || of !== String(id));

  // Removing the id from open matters for answers still on their way: if they fail after this, the
  // message goes to untold.
  if (isAction(action, 'MP_LMS_SINGLE_QUIZ_LEAVE_SCREEN'))
    return {
      ...state,
      ...calm,
      quizzes: change(action.id, { answers: [] }),
      handIns: withoutOld(action.id),
      open: state.open.delete(String(action.id)),
    };
  if (isAction(action, 'MP_LMS_SINGLE_QUIZ_LOADING'))
    return {
      ...state,
      ...nowLoading(state, action.id),
      ...calm,
      handIns: withoutOld(action.id),
      open: state.open.add(String(action.id)),
    };
  if (isAction(action, 'MP_LMS_SINGLE_QUIZ_SUCCESS')) {
    // Filed under the id that was asked for, unlike lessons and assignments, which go by the id in
    // the answer.
    const { id, data } = action;
    return { ...state, ...nowLoaded(state, id), quizzes: state.quizzes.set(String(id), data) };
  }
  if (isAction(action, 'MP_LMS_SINGLE_QUIZ_FAILURE'))
    return { ...state, ...notLoaded(state, action.id), errorMessage: action.errorMessage };

  if (isAction(action, 'MP_LMS_SINGLE_QUIZ_SUBMIT_LOADING'))
    return {
      ...state,
      ...calm,
      completing: action.id,
      handIns: state.handIns.set(String(action.id), { state: 'underWay' }),
    };
  if (isAction(action, 'MP_LMS_SINGLE_QUIZ_SUBMIT_SUCCESS'))
    return {
      ...state,
      completing: undefined,
      handIns: state.handIns.set(String(action.id), { state: 'done' }),
      quizzes: change(action.id, action.data),
    };
  if (isAction(action, 'MP_LMS_SINGLE_QUIZ_SUBMIT_FAILURE')) {
    const { id, errors, errorMessage } = action;
    const handIns = state.handIns.set(String(id), { state: 'refused', errors, errorMessage });
    // open holds text, so the id must be made text first: has(7) would miss '7', and the message
    // would land in untold although the screen is there.
    const untold = state.open.has(String(id)) ? undefined : errorMessage;
    return { ...state, completing: undefined, errors, errorMessage, handIns, untold };
  }
  return state;
}
