/*
 * Turns course, lesson, topic and quiz rows into the records that the app receives, seen through
 * the eyes of the member who asks. Each presenter first asks progress.ts for access, refusal and
 * progress, and then blanks what the member may not have, while titles and states stay visible.
 * Presenters call one another for the _embedded parts, and pass on embed: false so that the
 * nesting ends after one level. Nothing is stored here: every call works its answer out from the
 * database as it stands, so a change such as an enrolment must be made before presenting.
 */
import type {
  CertificateRecord,
  CourseRecord,
  CourseTreeRecord,
  LearnTopicRecord,
  LessonRecord,
  QuizRecord,
  TreeQuiz,
} from '@/records/learndash';

import type { Ask, Site } from '../../core/types';
import { may } from '../members/rules';
import { photoOf } from '../pages/blocks';
import { productsFor } from '../purchases/rules';
import { enrolmentOf, hasCourse, isDone, lockOf, progressOf, refusalOf, stepsOf } from './progress';
import { quizDetails } from './quizzes';
import type { CourseRow, LearnTopicRow, LessonRow, QuizRow } from './rows';

/**
 * Adds these presenters to the shared interface, so that other features can call site.show.course
 * with types. The functions themselves are supplied under show in feature.ts; a new one needs
 * both.
 */
declare module '../../core/types' {
  interface Presenters {
    course(row: CourseRow, ask: Ask): CourseRecord;
    lesson(row: LessonRow, ask: Ask): LessonRecord;
    learnTopic(row: LearnTopicRow, ask: Ask): LearnTopicRecord;
    quiz(row: QuizRow, ask: Ask): QuizRecord;
  }
}

export const courseLink = ({ url }: Site, { slug }: CourseRow): string => `${url}/courses/${slug}/`;
const clipOf = ({ url }: Site) => `${url}/wp-content/uploads/clip/voyage.mp4`;
/**
 * A course without a picture, such as shed, gets two empty strings, so photoOf is never asked for
 * a photo without a name.
 */
const sizesOf = (site: Site, picture: string, small: string, large: string) =>
  picture
    ? { small: photoOf(site)(picture, small), large: photoOf(site)(picture, large) }
    : { small: '', large: '' };

export function certificateOf({ site, me }: Ask, row: CourseRow): CertificateRecord | undefined {
  // Guests and courses without steps end here too, since progressOf calls neither completed.
  if (!row.hasCertificate || !progressOf(site, me?.id, row.id).isCompleted) return undefined;
  const filename = `Certificate ${row.title}.pdf`;
  // Collects when this member did each step of the course. Sorted as text, the last one is the day
  // of completion, which works only while all stamps share one format that runs from year to
  // second.
  const dates = stepsOf(site, row.id).flatMap(({ id }) =>
    site.db.doneSteps.by('step', id).flatMap(done => (done.member === me?.id ? [done.date] : [])),
  );
  // The title goes into the address encoded, since it may hold spaces or an apostrophe; filename
  // keeps the readable form.
  return {
    title: { rendered: row.title },
    type: 'course',
    link: `${site.url}/wp-content/uploads/members-only/file/${encodeURIComponent(filename)}`,
    filename,
    date: dates.sort().at(-1) ?? row.date,
  };
}

/**
 * An enrolment whose member no longer exists is skipped, so the count shown with a course can be
 * lower than its number of enrolments.
 */
export const membersOf = ({ db }: Site, course: number) =>
  db.enrolments.by('course', course).flatMap(({ member }) => db.members.get(member) ?? []);

