/*
 * Serves the MemberPress courses: lists and filters them, opens their lessons, assignments and
 * quizzes, and records what members start, finish and hand in. Requests for an item go through one
 * gate that checks its kind and the course's lock. Handed-in work and quiz answers then meet in
 * one function that keeps a single row per member and item and counts the attempts.
 */
import { stamp } from '../../core/clock';
import { chosen, finds, forbid, list, number, page, refuse, sorted, text } from '../../core/manners';
import { sitePage } from '../../core/pages';
import type { Ask, Feature } from '../../core/types';
import { isStaff } from '../members/rules';
import { widget } from '../pages/blocks';
import { pages } from '../pages/names';
import { faultsIn, fieldOf, pointsFor } from './grading';
import {
  assignment,
  courseLink,
  grade,
  hasStarted,
  isDone,
  isLocked,
  lesson,
  mpCourse,
  quiz,
  sections,
  workOf,
} from './present';
import type { MpCourseRow, MpItemRow, MpWorkRow } from './rows';
import { categories, seed } from './seed';

/**
 * The order of these keys matters: a category's number is firstTerm plus its index, so 2990002
 * means the second one. Reordering them gives categories other ids.
 */
const slugs = Object.keys(categories);
const firstTerm = 2_990_001;
/**
 * Names are stored with "&amp;", while a link may bring a plain "&"; both sides are brought to the
 * plain form before they are compared.
 */
const plainName = (slug: string) => (categories[slug] ?? '').toLowerCase().replaceAll('&amp;', '&');

/** Menus, links and screens name a category in three ways. */
const slugOfCategory = (value: string): string =>
  slugs[Number(value) - firstTerm] ??
  slugs.find(slug => [slug, plainName(slug)].includes(value.toLowerCase().replaceAll('&amp;', '&'))) ??
  'none';

/**
 * Both orders read the same field, as courses have no separate date of change. Any other order
 * sorts by title.
 */
const orders: Record<string, (row: MpCourseRow) => string> = {
  post_date: ({ date }) => date,
  post_modified: ({ date }) => date,
};

function coursesWanted(ask: Ask) {
  const { site, query } = ask;
  const author = number(query.author);
  const category = text(query.category);
  // Author 0 and an empty category mean no filter. An unknown category becomes "none" and so
  // matches no course, unless one is filed under that word.
  const rows = chosen(ask, site.db.mpCourses.all()).filter(
    row =>
      (author === 0 || row.author === author) &&
      (category === '' || row.categories.includes(slugOfCategory(category))) &&
      finds(query.search, row.title, row.excerpt),
  );
  return sorted(rows, orders[text(query.order)] ?? (({ title }) => title), query.order_dir);
}

const courseOf = ({ site, params }: Ask) => site.db.mpCourses.must(params.id);

/** An item of a course that the member may enter. */
function itemOf(ask: Ask, kind?: 'quiz' | 'assignment'): MpItemRow {
  const row = ask.site.db.mpItems.must(ask.params.id);
  // Without a kind the item must be a plain lesson, so a quiz can't be opened through the address
  // of a lesson. Asking for the wrong kind looks the same as asking for an item that is gone.
  if (kind ? !row[kind] : row.quiz || row.assignment)
    refuse(404, 'mpcs_not_found', 'This is no longer here.');
  // Staff may enter locked courses, for instance to look at what members will see.
  if (isLocked(ask, ask.site.db.mpCourses.must(row.course)) && !isStaff(ask.me))
    forbid('This course is not open to you yet.');
  return row;
}

function start(ask: Ask, course: number) {
  // Adds one row at most for a member and course, so callers needn't ask whether the course was
  // started.
  if (!hasStarted(ask, course)) ask.site.db.mpStarts.add({ member: ask.me?.id ?? 0, course });
}

/**
 * Records an attempt, and starts the course if the member came straight to the item. The first
 * attempt adds a row; later ones change it and raise its count.
 */
const keep = (ask: Ask, item: MpItemRow, work: Partial<MpWorkRow>): MpWorkRow => {
  const { site, me } = ask;
  start(ask, item.course);
  // The blanks clear what an earlier attempt left, such as feedback and bonus, so that old marks
  // don't stand beside new work. The date comes after the given work and can't be overridden by
  // it.
  const fields = {
    text: '',
    url: '',
    bonus: 0,
    feedback: '',
    points: undefined,
    ...work,
    date: stamp(site.now()),
  };
  const before = workOf(ask, item.id);
  if (before) return site.db.mpWorks.change(before.id, { ...fields, attempts: before.attempts + 1 });
  const who = { member: me?.id ?? 0, item: item.id, course: item.course };
  return site.db.mpWorks.add({ answers: {}, ...fields, ...who, attempts: 1 });
};

