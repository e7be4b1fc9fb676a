/*
 * Connects the course tables to the routes and links under which the app asks for them. A handler
 * finds its course by id or slug, lets the rules change something where the route is a POST, and
 * leaves the shape of the answer mostly to the presenters. Lessons, quizzes and talk register
 * their own routes under the same base path. The feature object at the end also gives the first id
 * of each table, the error codes for rows that are gone and the seed.
 */
import type { DeepLinkRecord } from '@/records/common';
import type { CourseRecord } from '@/records/learndash';
import type { TutorCourseRecord, TutorSettingsRecord } from '@/records/tutor';

import { orError } from '../../core/links';
import { chosen, finds, html, ids, list, page, refuse, sorted, text } from '../../core/manners';
import { sitePage } from '../../core/pages';
import type { Ask, Feature } from '../../core/types';
import { items } from './names';
import { contentOf, fileOf, gradebookOf, lessonOf, tutorCourse } from './present';
import { quizRoutes } from './quizzes';
import type { TutorCourseRow } from './rows';
import { complete, enrol, enrolmentOf, reset } from './rules';
import { seed } from './seed';
import { studyRoutes } from './study';
import { talkRoutes } from './talk';

/**
 * Adds the presenter's signature to the shared interface, which the show entry below has to fit.
 * It exists for the type checker only.
 */
declare module '../../core/types' {
  interface Presenters {
    tutorCourse(row: TutorCourseRow, ask: Ask): TutorCourseRecord;
  }
}

/**
 * Switches that the settings answer sends as 'on'; a name added here needs no other change.
 */
const shown = [
  'enable_course_about',
  'enable_course_level',
  'enable_course_share',
  'course_archive_filter',
  'course_retake_feature',
  'course_content_summary',
  'enable_course_material',
  'enable_course_duration',
  'enable_course_review',
  'enable_course_progress_bar',
  'enable_course_benefits',
  'enable_course_description',
  'enable_course_update_date',
  'enable_course_requirements',
  'display_course_instructors',
  'quiz_previous_button_enabled',
  'enable_course_total_enrolled',
  'enable_course_target_audience',
  'course_archive_filter_sorting',
];

/**
 * Built once and handed out for each request, so no handler may change it. The keys written out
 * come after the spread and would win over a name in the list.
 */
const settings: TutorSettingsRecord = {
  ...Object.fromEntries(shown.map(name => [name, 'on'])),
  student_must_login_to_view_course: 'off',
  course_completion_process: 'strict',
  supported_course_filters: { search: 1, category: 1, tag: 1, difficulty_level: 1, price_type: 1 },
  course_permalink_base: 'courses',
  lesson_permalink_base: 'lessons',
  quiz_permalink_base: 'quizzes',
  assignment_permalink_base: 'assignments',
  hide_quiz_details: 'off',
  quiz_when_time_expires: 'auto_submit',
};

/**
 * Callers use the row without a check, so an unknown id has to end inside must().
 */
const courseOf = ({ site, params }: Ask) => site.db.tutorCourses.must(params.id);
/**
 * Takes the first course with the slug. The code for a missing one is the same that gone names for
 * tutorCourses.
 */
const bySlug = ({ site, params }: Ask): TutorCourseRow =>
  site.db.tutorCourses.by('slug', params.slug ?? '')[0] ??
  refuse(404, 'tutor_course_gone', 'This course is no longer here.');

/**
 * The keys are the values of course_order, each with the column and the direction to sort by.
 */
const orders: Readonly<Record<string, readonly [keyof TutorCourseRow, 'asc' | 'desc']>> = {
  newest_first: ['date', 'desc'],
  oldest_first: ['date', 'asc'],
  course_title_az: ['title', 'asc'],
  course_title_za: ['title', 'desc'],
};

function courses(ask: Ask) {
  const { site, query } = ask;
  const selection = (name: string) => query[`tutor-course-filter-${name}`];
  // An empty choice lets everything through; otherwise one shared id is enough. With 1 and 2
  // wanted, a course in 2 and 3 stays.
  const has = (wanted: number[], own: number[]) => wanted.length === 0 || own.some(id => wanted.includes(id));
  // The same rule for a column with a single value.
  const isAmong = (name: string, value: string) => {
    const wanted = list(selection(name)).map(text);
    return wanted.length === 0 || wanted.includes(value);
  };
  // A course must pass every filter. An open course counts as free, since only 'paid' is set
  // apart, and a wish for any type but 'course' leaves the list empty.
  const rows = chosen(ask, site.db.tutorCourses.all()).filter(
    row =>
      finds(query.search, row.title, row.text) &&
      has(ids(selection('category')), row.categories) &&
      has(ids(selection('tag')), row.tags) &&
      isAmong('level', row.level) &&
      isAmong('price', row.entry === 'paid' ? 'paid' : 'free') &&
      isAmong('type', 'course'),
  );
  // An unknown or absent order means newest first.
  const [field, way] = orders[text(query.course_order)] ?? ['date', 'desc'];
  // Rows are compared as text, so dates must keep a format whose text order is their order in
  // time. embed is forced, so listed courses carry their terms and products even if the request
  // didn't ask for them.
  return page(
    ask,
    sorted(rows, row => String(row[field]), way),
    row => tutorCourse(row, { ...ask, embed: true }),
  );
}

