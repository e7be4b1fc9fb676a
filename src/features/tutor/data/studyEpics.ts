import { orGone } from '@/api/orGone';
import { isRefusal, messageToShow } from '@/common/errors';
import { lettersOf } from '@/common/sameLetters';
import { asHtml } from '@/common/storedText';
import { t } from '@/config/languages/i18n';
import type { TutorAssignmentRecord, TutorCommentRecord } from '@/records/tutor';
import { getOwnId } from '@/store/ownId';
import type { Made } from '@/store/sending/matching';
import { changeOnce, sendOnce } from '@/store/sendOnce';
import type { RootState } from '@/store/state';
import { tell } from '@/ui/toasts/tell';

import { answerPlace, forgetSentText } from '../useUnsentText';
import { isTaken } from './attemptOnSite';
import * as actionsOf from './studyActions';
import { createIdEpic, createTutorEpic } from './tutorRequest';
import { getTutor } from './tutorSlice';

export const singleLessonDetail = createIdEpic(
  ['TUTOR_SINGLE_LESSON_REQUEST', 'TUTOR_SINGLE_LESSON_COMPLETE_SUCCESS'],
  'getTutorSingleLesson',
  actionsOf.singleLessonLoading,
  actionsOf.singleLessonSuccess,
  actionsOf.singleLessonFailure,
);

export const tutorCompleteSingleLesson = createIdEpic(
  ['TUTOR_SINGLE_LESSON_COMPLETE_REQUEST'],
  'completeTutorSingleLesson',
  actionsOf.singleLessonCompleteLoading,
  actionsOf.singleLessonCompleteSuccess,
  (id, message) => {
    tell(messageToShow(message, t), 'error'); // also to those who have gone on
    return actionsOf.singleLessonCompleteFailure(id, message);
  },
);

export const tutorLessonComments = createIdEpic(
  ['TUTOR_LESSON_COMMENTS_REQUEST', 'TUTOR_LESSON_COMMENTS_POST_SUCCESS'],
  'getTutorLessonComments',
  actionsOf.tutorLessonCommentsLoading,
  actionsOf.tutorLessonCommentsSuccess,
  actionsOf.tutorLessonCommentsFailure,
);

/** Of an author the site tells the name alone. */
function isByMember({ author }: TutorCommentRecord, { user }: RootState) {
  const { name, profile_name, display_name } = user.userObject ?? {};
  return [name, profile_name, display_name].some(each => each && lettersOf(each) === lettersOf(author));
}

const madeOf = (state: RootState, place: unknown, record: TutorCommentRecord): Made<TutorCommentRecord> => ({
  author: isByMember(record, state) ? getOwnId(state) : undefined,
  place,
  text: record.content.rendered,
  date: record.date,
  record,
});

export const postTutorLessonComments = createTutorEpic(['TUTOR_LESSON_COMMENTS_POST_REQUEST'], {
  call: (api, { id, content, replyId }, headers, state) =>
    sendOnce({
      state,
      kind: 'lesson comment',
      place: [id, replyId],
      text: asHtml(content),
      send: () => api.postTutorLessonComment(id, asHtml(content), replyId, headers),
      look: () =>
        api
          .getTutorLessonComments(id, headers)
          .then(comments =>
            comments.flatMap(comment => [
              madeOf(state, [id, undefined], comment),
              ...(comment.replies ?? []).map(reply => madeOf(state, [id, comment.id], reply)),
            ]),
          ),
    }),
  loading: ({ id }) => actionsOf.tutorLessonCommentsPostLoading(id),
  success: ({ id, replyId }, comment) => actionsOf.tutorLessonCommentsPostSuccess(id, comment, replyId),
  failure: ({ id }, message) => actionsOf.tutorLessonCommentsPostFailure(id, message),
});

/** A quiz is also loaded again for its result; the member waits for one or the other. */
export const tutorQuizDetail = createTutorEpic(['TUTOR_SINGLE_QUIZ_REQUEST', 'TUTOR_QUIZ_RESULT_REQUEST'], {
  call: (api, { id }, headers) => api.getTutorSingleQuiz(id, headers),
  loading: ({ type, id }) =>
    type === 'TUTOR_QUIZ_RESULT_REQUEST' ? actionsOf.quizResultLoading(id) : actionsOf.quizDetailLoading(id),
  success: ({ id }, quiz) => actionsOf.quizDetailSuccess(id, quiz),
  failure: ({ type, id }, message) =>
    type === 'TUTOR_QUIZ_RESULT_REQUEST'
      ? actionsOf.quizResultFailure(id, message)
      : actionsOf.quizDetailFailure(id, message),
});