/** Refused work comes with status 200, as the plugin sends it. */
const notTaken = (errors: unknown) => ({
  code: 'mpcs_invalid',
  message: 'Please look again.',
  data: { errors },
});

const extensions: Record<string, string> = {
  documents: 'doc docx',
  spreadsheets: 'xls xlsx',
  pdf: 'pdf',
  slideshow: 'ppt pptx',
  images: 'jpg jpeg png gif',
};

/**
 * Checks run from the cheapest on, and the file is stored only once they have all passed, so
 * refused work leaves no upload behind.
 */
function handIn(ask: Ask) {
  const { site, me, body, files } = ask;
  const item = itemOf(ask, 'assignment');
  // An assignment that names no file types accepts text and links, but no file.
  const { takesAgain = false, file_type: kinds = [] } = item.assignment ?? {};
  if (workOf(ask, item.id) && !takesAgain) return notTaken([{ message: 'You have handed this in already.' }]);
  const file = files.upload_file;
  const [content, link] = [text(body.text), text(body.upload_url)];
  if (!file && content === '' && link === '')
    return notTaken([{ message: 'There is nothing to hand in yet.' }]);
  // Taken from behind the last dot in lower case, so "Plan.PDF" counts as pdf.
  const extension = file?.name.split('.').pop()?.toLowerCase() ?? '';
  if (file && !kinds.some(kind => extensions[kind]?.split(' ').includes(extension)))
    return notTaken([{ message: 'This kind of file is not accepted here.' }]);
  const path = file && site.uploads.keep('document', me?.id ?? 0, file).path;
  // A sent file takes precedence over a link given with it.
  keep(ask, item, { text: content, url: path ? `${site.url}${path}` : link });
  return assignment(ask, item);
}

function takeQuiz(ask: Ask) {
  const item = itemOf(ask, 'quiz');
  const before = workOf(ask, item.id);
  const { questions = [], retakes = 0 } = item.quiz ?? {};
  // Retakes come on top of the first attempt: with 1 retake, a count of 1 still passes and a count
  // of 2 is refused.
  if (before && before.attempts > retakes) return notTaken({ show_results: true });
  // Looked for before anything is kept, so a faulty form doesn't use up an attempt.
  const faults = faultsIn(item, ask.body);
  if (faults.length > 0) return notTaken(faults);
  const answers = Object.fromEntries(
    questions.flatMap(question => {
      // Unanswered questions get no entry at all. Several choices stay a list, a single one
      // becomes a text.
      const given = ask.body[fieldOf(question)];
      if (given === undefined || given === '') return [];
      return [[question.id, Array.isArray(given) ? list(given).map(text) : text(given)]];
    }),
  );
  const work = keep(ask, item, { answers, points: pointsFor(item, answers) });
  // The row's id, which stays the same on a retake because the row is changed, not added.
  return { ...quiz(ask, item), attempt_id: work.id };
}

/**
 * Makes the handler for either list; an item counts as a quiz or assignment when it has that part.
 */
const grades = (kind: 'quiz' | 'assignment') => (ask: Ask) => {
  const items = ask.site.db.mpItems.by('course', number(ask.query.course_id)).filter(item => item[kind]);
  return page(ask, items, item => grade(ask, item));
};

const bySlug = ({ site, params }: Ask) =>
  site.db.mpCourses.by('slug', params.slug ?? '')[0] ??
  refuse(404, 'mpcs_not_found', 'This is no longer here.');
/**
 * Looks for the item only within the course of the address, so its slug needs to be unique just
 * there.
 */
const inCourse = (ask: Ask) => {
  const { id } = bySlug(ask);
  const item = ask.site.db.mpItems.by('course', id).find(({ slug }) => slug === ask.params.item);
  return item ?? refuse(404, 'mpcs_not_found', 'This is no longer here.');
};