/**
 * Called once while the routes are set up; the function it returns answers the requests.
 */
const termsOf = (kind: 'category' | 'tag') => (ask: Ask) =>
  page(ask, ask.site.db.tutorTerms.by('kind', kind), ({ id, name }) => ({ id, name }));

function grades(ask: Ask) {
  const course = courseOf(ask);
  // gradebookOf() gives undefined until something is marked, and that becomes a 404 instead of an
  // empty gradebook.
  return gradebookOf(ask, course.id) ?? refuse(404, 'tutor_no_grades', 'No Gradebook Data');
}

function certificate(ask: Ask) {
  const row = bySlug(ask);
  const { site, me } = ask;
  // The optional chaining treats a visitor, a member who never joined and one who isn't finished
  // alike: all get the 403 page.
  if (!enrolmentOf(site, me?.id, row.id)?.isCompleted)
    return html(sitePage(ask, 'Certificate', '<p>This course isn’t completed yet.</p>'), 403);
  // The tool's name goes into the class too, as in tutor-dc-print-button.
  const tools = ['download', 'print', 'share'].map(
    tool => `<button class="tutor-dc-${tool}-button">${tool}</button>`,
  );
  return sitePage(
    ask,
    'Certificate',
    `<p>${me?.name} has completed <strong>${row.title}</strong>.</p>${tools.join('')}`,
  );
}

const resolve = (ask: Ask): DeepLinkRecord => {
  // The lookup runs inside orError(), so that a missing course is dealt with there; the record may
  // then lack an id, hence the 0 below.
  const course = orError(() => tutorCourse(bySlug(ask), { ...ask, embed: true }));
  return {
    url: '',
    action: 'open_course',
    namespace: 'fxapp_lms',
    item_id: course.id ?? 0,
    _embedded: { course: [course as unknown as CourseRecord] },
  };
};

/**
 * The first ids must agree with names.ts, which counts the courses from 2_500_001 and the terms
 * from 2_510_001. The items take theirs from items.canvas, so those two can't drift apart.
 */
export const feature: Feature = {
  name: 'tutor',
  firstIds: {
    tutorCourses: 2_500_001,
    tutorTerms: 2_510_001,
    tutorTopics: 2_520_001,
    tutorItems: items.canvas,
    tutorEnrolments: 2_550_001,
    tutorDone: 2_560_001,
    tutorAttempts: 2_570_001,
    tutorSubmissions: 2_580_001,
    tutorTalk: 2_600_001,
    tutorReviews: 2_620_001,
    tutorNews: 2_640_001,
    tutorUpdates: 2_660_001,
  },
  gone: { tutorCourses: 'tutor_course_gone', tutorItems: 'tutor_item_gone' },
  show: { tutorCourse },
  after: ['members', 'purchases'],
  seed,
  routes(on) {
    const base = 'fenwix-app/tutor/v1';
    on.get(`${base}/settings`, 'anyone', () => settings);
    on.get(`${base}/courses`, 'anyone', courses);
    on.get(`${base}/courses/:id`, 'anyone', ask => tutorCourse(courseOf(ask), ask));
    on.get(`${base}/courses/:id/content`, 'anyone', ask => contentOf(ask, courseOf(ask).id));
    on.get(`${base}/courses/:id/resources`, 'anyone', ask => courseOf(ask).files.map(fileOf(ask.site)));
    on.get(`${base}/courses/:id/gradebook`, 'member', grades);
    // The content is presented after enrol(), so it shows the state the enrolment leaves; if
    // enrol() throws, none is sent.
    on.post(`${base}/courses/:id/enroll`, 'member', ask => {
      enrol(ask, courseOf(ask));
      return contentOf(ask, courseOf(ask).id);
    });
    on.post(`${base}/courses/:id/complete`, 'member', ask => {
      complete(ask, courseOf(ask));
      return { success: true };
    });
    on.post(`${base}/courses/:id/reset`, 'member', ask => {
      reset(ask, courseOf(ask).id);
      return { success: true };
    });
    on.get('wp/v2/course-category', 'anyone', termsOf('category'));
    on.get('wp/v2/course-tag', 'anyone', termsOf('tag'));
    studyRoutes(on, base);
    quizRoutes(on, base);
    talkRoutes(on, base);
  },
  links(on) {
    on('/study/:slug', {
      resolve,
      page: ask => {
        const row = bySlug(ask);
        return sitePage(ask, row.title, row.text);
      },
    });
    on('/study/lesson/:id', {
      resolve: ask => {
        // The ask goes along because completed and can_complete depend on who opens the link.
        const lesson = lessonOf(ask.site.db.tutorItems.must(ask.params.id), ask);
        return {
          url: '',
          action: 'open_lesson',
          namespace: 'fxapp_lms',
          item_id: lesson.id,
          _embedded: { tutor_lesson: [lesson] },
        };
      },
      page: ask => sitePage(ask, 'Lesson', ask.site.db.tutorItems.must(ask.params.id).text),
    });
    on('/tutor-certificate/:slug', { page: certificate });
  },
};
