/*
 * Turns rows of the tutor tables into the records the app reads. Enrolment, progress and marks
 * depend on who asks, so most functions take the ask and pass me?.id to the rules; for a visitor
 * that is undefined. tutorCourse() gathers people, ratings, files' neighbours such as photos, and
 * access into one record, while the others cover content, lessons, grades, talk and reviews.
 * Averages and counts are worked out from the rows at each call, so no stored total has to be kept
 * in step.
 */
import type {
  TutorCommentRecord,
  TutorContentRecord,
  TutorCourseRecord,
  TutorFile,
  TutorGradebookRecord,
  TutorLessonRecord,
  TutorQuestionRecord,
  TutorReviewRecord,
  TutorReviewsRecord,
} from '@/records/tutor';

import type { Ask, Site } from '../../core/types';
import { avatarOf } from '../members/present';
import { photoOf } from '../pages/blocks';
import { productsFor } from '../purchases/rules';
import type { TutorCourseRow, TutorItemRow, TutorReviewRow, TutorTalkRow } from './rows';
import {
  enrolmentOf,
  isClosed,
  isDone,
  progressOf,
  resultOf,
  scoreOf,
  attemptsOf,
  submissionOf,
} from './rules';

/**
 * Must keep the form of the /study/:slug link that the feature registers, or the app can't open
 * it.
 */
export const linkOf = ({ url }: Site, { slug }: TutorCourseRow): string => `${url}/study/${slug}/`;

/**
 * A row can outlive its member: the id is kept, and the name becomes 'Deleted User'.
 */
export const personOf = (site: Site, id: number) => {
  const member = site.db.members.get(id);
  return { id, name: member?.name ?? 'Deleted User', avatar: avatarOf(site, member).thumb };
};

/**
 * Takes the site first so that the result can be given to map(), which supplies name and index.
 * Ids and sizes come from the place in the list: the third file gets id 3, 48 KB and 49152 bytes.
 * The id is therefore unique only within its list.
 */
export const fileOf =
  ({ url }: Site) =>
  (name: string, index: number): TutorFile => ({
    id: index + 1,
    name,
    url: `${url}/wp-content/uploads/file/${encodeURIComponent(name)}`,
    size: `${20 + index * 14} KB`,
    size_bytes: (20 + index * 14) * 1024,
    ext: name.split('.').at(-1) ?? '',
  });

const tabs = {
  info: { title: 'Course Info' },
  reviews: { title: 'Reviews' },
  questions: { title: 'Q&amp;A' },
  announcements: { title: 'Announcements' },
  resources: { title: 'Resources' },
  gradebook: { title: 'Gradebook' },
};

/**
 * Reviews still waiting for approval stay out of the list, the average and the counts alike.
 */
const shownReviews = (site: Site, course: number) =>
  site.db.tutorReviews.by('course', course).filter(({ isPending }) => !isPending);

function ratingsOf(site: Site, course: number) {
  const ratings = shownReviews(site, course).map(({ rating }) => rating);
  const sum = ratings.reduce((total, each) => total + each, 0);
  // Ratings of 5, 4 and 4 give the sum 13 and the average '4.33'. Without any, the test on length
  // avoids 0 / 0, which would show as 'NaN'.
  return {
    rating_count: ratings.length,
    rating_sum: sum,
    rating_avg: ratings.length ? (sum / ratings.length).toFixed(2) : '0',
  };
}