export const feature: Feature = {
  name: 'memberpress',
  firstIds: {
    mpCourses: 2_700_001,
    mpSections: 2_750_001,
    mpItems: 2_800_001,
    mpStarts: 2_860_001,
    mpDone: 2_880_001,
    mpWorks: 2_900_001,
  },
  gone: { mpCourses: 'mpcs_not_found', mpItems: 'mpcs_not_found' },
  after: ['members', 'groups', 'purchases'],
  show: { mpCourse },
  seed,
  // Swaps the course block on the home page for one that reads these courses. The other blocks
  // keep their places, and other presets leave the page alone.
  preset({ db }, name) {
    if (name !== 'memberpress') return;
    const { blocks } = db.pages.must(pages.home);
    const own = widget('mp-courses', 'Learn something', '/mp/v1/courses', { per_page: 6 });
    db.pages.change(pages.home, {
      blocks: blocks.map(block => (block.type === 'fxapp/courses' ? own : block)),
    });
  },
  routes(on) {
    const courses = 'mp/v1/courses';
    on.get(courses, 'anyone', ask => page(ask, coursesWanted(ask), row => mpCourse(row, ask)));
    on.get(`${courses}/settings`, 'anyone', () => ({
      'courses-per-page': '10',
      'courses-sort-order': 'alphabetically',
      'courses-sort-order-direction': 'ASC',
      'remove-instructor-link': 0,
      active_addons: { gradebook: true },
    }));
    on.get(`${courses}/authors`, 'anyone', ({ site }) =>
      [...new Set(site.db.mpCourses.all().map(({ author }) => author))].map(id => ({
        author_id: id,
        name: site.db.members.get(id)?.name ?? '',
      })),
    );
    on.get('wp/v2/mpcs-course-categories', 'anyone', ask =>
      page(
        ask,
        slugs.map((slug, index) => ({ id: firstTerm + index, name: categories[slug], slug })),
        row => row,
      ),
    );
    on.get(`${courses}/:id`, 'anyone', ask => mpCourse(courseOf(ask), ask));
    on.get(`${courses}/:id/sections`, 'anyone', ask => sections(ask, courseOf(ask)));
    on.post(`${courses}/:id/start`, 'member', ask => {
      const row = courseOf(ask);
      if (isLocked(ask, row)) forbid('This course is not open to you yet.');
      start(ask, row.id);
      return mpCourse(row, ask);
    });
    // Writes nothing: the answer is the course as it stands.
    on.post(`${courses}/:id/complete`, 'member', ask => mpCourse(courseOf(ask), ask));

    on.get('mp/v1/lessons/:id', 'anyone', ask => lesson(ask, itemOf(ask)));
    on.post('mp/v1/lessons/:id/start', 'member', ask => {
      const row = itemOf(ask);
      start(ask, row.course);
      return lesson(ask, row);
    });
    on.post('mp/v1/lessons/:id/complete', 'member', ask => {
      const row = itemOf(ask);
      start(ask, row.course);
      // A repeated request adds no second row.
      if (!isDone(ask, row)) ask.site.db.mpDone.add({ member: ask.me?.id ?? 0, item: row.id });
      return lesson(ask, row);
    });

    on.get('mp/v1/assignments', 'member', grades('assignment'));
    on.get('mp/v1/assignments/:id', 'anyone', ask => assignment(ask, itemOf(ask, 'assignment')));
    on.post('mp/v1/assignments/:id/start', 'member', ask => {
      const row = itemOf(ask, 'assignment');
      start(ask, row.course);
      return assignment(ask, row);
    });
    on.post('mp/v1/assignments/:id/complete', 'member', handIn);
    on.delete('mp/v1/assignments/:id/submissions/:submission', 'member', ask => {
      const work = ask.site.db.mpWorks.must(ask.params.submission);
      // Compared with the member who handed it in, so one can't remove another's work by its id.
      if (work.member !== ask.me?.id) forbid();
      // With the row goes its count of attempts, so the assignment can be handed in afresh even
      // where it isn't taken again.
      ask.site.db.mpWorks.remove(work.id);
      return { deleted: true };
    });

    on.get('mp/v1/quizzes', 'member', grades('quiz'));
    on.get('mp/v1/quizzes/:id', 'anyone', ask => quiz(ask, itemOf(ask, 'quiz')));
    // Only shows the quiz; the course counts as started once answers are kept.
    on.post('mp/v1/quizzes/:id/start', 'member', ask => quiz(ask, itemOf(ask, 'quiz')));
    on.post('mp/v1/quizzes/:id/complete', 'member', takeQuiz);
  },
  links(on) {
    on('/classes', {
      resolve: () => ({ url: '', action: 'open_archive', post_type: 'mpcs-course' }),
      page: ask =>
        sitePage(
          ask,
          'Courses',
          ask.site.db.mpCourses
            .all()
            .map(row => `<p><a href="${courseLink(ask.site, row)}">${row.title}</a></p>`)
            .join(''),
        ),
    });
    on('/classes/:slug', {
      resolve: ask => ({ url: '', action: 'open_mpcs-course', item_id: bySlug(ask).id }),
      page: ask => {
        const { title, text: content } = bySlug(ask);
        return sitePage(ask, title, content);
      },
    });
    on('/classes/:slug/:item', {
      resolve: ask => {
        const { id, course, ...item } = inCourse(ask);
        // An item that is neither quiz nor assignment is a lesson, the same rule by which itemOf
        // tells them apart.
        const kind = item.quiz ? 'quiz' : item.assignment ? 'assignment' : 'lesson';
        return { url: '', action: `open_mpcs-${kind}`, item_id: id, course_id: course };
      },
      page: ask => {
        const { title, text: content } = inCourse(ask);
        return sitePage(ask, title, content);
      },
    });
  },
};
