/*
 * Turns course, item and work rows into the records that the app receives, as seen by the member
 * who asks. Progress, scores and locks are not stored on the rows but worked out on every call
 * from starts, finished lessons, handed-in work and purchases. isDone is the centre of it: the
 * curriculum, the lesson record and the course's progress rest on it, and the certificate follows
 * from that progress. lesson supplies the common part of the assignment and quiz records, and
 * summaryOf adds the score.
 */
import type {
  MpAssignmentRecord,
  MpCourseRecord,
  MpCurriculumItem,
  MpGradeRecord,
  MpLessonRecord,
  MpQuizRecord,
  MpSectionsRecord,
  MpSwitch,
  MpWorkRecord,
} from '@/records/memberpress';

import type { Ask, Site } from '../../core/types';
import { avatarOf } from '../members/present';
import type { MemberRow } from '../members/rows';
import { hasBought, productsFor } from '../purchases/rules';
import { isPassed, percentOf, possiblePoints, serialised } from './grading';
import type { MpCourseRow, MpItemRow, MpWorkRow } from './rows';
import { categories } from './seed';

/**
 * Adds the type of this presenter to the shared list by declaration merging; it has no effect at
 * run time.
 */
declare module '../../core/types' {
  interface Presenters {
    mpCourse(row: MpCourseRow, ask: Ask): MpCourseRecord;
  }
}

const enabled = (isOn: boolean): MpSwitch => (isOn ? 'enabled' : 'disabled');
/**
 * An empty picture name comes back as an empty string, not as an address that leads nowhere.
 */
const pictureOf = ({ url }: Site, picture: string) =>
  picture && `${url}/wp-content/uploads/photo/${picture}-1200x675.jpg`;

export const courseLink = ({ url }: Site, { slug }: MpCourseRow): string => `${url}/classes/${slug}/`;

/**
 * A course that no product opens is free for everybody. One with products is locked until the
 * member has bought it.
 */
export const isLocked = (ask: Ask, { id }: MpCourseRow): boolean =>
  productsFor(ask, 'memberpress', id).length > 0 && !hasBought(ask, 'memberpress', id);

/**
 * Without a signed-in member the id is undefined, which equals no stored member number, so the
 * answer is false. The lookups below rely on the same.
 */
export const hasStarted = ({ site, me }: Ask, course: number): boolean =>
  site.db.mpStarts.by('course', course).some(({ member }) => member === me?.id);

/**
 * Takes the first row that fits, so there should be one row for each member and item, with later
 * attempts changing that row.
 */
export const workOf = ({ site, me }: Ask, item: number): MpWorkRow | undefined =>
  site.db.mpWorks.by('item', item).find(({ member }) => member === me?.id);

/**
 * Quizzes and assignments count by the work handed in, lessons by a row in mpDone. An mpDone row
 * for a quiz would have no effect.
 */
export const isDone = (ask: Ask, item: MpItemRow): boolean =>
  item.quiz || item.assignment
    ? isPassed(item, workOf(ask, item.id))
    : ask.site.db.mpDone.by('item', item.id).some(({ member }) => member === ask.me?.id);

function progressIn(ask: Ask, course: number): number {
  const items = ask.site.db.mpItems.by('course', course);
  // A course without items stands at 0 instead of dividing by zero; otherwise it would show NaN%.
  // Three of nine items give 33.
  return items.length === 0
    ? 0
    : Math.round((items.filter(item => isDone(ask, item)).length / items.length) * 100);
}

function author(site: Site, row: MemberRow | undefined): MpCourseRecord['author'] {
  if (!row) return undefined;
  return { id: row.id, avatar: avatarOf(site, row).thumb, display_name: row.name, username: row.login };
}

export function mpCourse(row: MpCourseRow, ask: Ask): MpCourseRecord {
  const { site } = ask;
  const progress = progressIn(ask, row.id);
  const products = productsFor(ask, 'memberpress', row.id);
  // completed, score and certificate_url all come from the one progress figure, so they agree with
  // each other. The certificate's address stays empty until progress is 100, and fxapp_products is
  // left out entirely when no product opens the course.
  return {
    id: row.id,
    title: row.title,
    url: courseLink(site, row),
    status: 'publish',
    excerpt: row.excerpt,
    content: row.text,
    content_native: row.blocks ?? [],
    thumbnail_url: pictureOf(site, row.picture),
    date_gmt: row.date,
    modified_gmt: row.date,
    author: author(site, site.db.members.get(row.author)),
    categories: row.categories.map(slug => ({ name: categories[slug] ?? slug })),
    tags: [],
    locked: isLocked(ask, row),
    has_course_started: hasStarted(ask, row.id),
    completed: progress === 100,
    score: `${progress}%`,
    certificate_url:
      row.hasCertificate && progress === 100
        ? `${site.url}/wp-content/uploads/members-only/file/${encodeURIComponent(`Certificate ${row.title}`)}.pdf?course=${row.id}&#038;member=${ask.me?.id}`
        : '',
    certificates_enable: enabled(row.hasCertificate),
    show_answers: enabled(row.showsAnswers),
    show_results: enabled(row.showsResults),
    require_previous: enabled(row.isOrdered),
    lesson_title: enabled(!row.hidesLessonTitles),
    has_connected_groups: row.groups.length > 0,
    resources: row.resources ?? '',
    ...(products.length > 0 && {
      fxapp_products: {
        fxapp_product_ids: products.map(({ product_id: id }) => id),
        ios: { status: true },
        android: { status: true },
      },
    }),
  };
}