export function course(row: CourseRow, ask: Ask): CourseRecord {
  const { site, me, embed } = ask;
  const isOpen = hasCourse(ask, row);
  // Asked besides isOpen because the two can disagree: a member who bought a course but lacks its
  // prerequisite has access and is still refused. The patterns below and in can_enroll match parts
  // of the codes from refusalOf, including the spelling "prerequities". Changing it in one place
  // only would offer enrolment to somebody who must finish another course first.
  const refusal = refusalOf(ask, row);
  // Whoever may join sees what there is to learn.
  const mayRead = !refusal || /not_enrolled|seats/.test(refusal.code);
  const { percent, isCompleted } = progressOf(site, me?.id, row.id);
  const certificate = certificateOf(ask, row);
  const author = site.db.members.get(row.author);
  const isSold = row.entry === 'paid';
  // The latest of these dates becomes last_activity_time. Without any finished step it is the date
  // of enrolment, and without that an empty string.
  const visited = stepsOf(site, row.id).flatMap(({ id }) =>
    site.db.doneSteps.by('step', id).flatMap(done => (done.member === me?.id ? [done.date] : [])),
  );
  // Materials and forum depend on isOpen, whereas the text is sent to everybody. A section counts
  // as completed when all its lessons are done, which is also true of a section with no lessons.
  // The embedded quizzes are only those at the end of the course, recognised by lesson 0.
  return {
    id: row.id,
    link: courseLink(site, row),
    title: { rendered: row.title },
    content: { rendered: row.text, short: row.short },
    ...(row.blocks && { content_native: row.blocks }),
    date_gmt: row.date,
    last_activity_time: visited.sort().at(-1) ?? enrolmentOf(site, me?.id, row.id)?.date ?? '',
    author: row.author,
    featured_media: sizesOf(site, row.picture, '300x200', '900x600'),
    cover_media: sizesOf(site, row.picture, '600x340', '1200x680'),
    video: row.hasClip ? clipOf(site) : '',
    has_course_access: isOpen,
    has_content_access: mayRead,
    hide_content_table: false,
    can_enroll: !isOpen && !refusal?.code.match(/prerequities|points|denied/),
    is_closed: row.entry === 'closed',
    purchasable: isSold,
    price: { rendered: row.price },
    progression: percent,
    completed: isCompleted,
    error_message: refusal ?? [],
    fx_access:
      row.isForCorner && !may(me, 'corner')
        ? { can_access: false, restrict_message: { source: 'default' } }
        : { can_access: true },
    offline_disabled: row.isOnlineOnly,
    ...(row.isFull && {
      course_status: {
        is_seats_available: false,
        btn_text: 'Fully booked',
        tooltip: 'The next course starts in autumn.',
      },
    }),
    certificate: {
      available: certificate !== undefined,
      link: certificate?.link,
      filename: certificate?.filename,
    },
    lessons: row.sections.map(({ title, lessons }) => ({
      section_title: title,
      lessons_list: lessons,
      completed: lessons.every(id => isDone(site, me?.id, id)),
    })),
    materials: isOpen ? row.materials : '',
    forum: isOpen && row.forum ? row.forum : false,
    access_list: membersOf(site, row.id).map(({ id }) => id),
    enrolled_members: membersOf(site, row.id).length,
    course_completion_page: '',
    categories: row.categories,
    ...(embed && {
      _embedded: {
        members: author ? [site.show.member(author, { ...ask, embed: false })] : [],
        author: author ? [site.show.member(author, { ...ask, embed: false })] : [],
        categories: [row.categories.flatMap(id => site.db.courseCategories.get(id) ?? [])].map(rows =>
          rows.map(({ id, name }) => ({ id, name })),
        ),
        iap_products: [productsFor(ask, 'learndash-course', row.id)],
        quizzes: site.db.quizzes
          .by('course', row.id)
          .filter(({ lesson }) => lesson === 0)
          .map(each => site.show.quiz(each, { ...ask, embed: false })),
      },
    }),
  };
}

/**
 * The part that lessons, topics and quizzes share in the tree. A missing lock is sent as an empty
 * list, not as null or an absent field.
 */
const tree = (ask: Ask, row: LessonRow | LearnTopicRow | QuizRow) => {
  const lock = lockOf(ask, row);
  return {
    id: row.id,
    title: row.title,
    completed: isDone(ask.site, ask.me?.id, row.id),
    has_content_access: lock === undefined,
    error_message: lock ?? [],
  };
};

/**
 * Gives the same steps twice: flat in prenext, in the order of stepsOf for going back and forth,
 * and nested under lessons for display. Both take their lessons from the sections, so their order
 * agrees.
 */
