/*
 * Registers the course system as one feature object: id ranges, presenters, seed, routes and
 * links. List requests choose and sort rows here, then pass them to page with a presenter; a
 * single course is fetched by id or slug and shown through site.show. Who may read or join is
 * decided in progress.ts, and the handlers here only ask it. The one handler defined here that
 * writes is join: it adds an enrolment, which isMine then reads back for the mycourses filters and
 * for access. Study, assignment and quiz routes come from their own modules through the same `on`.
 */
import type { CourseCategoryRecord } from '@/records/learndash';

import { orError } from '../../core/links';
import { chosen, finds, ids, isTrue, number, page, refuse, sorted } from '../../core/manners';
import { sitePage } from '../../core/pages';
import type { Ask, Feature } from '../../core/types';
import { assignmentRoutes } from './assignments';
import { certificateOf, course, courseTree, learnTopic, lesson, membersOf, quiz } from './present';
import { enrol, hasCourse, isMine, progressOf, refusalOf } from './progress';
import { firstQuizIds, quizLinks, quizRoutes, seedQuizzes } from './quizzes';
import type { CourseRow } from './rows';
import { seed } from './seed';
import { studyLinks, studyRoutes } from './study';

/**
 * Takes the first course with the slug and refuses with 404 when none matches, so callers can use
 * the row without a check.
 */
const bySlug = ({ site, params }: Ask): CourseRow =>
  site.db.courses.by('slug', params.slug ?? '')[0] ??
  refuse(404, 'learndash_json_course_invalid_id', 'Invalid course ID.');

function coursesWanted(ask: Ask): CourseRow[] {
  const { site, me, query } = ask;
  const categories = ids(query.categories);
  const group = number(query.group_id);
  const { include, ...others } = query;
  // An include that yields no ids is taken out of the query first, so chosen treats it as not
  // given instead of as a choice of nothing. The other filters must all hold, and each one lets
  // everything pass when its parameter is absent; for group_id that means 0.
  const rows = chosen(
    ids(include).length > 0 ? ask : { ...ask, query: others },
    site.db.courses.all(),
  ).filter(
    row =>
      (!isTrue(query.mycourses) || isMine(ask, row)) &&
      (categories.length === 0 || row.categories.some(id => categories.includes(id))) &&
      (group === 0 || row.group === group) &&
      finds(query.search, row.title, row.short),
  );
  // Any orderby other than these two falls back to the date. Progress is worked out anew for each
  // row, and guests get 0 for all of them.
  const values: Record<string, (row: CourseRow) => string | number> = {
    title: ({ title }) => title,
    my_progress: ({ id }) => progressOf(site, me?.id, id).percent,
  };
  return sorted(rows, values[String(query.orderby)] ?? (({ date }) => date), query.order);
}

function categories(ask: Ask) {
  const { site, query } = ask;
  const unwanted = ids(query.courses_exclude);
  // Serves both hide_empty and the courses list, so the two agree: a category whose only course
  // stands in courses_exclude counts as empty.
  const coursesOf = (category: number) =>
    site.db.courses
      .all()
      .filter(
        row =>
          row.categories.includes(category) &&
          !unwanted.includes(row.id) &&
          (!isTrue(query.mycourses) || isMine(ask, row)),
      );
  const rows = chosen(ask, site.db.courseCategories.all()).filter(
    ({ id }) => !isTrue(query.hide_empty) || coursesOf(id).length > 0,
  );
  const shown = sorted(rows, ({ id, name }) => (query.orderby === 'name' ? name : id), query.order);
  return page(
    ask,
    shown,
    ({ id, name, icon }): CourseCategoryRecord => ({
      id,
      name,
      icon: { large: `${site.url}/wp-content/uploads/icon/${icon}.svg` },
      courses: coursesOf(id)
        .slice(0, number(query.courses_limit, 100))
        .map(row => row.id),
    }),
    { 'x-wp-totalcourses': String(shown.length) },
  );
}

