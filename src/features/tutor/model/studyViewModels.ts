/*
 * Maps the records behind a course's pages, from lessons, quizzes and assignments to
 * announcements, reviews and questions, to the shapes that are drawn. The first three go through
 * `orEmpty`, so they accept a missing record and answer with an empty one; the others need a
 * record. The functions are pure and remember nothing: each call with a record builds a new
 * object, and whoever compares by reference sees a change.
 */
import { fromPhp } from '@/common/records';
import { titleTrim } from '@/common/text';
import type {
  TutorAnnouncementRecord,
  TutorAssignmentRecord,
  TutorLessonRecord,
  TutorQuestionRecord,
  TutorQuizRecord,
  TutorReviewRecord,
} from '@/records/tutor';

/**
 * Gathers the member's submission, the marks and the instructor's note, which the site sends as
 * separate parts.
 */
const toAssignment = (assignment: TutorAssignmentRecord) => {
  const submitInfo = fromPhp(assignment.submit_info);
  // The submission's own id comes first, then `is_submitting`, then 0 for none. Without a
  // `comment_ID` and with `is_submitting` 31, the id is 31 and `startedSubmitting` is true.
  const submitId = submitInfo.comment_ID ?? assignment.is_submitting ?? 0;
  // Stays empty while the site sends no submission, and `myAssignment` is then just as empty;
  // readers have to check it before they ask for its status or files.
  const { my_assignment: mine } = assignment;
  const results = fromPhp(assignment.results);
  const note = fromPhp(assignment.instructor_note);
  return {
    id: assignment.id,
    title: assignment.title.rendered,
    content: assignment.content?.rendered,
    startedSubmitting: submitId !== 0,
    can_submit: assignment.can_submit ?? false,
    attachments: assignment.attachments ?? [],
    settings: assignment.settings,
    myAssignment: mine && {
      status: mine.result,
      comment: mine.submitted_content ?? submitInfo.comment_content,
      attached_files: (mine.attached_files ?? []).map(({ url: uri, type, name, size, uploaded_path }) => ({
        uri,
        type,
        name,
        size,
        uploaded_path,
      })),
    },
    result: {
      submitId: results.submit_id,
      maxMark: results.max_mark,
      passMark: results.pass_mark,
      givenMark: results.given_mark,
      date: results.is_reviewed_by_instructor,
    },
    instructor_note: { note: note.instructor_note, date: note.is_reviewed_by_instructor },
    submitInfo: { id: submitId, readableDate: submitInfo.comment_date_readable ?? '' },
  };
};

const toLesson = (lesson: TutorLessonRecord) => {
  // The large picture is preferred and the small one is the fallback; with neither,
  // `featuredImage` is undefined.
  const media = fromPhp(lesson.featured_media);
  return {
    id: lesson.id,
    video: fromPhp(lesson.video),
    courseId: lesson.course,
    completed: lesson.completed,
    title: lesson.title.rendered,
    content: lesson.content?.rendered,
    canComplete: lesson.can_complete,
    canComment: lesson.can_comment,
    hasAttachment: lesson.has_attachment,
    featuredImage: media.large ?? media.small,
    attachments: lesson.attachments?.map(({ id, url, ext, name, size, size_bytes: bytes }) => ({
      id,
      url,
      ext,
      name,
      size,
      bytes,
    })),
  };
};

/**
 * Mostly renames fields. The title has to be there, whereas a missing content leaves `summary`
 * undefined.
 */
const toQuiz = (quiz: TutorQuizRecord) => ({
  id: quiz.id,
  info: quiz.quiz_info,
  course: quiz.course,
  title: quiz.title.rendered,
  summary: quiz.content?.rendered,
  settings: quiz.settings,
  activity: quiz.quiz_activity,
  quizzes: quiz.quiz_question_ans,
});

/** What isn't there yet is an empty record. */
const orEmpty =
  <R extends { id: number }, V extends object>(toViewModel: (record: R) => V) =>
  (record: R | null | undefined): Partial<V> =>
    record?.id ? toViewModel(record) : {};

/**
 * The full shapes. The exported mappers return them as `Partial`, since any field may be absent
 * while a record is still to come.
 */
export type TutorAssignmentViewModel = ReturnType<typeof toAssignment>;
export type TutorLessonViewModel = ReturnType<typeof toLesson>;
export type TutorQuizViewModel = ReturnType<typeof toQuiz>;

/**
 * A record that is null, undefined or has the id 0 gives `{}` without calling the mapper, which
 * would fail on a missing title.
 */
export const assignmentToWidgetItemVM = orEmpty(toAssignment);
export const tutorLessonToWidgetItemVM = orEmpty(toLesson);
export const tutorTopicQuizToWidgetItemVM = orEmpty(toQuiz);

/**
 * The id is spelled `ID` in these records, unlike in lessons and quizzes.
 */
export const tutorAnnoucementToWidgetItemVM = (announcement: TutorAnnouncementRecord) => ({
  id: announcement.ID,
  title: titleTrim(announcement.post_title),
  content: announcement.post_content ?? '',
  date: announcement.date,
  author: { name: announcement.author_name, avatarUrl: announcement.author_avatar },
});

/**
 * The rating may arrive as text: "4.50" becomes 4.5, and a text that is no number becomes NaN.
 */
export const tutorRatingToWidgetItemVM = (review: TutorReviewRecord) => ({
  id: review.comment_ID,
  content: review.comment_content ?? '',
  date: review.comment_date ?? '',
  status: review.comment_status ?? '',
  rating: Number(review.rating),
  author: { name: review.comment_author, avatarUrl: review.user_avatar },
});

/**
 * What questions and answers have in common; both come in the same type of record and differ in
 * the field that holds their text.
 */
const said = (record: TutorQuestionRecord) => ({
  id: record.id,
  courseId: record.course_id,
  date: record.created_at_gmt,
  user: { id: record.user_id, name: record.display_name, avatar: record.user_avatar },
});

/**
 * Reads `question_content`; the answer's mapper reads `answer_content` instead, so the two can't
 * stand in for each other.
 */
export const tutorCourseQnAQuestionToVM = (question: TutorQuestionRecord) => ({
  ...said(question),
  content: question.question_content ?? '',
  answersCount: question.answer_count,
});

export const tutorCourseQnAAnswersToVM = (answer: TutorQuestionRecord) => ({
  ...said(answer),
  content: answer.answer_content ?? '',
});

export type QuestionViewModel = ReturnType<typeof tutorCourseQnAQuestionToVM>;
export type AnswerViewModel = ReturnType<typeof tutorCourseQnAAnswersToVM>;