export const tutorQuizStart = createTutorEpic(['TUTOR_QUIZ_START_REQUEST'], {
  // Another device may have begun an attempt since the quiz was loaded: the site hands that one out again.
  call: (api, { id }, headers) =>
    api.getTutorSingleQuiz(id, headers).then(async ({ quiz_activity: activity }) => ({
      wentOn: activity?.quiz_attempts?.[0]?.attempt_status === 'attempt_started',
      quiz: await api.startTutorQuiz(id, headers).promise,
    })),
  loading: ({ id }) => actionsOf.tutorQuizStartLoading(id),
  success: ({ id }, { quiz, wentOn }) => actionsOf.tutorQuizStartSuccess(id, quiz, wentOn),
  failure: ({ id }, message) => actionsOf.tutorQuizStartFailure(id, message),
});

export const tutorQuizComplete = createTutorEpic(['TUTOR_QUIZ_COMPLETE_REQUEST'], {
  // The site takes an attempt once. Where it has taken this one, the result is there: only its answer got lost, or
  // another device has been quicker, whose refusal says so.
  call: (api, { id, data }, headers, state) => {
    const attempt = getTutor(state).quizzes.byId.get(String(id))?.quiz_activity?.quiz_attempts?.[0]
      ?.attempt_id;
    return api
      .completeTutorQuiz(id, data, headers)
      .then(quiz => ({ quiz, isLate: false }))
      .catch(async (error: unknown) => {
        const quiz = await api.getTutorSingleQuiz(id, headers).promise.catch(() => undefined);
        if (quiz && isTaken(quiz, attempt)) return { quiz, isLate: isRefusal(error) };
        throw error;
      });
  },
  loading: ({ id }) => actionsOf.tutorQuizCompleteLoading(id),
  success: ({ id }, { quiz, isLate }) => actionsOf.tutorQuizCompleteSuccess(id, quiz, isLate),
  failure: ({ id }, message) => actionsOf.tutorQuizCompleteFailure(id, message),
});

export const tutorAttemptDetails = createIdEpic(
  ['TUTOR_ATTEMPT_DETAILS_REQUEST'],
  'getTutorAttemptDetails',
  actionsOf.tutorAttemptDetailsLoading,
  actionsOf.tutorAttemptDetailsSuccess,
  actionsOf.tutorAttemptDetailsFailure,
);

export const tutorSingleAssignmentDetail = createIdEpic(
  ['TUTOR_ASSIGNMENT_REQUEST'],
  'getTutorSingleAssignment',
  actionsOf.assignmentLoading,
  actionsOf.assignmentSuccess,
  actionsOf.assignmentFailure,
);

export const tutorStartAssignment = createIdEpic(
  ['TUTOR_ASSIGNMENT_START_REQUEST'],
  'getTutorStartAssignment',
  actionsOf.assignmentStartLoading,
  actionsOf.assignmentStartSuccess,
  actionsOf.assignmentStartFailure,
);

export const tutorSubmitAssignment = createTutorEpic(['TUTOR_ASSIGNMENT_SUBMIT_REQUEST'], {
  call(api, { id, submittingId, content, files }, headers, state) {
    const send = () => api.postTutorAssignment(id, submittingId, content, files, headers);
    if (files.length === 0) return send(); // the same text once more changes nothing
    const filesOf = (record?: TutorAssignmentRecord) => record?.my_assignment?.attached_files?.length ?? 0;
    const before = filesOf(getTutor(state).assignment.byId.get(id));
    return changeOnce({
      state,
      kind: 'tutor assignment',
      place: [id, submittingId],
      wanted: [content, ...files.map(({ name }) => name)].join(' '),
      send,
      look: () =>
        api
          .getTutorSingleAssignment(id, headers)
          .then(record => (filesOf(record) >= before + files.length ? record : undefined)),
    });
  },
  loading: ({ id }) => actionsOf.assignmentSubmitLoading(id),
  success({ id, isNew }, answer, state) {
    forgetSentText(state, answerPlace(id));
    const message = isNew ? 'assignment:handedIn' : 'assignment:updateMessage';
    return actionsOf.assignmentSubmitSuccess(id, answer, message);
  },
  failure: ({ id }, message) => actionsOf.assignmentSubmitFailure(id, message),
});

export const tutorAssignmentDeleteAttachment = createTutorEpic(
  ['TUTOR_ASSIGNMENT_ATTACHMENT_DELETE_REQUEST'],
  {
    call: (api, { id, submittingId, file }, headers) =>
      orGone(api.deleteAssignmentAttachment(id, submittingId, { file_name: file }, headers), {}),
    loading: ({ file }) => actionsOf.tutorDeleteAttachmentLoading(file),
    success: ({ id, file, url }, answer) => actionsOf.tutorDeleteAttachmentSuccess(file, answer, url, id),
    failure: ({ file }, message) => actionsOf.tutorDeleteAttachmentFailure(file, message),
  },
);