function join(ask: Ask) {
  const { site, me, params } = ask;
  const row = site.db.courses.must(params.id);
  // A refusal can stand even for somebody who has the course, such as a missing prerequisite, so
  // both are asked. A free course lifts only the not_enrolled refusal; full seats, points,
  // prerequisites and the corner still end in 403.
  if (!hasCourse(ask, row) || refusalOf(ask, row)) {
    const refusal = refusalOf(ask, row);
    const isFree = row.entry === 'free' && refusal?.code === 'learndash_json_course_not_enrolled';
    if (refusal && !isFree) refuse(403, refusal.code, refusal.message);
  }
  // Must come before the record is built, or the answer would still say that the member has no
  // access. Joining twice adds no second enrolment.
  enrol(site, me?.id ?? 0, row.id);
  return course(row, ask);
}

/**
 * The course ids start at the same 1_700_001 as in names.ts, so the two must change together. The
 * functions under show are those that site.show calls, typed by the declaration in present.ts.
 */
export const feature: Feature = {
  name: 'learndash',
  firstIds: {
    courses: 1_700_001,
    courseCategories: 1_750_001,
    enrolments: 1_760_001,
    doneSteps: 1_770_001,
    assignments: 1_780_001,
    lessons: 1_800_001,
    learnTopics: 1_900_001,
    quizzes: 2_000_001,
    ...firstQuizIds,
  },
  gone: {
    courses: 'learndash_json_course_invalid_id',
    lessons: 'learndash_json_lesson_invalid_id',
    learnTopics: 'learndash_json_topic_invalid_id',
    quizzes: 'learndash_json_quiz_invalid_id',
  },
  after: ['members', 'groups', 'forums', 'purchases'],
  show: { course, lesson, learnTopic, quiz },
  // Inside the body, seed means the imported function: a method written this way creates no
  // variable of its own name, so it doesn't call itself.
  seed(site, size) {
    seed(site, size);
    seedQuizzes(site);
  },
  routes(on) {
    const learn = 'fenwix-app/learndash/v1';
    // Switches embed off for each row, so a list carries no _embedded part, while a single course
    // keeps what the request asked for.
    on.get(`${learn}/courses`, 'anyone', ask =>
      page(ask, coursesWanted(ask), row => ask.site.show.course(row, { ...ask, embed: false })),
    );
    on.get(`${learn}/course-categories`, 'anyone', categories);
    on.get(`${learn}/courses/:id`, 'anyone', ask =>
      ask.site.show.course(ask.site.db.courses.must(ask.params.id), ask),
    );
    on.get(`${learn}/courses/:id/details`, 'anyone', ask =>
      courseTree(ask.site.db.courses.must(ask.params.id), ask),
    );
    on.get(`${learn}/courses/:id/members`, 'anyone', ask =>
      page(ask, membersOf(ask.site, ask.site.db.courses.must(ask.params.id).id), row => {
        const member = ask.site.show.member(row, ask);
        return { ...member, member_rest: member };
      }),
    );
    on.post(`${learn}/courses/:id/enroll`, 'member', join);
    // Courses without a certificate for this member vanish in the flatMap. The rest get their
    // position as id for page to work with, and the presenter drops it again.
    on.get(`${learn}/certificates`, 'member', ask =>
      page(
        ask,
        ask.site.db.courses
          .all()
          .flatMap(row => certificateOf(ask, row) ?? [])
          .map((certificate, id) => ({ id, certificate })),
        ({ certificate }) => certificate,
      ),
    );
    // Nobody edits this site's courses: they last changed when they were published.
    on.get('fenwix-app/v1/meta/last-changed/course', 'anyone', ({ site, query }) => ({
      self_changed: Math.floor(Date.parse(site.db.courses.must(query.item_id).date) / 1000),
      child_updated: [],
    }));
    studyRoutes(on);
    assignmentRoutes(on);
    quizRoutes(on);
  },
  links(on) {
    quizLinks(on);
    studyLinks(on);
    on('/courses/:slug', {
      resolve: ask => {
        // An unknown slug is refused inside orError, so the link still resolves with the error
        // embedded. Such a value may have no id, hence the 0 for item_id. The page below has no
        // such wrapper and lets the 404 through.
        const embedded = orError(() => ask.site.show.course(bySlug(ask), ask));
        return {
          url: '',
          action: 'open_sfwd-courses',
          namespace: 'fxapp_lms',
          item_id: embedded.id ?? 0,
          _embedded: { course: [embedded] },
        };
      },
      page: ask => {
        const row = bySlug(ask);
        return sitePage(ask, row.title, row.text);
      },
    });
  },
};
