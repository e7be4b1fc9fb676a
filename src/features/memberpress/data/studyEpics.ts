/*
 * Turns study requests for lessons, assignments and quizzes into calls to the site and into the
 * actions that report how they went. Each epic gives createMpEpic the description of one run: the
 * action for loading, the request, and what to make of a success or a failure. Handing in work and
 * quiz answers goes through changeOnce instead of straight to the API, with a send that submits
 * and a look that finds out what the site already has. A refusal can come inside an ordinary
 * answer, so the success handlers of those two check the answer before they report success.
 */
import { orGone } from '@/api/orGone';
import { messageToShow } from '@/common/errors';
import type { Id } from '@/common/records';
import { fromPhp } from '@/common/records';
import type { FormBody } from '@/platform/http/types';
import type { ErrorRecord } from '@/records/common';
import type { MpQuizRecord } from '@/records/memberpress';
import type { ActionOf } from '@/store/actions';
import { holdsSame } from '@/store/sending/matching';
import { changeOnce } from '@/store/sendOnce';
import { tell } from '@/ui/toasts/tell';

import { createMpEpic, type MpContext } from './createMpEpic';
import { keptWork } from './keptWork';
import { triesOf } from './quizOnSite';
import * as act from './studyActions';

export const mpFetchSingleLesson = createMpEpic(
  'MP_LMS_FETCH_SINGLE_LESSON_REQUEST',
  ({ id }, { api, member, headers }) => ({
    loading: act.singleLessonLoading(id),
    request: api.mpFetchSingleLesson(id, member, headers),
    success: ({ data }) => act.singleLessonSuccess(id, data),
    failure: message => act.singleLessonFailure(id, message),
  }),
);

/** The site answers with the record, or only that it's done. */
const changesIn = <T extends object>(answer: T | true) => (answer === true ? {} : answer);

/** Only members start something. */
export const mpSingleLessonStart = createMpEpic(
  'MP_LMS_SINGLE_LESSON_START_REQUEST',
  ({ id }, { state, api, member, headers }) =>
    state.auth.isLoggedIn && member.user_id
      ? {
          loading: act.singleLessonStartRequestLoading(id),
          request: api.mpSingleLessonStart(id, member, headers),
          // A bare true becomes {} here, so the action carries an object in either case.
          success: ({ data }) => act.singleLessonStartRequestSuccess(id, changesIn(data)),
          failure: message => act.singleLessonStartRequestFailure(id, message),
        }
      : undefined,
);

export const mpSingleLessonComplete = createMpEpic(
  'MP_LMS_SINGLE_LESSON_COMPLETE_REQUEST',
  ({ id, courseId }, { api, member, headers, t }) => ({
    loading: act.singleLessonCompleteRequestLoading(id),
    request: api.mpSingleLessonComplete(id, member, headers),
    success: ({ data }) => act.singleLessonCompleteRequestSuccess(id, courseId, changesIn(data)),
    // The message goes two ways: put through messageToShow for the toast, and as it came into the
    // failure action, which clears the completion mark in the store.
    failure(message) {
      tell(messageToShow(message, t), 'error'); // also to those who have gone on
      return act.singleLessonCompleteRequestFailure(id, message);
    },
  }),
);

export const mpFetchSingleAssignment = createMpEpic(
  'MP_LMS_FETCH_SINGLE_ASSIGNMENT_REQUEST',
  ({ id }, { api, member, headers }) => ({
    loading: act.singleAssignmentLoading(id),
    request: api.mpFetchSingleAssignment(id, member, headers),
    success: ({ data }) => act.singleAssignmentSuccess(id, data),
    failure: message => act.singleAssignmentFailure(id, message),
  }),
);

export const mpSingleAssignmentStart = createMpEpic(
  'MP_LMS_SINGLE_ASSIGNMENT_START_REQUEST',
  ({ id }, { state, api, member, headers }) =>
    state.auth.isLoggedIn && member.user_id
      ? {
          loading: act.singleAssignmentStartRequestLoading(id),
          request: api.mpSingleAssignmentStart(id, member, headers),
          success: ({ data }) => act.singleAssignmentStartRequestSuccess(id, changesIn(data)),
          failure: message => act.singleAssignmentStartRequestFailure(id, message),
        }
      : undefined,
);

/** The site says no in an answer that looks like any other. */
const refusalIn = (answer: object | null | undefined) => (answer as Partial<ErrorRecord> | null)?.data;