export function courseTree(row: CourseRow, ask: Ask): CourseTreeRecord {
  const { site, me } = ask;
  // Whether a quiz can be taken again depends on its lock alone, not on whether it has been
  // passed.
  const quizzesOf = (quizzes: readonly QuizRow[]): TreeQuiz[] =>
    quizzes.map(quiz => ({
      ...tree(ask, quiz),
      has_course_access: hasCourse(ask, row),
      can_take_again: lockOf(ask, quiz) === undefined,
    }));
  return {
    prenext: stepsOf(site, row.id).map(({ id, type, parent }) => ({
      id,
      type,
      parent,
      completed: isDone(site, me?.id, id),
    })),
    lessons: row.sections
      .flatMap(({ lessons }) => lessons)
      .map(id => {
        const lesson = site.db.lessons.must(id);
        const topics = site.db.learnTopics.by('lesson', id);
        // Includes the quizzes of the lesson's topics, because those rows name their lesson as
        // well. They count towards the progress, but the list at the end of this record keeps only
        // those with topic 0; otherwise a topic's quiz would appear twice.
        const quizzes = site.db.quizzes.by('lesson', id);
        const below = [...topics, ...quizzes];
        // The Bowline holds three topics and two quizzes, so below has 5 entries; with 2 of them
        // done, progression is Math.round(200 / 5) = 40. A lesson marked as done shows 100
        // whatever is open below it, and one that holds nothing shows 0 until then.
        const done = below.filter(each => isDone(site, me?.id, each.id)).length;
        const isLessonDone = isDone(site, me?.id, id);
        return {
          ...tree(ask, lesson),
          progression: isLessonDone ? 100 : below.length > 0 ? Math.round((100 * done) / below.length) : 0,
          topics: topics.map(topic => ({
            ...tree(ask, topic),
            quiz: quizzesOf(site.db.quizzes.by('topic', topic.id)),
          })),
          quiz: quizzesOf(quizzes.filter(({ topic }) => topic === 0)),
        };
      }),
    quiz: quizzesOf(site.db.quizzes.by('course', row.id).filter(({ lesson }) => lesson === 0)),
  };
}

/**
 * Builds on the link of the course, so a new slug for a course changes the links of all its steps.
 * A step must belong to an existing course.
 */
export const stepLink = (site: Site, kind: string, step: { course: number; slug: string }): string =>
  `${courseLink(site, site.db.courses.must(step.course))}${kind}/${step.slug}/`;

/** What lessons and topics have in common. */
export function step(row: LessonRow | LearnTopicRow, ask: Ask, kind: 'lessons' | 'topics') {
  const { site } = ask;
  // Decides about text, blocks, video, materials and comments together. A locked step keeps its
  // title, duration and settings, so the app can list it and show the reason from error_message.
  const lock = lockOf(ask, row);
  const isOpen = lock === undefined;
  // A clip without a film of its own plays the common one. A row with 0 seconds has no timer and
  // sends an empty list as duration.
  return {
    id: row.id,
    link: stepLink(site, kind, row),
    title: { rendered: row.title },
    content: { rendered: isOpen ? row.text : '' },
    ...(row.blocks && isOpen && { content_native: row.blocks }),
    date_gmt: site.db.courses.must(row.course).date,
    course: row.course,
    completed: isDone(site, ask.me?.id, row.id),
    has_course_access: hasCourse(ask, site.db.courses.must(row.course)),
    has_content_access: isOpen,
    error_message: lock ?? [],
    fx_access: { can_access: true },
    can_comment: ask.me !== undefined && isOpen,
    assignment_upload: row.wantsUpload,
    video: row.clip && isOpen ? (row.film ?? clipOf(site)) : '',
    duration: row.seconds > 0 ? { min: row.seconds, cookie_key: `learndash_timer_cookie_${row.id}` } : [],
    settings: {
      video: {
        shown: row.clip ?? ('' as const),
        show_controls: true,
        ...(row.clip && { cookie_key: `learndash-video-progress-${row.id}` }),
      },
      ...(row.wantsUpload && {
        assignment_upload: {
          file_extensions: ['jpg', 'png', 'pdf'],
          file_size_limit: 10,
          grading_type: { upload_limit_count: 2, auto_approve: false, can_delete: true },
        },
      }),
    },
    materials: isOpen ? (row.materials ?? '') : '',
  };
}