export function tutorCourse(row: TutorCourseRow, ask: Ask): TutorCourseRecord {
  const { site, me, embed } = ask;
  const { db } = site;
  const enrolment = enrolmentOf(site, me?.id, row.id);
  // The terms lie in a list within a list, since WordPress embeds a list per link. An id without a
  // term is dropped.
  const termsOf = (ids: number[]) => [ids.flatMap(id => db.tutorTerms.get(id) ?? [])];
  // An open course gives access to everybody, while has_enrolled and can_review still ask for an
  // enrolment.
  const isOpen = row.entry === 'open';
  // Undefined if no earlier course is found; the prerequisites are then an empty list. Its
  // completed flag is the asking member's own.
  const earlier = db.tutorCourses.get(row.after);
  const certificate = `${site.url}/tutor-certificate/${row.slug}/`;
  return {
    id: row.id,
    link: linkOf(site, row),
    date_gmt: row.date,
    modified_gmt: row.date,
    title: { rendered: row.title },
    content: { rendered: row.text },
    course_validity: enrolment ? '<strong>Valid</strong> as long as you like' : '',
    is_public: isOpen,
    is_wishlisted: me?.wishes.includes(row.id) ?? false,
    purchasable: row.entry === 'paid',
    course_full: row.isFull,
    featured_media: {
      small: photoOf(site)(row.picture, '300x200'),
      large: photoOf(site)(row.picture, '900x506'),
    },
    has_course_access: enrolment !== undefined || isOpen,
    has_content_access: enrolment !== undefined || isOpen,
    has_course_certificate: row.hasCertificate,
    certificate_url: enrolment?.isCompleted && row.hasCertificate ? certificate : '',
    completed: enrolment?.isCompleted ?? false,
    has_enrolled: enrolment !== undefined,
    enrolled: enrolment
      ? { enrolled_data: { post_date: enrolment.date, post_date_gmt: enrolment.date } }
      : [],
    author_data: personOf(site, row.instructors[0] ?? 0),
    instructors: row.instructors.map(id => personOf(site, id)),
    total_enrolled: db.tutorEnrolments.by('course', row.id).length,
    level: row.level === 'all_levels' ? 'All Levels' : row.level.replace(/^./, first => first.toUpperCase()),
    duration: { hours: Math.floor(row.minutes / 60), minutes: row.minutes % 60 },
    progression: progressOf(site, me?.id, row.id),
    tabs: row.hasTabs ? tabs : [],
    ratings: ratingsOf(site, row.id),
    ratings_settings: { can_review: enrolment !== undefined },
    buttons: { show_retake_course_btn: enrolment?.isCompleted ?? false },
    additional_info: {
      ...(row.video && { video: row.video }),
      material: row.material,
      benefits: row.benefits,
      requirements: row.requirements,
      target_audience: row.audience,
    },
    course_prerequisite: earlier
      ? [
          {
            id: earlier.id,
            thumb: photoOf(site)(earlier.picture, '150x150'),
            title: earlier.title,
            completed: enrolmentOf(site, me?.id, earlier.id)?.isCompleted ?? false,
          },
        ]
      : [],
    fx_access: isClosed(row, ask)
      ? { can_access: false, restrict_message: { source: 'default' } }
      : { can_access: true },
    ...(embed && {
      _embedded: {
        tags: termsOf(row.tags),
        categories: termsOf(row.categories),
        iap_products: [productsFor(ask, 'tutor-lms-course', row.id)],
      },
    }),
  };
}

/**
 * Each topic brings its items along. Quizzes and assignments also carry attempt_ended and result,
 * which lessons lack; attempt_ended is the same answer as completed.
 */
export const contentOf = ({ site, me }: Ask, course: number): TutorContentRecord => ({
  topics: site.db.tutorTopics.by('course', course).map(({ id, title }) => ({
    id,
    title,
    children: site.db.tutorItems.by('topic', id).map(item => ({
      id: item.id,
      title: item.title,
      type: item.type,
      completed: isDone(site, me?.id, item),
      ...(item.type !== 'lesson' && {
        attempt_ended: isDone(site, me?.id, item),
        result: resultOf(site, me?.id, item),
      }),
    })),
  })),
});

/**
 * Completing a lesson needs an enrolment in its course, commenting only a signed-in member. An
 * open course can thus be read and discussed but not ticked off.
 */
export const lessonOf = (item: TutorItemRow, { site, me }: Ask): TutorLessonRecord => ({
  id: item.id,
  course: item.course,
  title: { rendered: item.title },
  content: { rendered: item.text },
  video: item.video ?? [],
  completed: isDone(site, me?.id, item),
  can_complete: enrolmentOf(site, me?.id, item.course) !== undefined,
  can_comment: me !== undefined,
  has_attachment: item.files.length > 0,
  featured_media: [],
  attachments: item.files.map(fileOf(site)),
  fx_access: { can_access: true },
});

/**
 * Each colour must be seven characters long, because gradebookOf() writes it into a PHP serialized
 * string that states the length as s:7.
 */
const colours: Readonly<Record<string, string>> = { A: '#14B550', B: '#385dff', C: '#ED9615', D: '#DB222A' };
/**
 * The bounds belong to the better grade: 90 is an A, 89.9 a B, and anything below 50 a D. The
 * percent isn't rounded first.
 */
const markOf = (percent: number) => (percent >= 90 ? 'A' : percent >= 70 ? 'B' : percent >= 50 ? 'C' : 'D');
const most = 4; // points of the best grade