/** A second try would be refused, or lie there beside the first. */
function handInOnce(
  id: Id,
  submission: ActionOf<'MP_LMS_SINGLE_ASSIGNMENT_COMPLETE_REQUEST'>['data'],
  { state, api, member, headers }: Omit<MpContext, 't'>,
) {
  // A missing submission leaves all three fields undefined. JSON.stringify writes undefined in an
  // array as null, so wanted is still a proper text then: [null,null,null]. Of a file only the
  // name takes part.
  const { file, upload_url: link, essayContent: essay } = submission ?? {};
  // The submission the store knew before anything was sent. Without it, look couldn't tell a new
  // submission from the one that was already there.
  const before = fromPhp(state.mplms.singleAssignment.assignments.get(String(id))?.submission).id;
  return changeOnce({
    state,
    kind: 'work',
    place: id,
    wanted: JSON.stringify([file?.name, link, essay]),
    send: () => api.mpSingleAssignmentComplete(member.user_id ?? '', id, submission, headers),
    look: () =>
      api.mpFetchSingleAssignment(id, member, headers).then(answer => {
        const { id: now, assignment_content: content } = fromPhp(answer.data.submission);
        // The text is compared only when an essay is being handed in. A file or link has nothing
        // to compare here and is judged by the new id alone.
        const isOther = essay && !holdsSame(content ?? '', essay); // from another device
        // With 7 as the id from before, finding 7 again means nothing new has arrived and gives
        // undefined, as does finding no id. Finding 9 gives the answer, unless its essay is a
        // different one.
        return now && now !== before && !isOther ? answer : undefined;
      }),
  });
}

export const mpSingleAssignmentComplete = createMpEpic(
  'MP_LMS_SINGLE_ASSIGNMENT_COMPLETE_REQUEST',
  ({ id, courseId, data: submission }, { state, api, member, headers }) => ({
    loading: act.singleAssignmentCompleteRequestLoading(id),
    request: handInOnce(id, submission, { state, api, member, headers }),
    success({ data }) {
      // The presence of errors alone decides. Even an empty list counts as a refusal, with
      // 'Unknown error' as its message. Kept work is forgotten only when there are none, so
      // refused work isn't dropped here.
      const errors = refusalIn(data)?.errors;
      if (!errors) keptWork.forgetSent(state, String(id)); // the member may have left the assignment
      return errors
        ? act.singleAssignmentCompleteRequestFailure(id, errors[0]?.message || 'Unknown error', true)
        : act.singleAssignmentCompleteRequestSuccess(id, courseId, data);
    },
    // The third argument is left out here: the request itself failed, which isn't the site's
    // verdict on the work.
    failure: message => act.singleAssignmentCompleteRequestFailure(id, message),
  }),
);

export const deleteAssignmentSubmission = createMpEpic(
  'MP_LMS_SINGLE_ASSIGNMENT_SUBMISSION_DELETE_REQUEST',
  ({ id, submisstionId }, { api, member }) => ({
    loading: act.singleAssignmentDeleteLoading(submisstionId),
    request: orGone<unknown>(
      api.mpDeleteSingleAssignmentSubmisstionDelete(member.user_id ?? '', id, submisstionId),
      {},
    ),
    // Loading and failure go by the submission's id, but success needs the assignment's id too:
    // the reducer looks up the assignment by it to take the submission out of the record.
    success: () => act.singleAssignmentDeleteSuccess(id, submisstionId),
    failure: message => act.singleAssignmentDeleteFailure(submisstionId, message),
  }),
);

export const mpFetchSingleQuiz = createMpEpic(
  'MP_LMS_SINGLE_QUIZ_REQUEST',
  ({ id }, { api, member, headers }) => ({
    loading: act.singleQuizLoading(id),
    request: api.mpFetchSingleQuiz(id, member, headers),
    success: ({ data }) => act.singleQuizSuccess(id, data),
    failure: message => act.singleQuizFailure(id, message),
  }),
);

/** A second try would cost a second attempt. */
function submitOnce(id: Id, form: FormBody, before: number, { state, api, member, headers }: MpContext) {
  return changeOnce<Partial<MpQuizRecord>>({
    state,
    kind: 'quiz',
    place: id,
    wanted: JSON.stringify(form),
    // Unwraps the answer so that send and look both give a bare record, which is what success
    // receives.
    send: () => api.mpSubmitQuiz(id, form, headers).then(({ data }) => data),
    look: () =>
      api.mpFetchSingleQuiz(id, member, headers).then(({ data }) => {
        const { id: attempt_id } = fromPhp(data.attempt);
        // An attempt counts as this one only if the number of tries has grown. With before at 2, a
        // quiz that still shows 2 tries gives undefined, and one that shows 3 gives the record.
        const isTaken = attempt_id && triesOf(data) > before;
        // A fetched quiz holds the id inside attempt. It's copied to attempt_id because success
        // below tells a taken quiz by that field, and would report a failure without it.
        return isTaken ? { ...data, attempt_id } : undefined;
      }),
  });
}

export const mpSubmitQuiz = createMpEpic<'MP_LMS_SINGLE_QUIZ_SUBMIT_REQUEST', Partial<MpQuizRecord>>(
  'MP_LMS_SINGLE_QUIZ_SUBMIT_REQUEST',
  ({ id, courseId, data: form, before }, context) => ({
    loading: act.submitQuizLoading(id),
    request: submitOnce(id, form, before, context),
    // Without an attempt_id the answer counts as a failure, whatever else it holds. The message
    // stays empty then, and the errors come from the answer, if it has them.
    success: data =>
      data?.attempt_id
        ? act.submitQuizSuccess(id, courseId, data)
        : act.submitQuizFailure(id, '', refusalIn(data)?.errors),
    // The error may carry the site's own list of errors. When it doesn't, the message takes its
    // place, so the failure still has something to show for errors.
    failure: (message, error) =>
      act.submitQuizFailure(id, message, refusalIn(error as object | null)?.errors ?? message),
  }),
);