/**
 * The quiz is asked for first, so an item that held both sets of rules would be listed as a quiz.
 */
const kindOf = ({ quiz, assignment }: MpItemRow): MpCurriculumItem['type'] =>
  quiz ? 'quiz' : assignment ? 'assignment' : 'lesson';

/**
 * Works out completion for each item anew, with the same isDone that feeds the course's progress.
 */
export const sections = (ask: Ask, { id }: MpCourseRow): MpSectionsRecord => ({
  sections: ask.site.db.mpSections.by('course', id).map(section => ({
    id: section.id,
    title: section.title,
    lessons: ask.site.db.mpItems
      .by('section', section.id)
      .map(item => ({ id: item.id, title: item.title, type: kindOf(item), completed: isDone(ask, item) })),
  })),
});

export function lesson(ask: Ask, row: MpItemRow): MpLessonRecord {
  const { site } = ask;
  // The item's address is built under that of its course, so the course row has to exist.
  return {
    id: row.id,
    title: row.title,
    url: `${courseLink(site, site.db.mpCourses.must(row.course))}${row.slug}/`,
    status: 'publish',
    content: row.text,
    content_native: row.blocks ?? [],
    thumbnail_url: pictureOf(site, row.picture),
    completed: isDone(ask, row),
  };
}

const summaryOf = (item: MpItemRow, work: MpWorkRow | undefined) => {
  // Without work the score fields are missing altogether, not zero.
  if (!work) return {};
  const percent = `${percentOf(item, work)}%`;
  // Ungraded work has no points at all, while 0 points is a grade: that reads '0/10 (0%)' and not
  // 'Pending'.
  if (work.points === undefined) return { score: '0%', score_summary: 'Pending' };
  // 8 points and 1 bonus out of 10 give '9/10 (90%)'.
  return {
    score: percent,
    score_summary: `${work.points + work.bonus}/${possiblePoints(item)} (${percent})`,
  };
};

const workRecord = (item: MpItemRow, work: MpWorkRow): MpWorkRecord => ({
  feedback: work.feedback,
  bonus_points: work.bonus,
  points_awarded: work.points,
  points_possible: possiblePoints(item),
});

export function assignment(ask: Ask, row: MpItemRow): MpAssignmentRecord {
  const work = workOf(ask, row.id);
  // The defaults let a row without assignment rules pass through as an essay worth 0 points.
  const {
    type = 'essay',
    file_type = [],
    points = 0,
    longest = 0,
    takesLinks,
    takesAgain,
  } = row.assignment ?? {};
  // The switches differ in form: allow_url is '1' or empty, allow_resubmission '1' or '0'. A
  // longest of 0 means no limit of its own and is sent as 5000. Where nothing was handed in,
  // submission is an empty list instead of an object.
  return {
    ...lesson(ask, row),
    type,
    file_type,
    allow_url: takesLinks ? '1' : '',
    essay_min_chars: 0,
    essay_max_chars: longest || 5000,
    allow_resubmission: takesAgain ? '1' : '0',
    points_possible: points,
    submission: work
      ? { ...workRecord(row, work), id: work.id, assignment_content: work.text, assignment_url: work.url }
      : [],
    ...summaryOf(row, work),
  };
}

export function quiz(ask: Ask, row: MpItemRow): MpQuizRecord {
  const work = workOf(ask, row.id);
  const { questions = [], passing = 0, retakes = 0 } = row.quiz ?? {};
  // Object keys are strings, so the question ids are turned back into numbers. Answers that are
  // lists go out in PHP's serialised form, single ones as they are.
  return {
    ...lesson(ask, row),
    questions: [...questions],
    answers: Object.entries(work?.answers ?? {}).map(([id, answer]) => ({
      question_id: Number(id),
      answer: serialised(answer),
    })),
    attempt: work
      ? { id: work.id, status: 'complete', attempts: work.attempts, points_awarded: work.points }
      : [],
    require_passing_score: passing > 0 ? '1' : '0',
    passing_score: passing,
    passing_score_unit: 'percent',
    failed_message: 'Not quite yet. Read the lessons again, then have another go.',
    allow_retakes: retakes > 0 ? '1' : '0',
    retake_limit: retakes,
    ...summaryOf(row, work),
  };
}

export function grade(ask: Ask, row: MpItemRow): MpGradeRecord {
  const work = workOf(ask, row.id);
  const { id, title } = row;
  if (row.quiz) {
    // Stays undefined without work, and the spread below then leaves the attempt key out. An
    // attempt that nobody has graded counts its points as 0 in the score.
    const attempt = work && {
      ...workRecord(row, work),
      finished_at: work.date,
      score: percentOf(row, work),
    };
    return { id, title, allow_retakes: row.quiz.retakes > 0, ...(attempt && { attempt }) };
  }
  // Unlike an attempt at a quiz, a submission carries no percentage, only points and bonus.
  const submission = work && { ...workRecord(row, work), submission_date: work.date };
  return {
    id,
    title,
    allow_resubmission: row.assignment?.takesAgain ? '1' : '0',
    ...(submission && { submission }),
  };
}