/** Nothing before the first mark. */
export function gradebookOf({ site, me }: Ask, course: number): TutorGradebookRecord | undefined {
  // flatMap() lets an item give one mark or none, so unmarked work is left out and doesn't count
  // as zero.
  const marks = site.db.tutorItems.by('course', course).flatMap(item => {
    if (item.type === 'lesson') return [];
    // The first attempt that has an end counts, in the order attemptsOf() gives them.
    const attempt = attemptsOf(site, me?.id, item.id).find(({ ended }) => ended !== '');
    const submission = submissionOf(site, me?.id, item.id);
    if (attempt) return [{ item, percent: scoreOf(attempt, item) }];
    // Compared with undefined because a mark of 0 is a mark. The test for task also guards the
    // division below.
    if (submission?.mark === undefined || !item.task) return [];
    // 8 of 10 marks make 80 percent, which is a B and 3.20 points.
    return [{ item, percent: (100 * submission.mark) / item.task.marks }];
  });
  // Must come before the average, which would divide by zero.
  if (marks.length === 0) return undefined;
  const points = (percent: number) => ((most * percent) / 100).toFixed(2);
  // Each item weighs the same, however many marks it carries: 100 and 50 percent average to 75, a
  // B with 3.00 points.
  const average = marks.reduce((sum, { percent }) => sum + percent, 0) / marks.length;
  return {
    final_grade: {
      gradename: markOf(average),
      color: colours[markOf(average)] ?? '',
      gradepoint_only: points(average),
      gradescale: most.toFixed(2),
    },
    grades: marks.map(({ item, percent }) => ({
      gradebook_id: item.id,
      result_for: item.type === 'tutor_quiz' ? 'quiz' : 'assignment',
      title: item.title,
      earned_grade_point: points(percent),
      grade_point: most.toFixed(2),
      grade_name: markOf(percent),
      grade_config: `a:1:{s:11:"grade_color";s:7:"${colours[markOf(percent)]}";}`,
      course_id: course,
      ...(item.type === 'tutor_quiz' ? { quiz_id: item.id } : { assignment_id: item.id }),
    })),
  };
}

/**
 * course_id is the row's subject unless the caller passes another course.
 */
export function questionOf(row: TutorTalkRow, { site }: Ask, course = row.subject): TutorQuestionRecord {
  const { id, name, avatar } = personOf(site, row.member);
  // A parent of 0 marks a question. Questions carry the number of their direct answers, as text;
  // answers carry only their own text.
  const isAnswer = row.parent !== 0;
  return {
    id: row.id,
    course_id: course,
    created_at_gmt: row.date,
    ...(isAnswer
      ? { answer_content: row.text }
      : {
          question_content: row.text,
          answer_count: String(site.db.tutorTalk.by('parent', row.id).length),
        }),
    user_id: id,
    display_name: name,
    user_avatar: avatar,
  };
}

/**
 * Calls itself for the replies, so threads nest to any depth and end at a comment nobody answered.
 * A row must never be its own ancestor, or this wouldn't end.
 */
export function commentOf(row: TutorTalkRow, ask: Ask): TutorCommentRecord {
  const { name, avatar } = personOf(ask.site, row.member);
  return {
    id: row.id,
    author: name,
    author_avatar: avatar,
    date: row.date,
    content: { rendered: row.text },
    replies: ask.site.db.tutorTalk.by('parent', row.id).map(each => commentOf(each, ask)),
  };
}

/**
 * Numbers are sent as text here, and the T between day and time becomes a space.
 */
const reviewOf =
  (site: Site) =>
  (row: TutorReviewRow): TutorReviewRecord => {
    const { name, avatar } = personOf(site, row.member);
    return {
      comment_ID: String(row.id),
      comment_content: row.text,
      comment_date: row.date.replace('T', ' '),
      rating: String(row.rating),
      comment_status: row.isPending ? 'hold' : 'approved',
      comment_author: name,
      user_avatar: avatar,
      user_id: String(row.member),
    };
  };

/** The member's own review stands apart, whether it is approved or not. */
export function reviewsOf({ site, me }: Ask, course: number): TutorReviewsRecord['data'] {
  // The totals include the member's own review once it is approved, though the list below leaves
  // it out: with three approved, one of them the member's, rating_count is 3 and reviews has two.
  // A pending one appears only in my_reviews, as 'hold'. For a visitor my_reviews is empty.
  const { rating_avg, rating_count } = ratingsOf(site, course);
  const rows = shownReviews(site, course);
  const count = (rating: number) => rows.filter(row => row.rating === rating).length;
  return {
    rating_avg,
    rating_count,
    count_by_value: { 1: count(1), 2: count(2), 3: count(3), 4: count(4), 5: count(5) },
    reviews: rows.filter(({ member }) => member !== me?.id).map(reviewOf(site)),
    my_reviews: site.db.tutorReviews
      .by('course', course)
      .filter(({ member }) => member === me?.id)
      .map(reviewOf(site)),
  };
}