const embeddedOf = (ask: Ask, row: LessonRow | LearnTopicRow) => {
  const { site } = ask;
  const owner = site.db.courses.must(row.course);
  const author = site.db.members.get(owner.author);
  // Without this the embedded course would bring its own members, quizzes and products along.
  const plain = { ...ask, embed: false };
  return { author: author ? [site.show.member(author, plain)] : [], course: [course(owner, plain)] };
};

/**
 * Looks only among steps of the same type, and the neighbour must have the same parent. Lessons
 * all have the course as parent, so the next one may lie in another section; topics stop at the
 * end of their lesson. In The Bowline, "With One Hand" leads to "Two Ropes Become One", and that
 * one gives 0 even if a later lesson has topics.
 */
const nextOf = ({ site }: Ask, row: LessonRow | LearnTopicRow, type: 'lesson' | 'topic') => {
  const steps = stepsOf(site, row.course).filter(each => each.type === type);
  const own = steps.findIndex(({ id }) => id === row.id);
  const next = steps[own + 1];
  return next && next.parent === steps[own]?.parent ? next.id : 0;
};

export function lesson(row: LessonRow, ask: Ask): LessonRecord {
  const { db } = ask.site;
  // Quizzes of the topics are left out, as each topic lists its own. With none left,
  // quiz_completed is true, because every holds for an empty list.
  const quizzes = db.quizzes.by('lesson', row.id).filter(({ topic }) => topic === 0);
  return {
    ...step(row, ask, 'lessons'),
    topics: db.learnTopics.by('lesson', row.id).map(({ id }) => id),
    quizzes: quizzes.map(({ id }) => id),
    quiz_completed: quizzes.every(({ id }) => isDone(ask.site, ask.me?.id, id)),
    is_sample: row.isSample,
    next_lesson: nextOf(ask, row, 'lesson'),
    ...(ask.embed && {
      _embedded: {
        ...embeddedOf(ask, row),
        quizzes: quizzes.map(each => quiz(each, { ...ask, embed: false })),
      },
    }),
  };
}

export function learnTopic(row: LearnTopicRow, ask: Ask): LearnTopicRecord {
  const { db } = ask.site;
  // Needed for next_topic most of all: with embed still on, each topic would embed the one after
  // it, down to the end of the lesson.
  const plain = { ...ask, embed: false };
  const quizzes = db.quizzes.by('topic', row.id);
  // nextOf answers 0 at the end of a lesson, which belongs to no topic, so next is undefined and
  // the record says 0 again.
  const next = db.learnTopics.get(nextOf(ask, row, 'topic'));
  return {
    ...step(row, ask, 'topics'),
    lesson: row.lesson,
    quizzes: quizzes.map(({ id }) => id),
    next_topic: next?.id ?? 0,
    ...(ask.embed && {
      _embedded: {
        ...embeddedOf(ask, row),
        lesson: [lesson(db.lessons.must(row.lesson), plain)],
        quizzes: quizzes.map(each => quiz(each, plain)),
        next_topic: next ? [learnTopic(next, plain)] : [],
      },
    }),
  };
}

export function quiz(row: QuizRow, ask: Ask): QuizRecord {
  const { site, me } = ask;
  const lock = lockOf(ask, row);
  // quizDetails is spread last, so a field it shares with the ones above would replace them.
  return {
    id: row.id,
    link: stepLink(site, 'quizzes', row),
    title: { rendered: row.title },
    date_gmt: site.db.courses.must(row.course).date,
    completed: isDone(site, me?.id, row.id),
    has_course_access: hasCourse(ask, site.db.courses.must(row.course)),
    has_content_access: lock === undefined,
    can_take_again: lock === undefined,
    error_message: lock ?? [],
    ...quizDetails(row, ask),
  };
}
