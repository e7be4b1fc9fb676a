/*
 * Fills the site's tables with a catalogue of courses and with some members' progress through
 * them. The outlines go in first, then as many generated courses as the size asks for; both take
 * the same path, which writes lessons, topics and quizzes, then the course row that lists them,
 * then the products that open it. Members are enrolled last, because their finished steps are
 * looked up from courses that must exist by then.
 */
import type { BlockRecord } from '@/records/pages';

import { stamp } from '../../core/clock';
import { pick } from '../../core/random';
import { textOf } from '../../core/texts';
import type { Site, Size } from '../../core/types';
import { firstGenerated, members } from '../members/names';
import { heading, image, list, paragraph, photoOf } from '../pages/blocks';
import { sell } from '../purchases/seed';
import { courseCategories, courses, learnTopicId, lessonId, quizId } from './names';
import { type Lesson, type Outline, outlines } from './outlines';
import { stepsOf } from './progress';
import type { CourseRow } from './rows';

/**
 * "Evening 1" becomes "evening-1". A title without Latin letters or digits leaves an empty string,
 * and the id takes its place.
 */
const slugOf = (title: string, id: number) =>
  title
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '') || String(id);

const story = (site: Site, title: string): BlockRecord[] => [
  paragraph(`${textOf(title, 30)} <strong>Take your time.</strong>`),
  heading('What you need', 3),
  list('Dry hands', 'Somebody who laughs with you', 'Half an hour'),
  image(photoOf(site)(`lesson-${slugOf(title, 0)}`), title),
  paragraph(textOf(`${title} 2`, 50)),
];

/**
 * The same text as HTML, with the same picture name as in the blocks. Empty parts go before the
 * wrapping, so a missing text leaves no empty paragraph.
 */
const page = (site: Site, title: string, text = ''): string =>
  [
    text,
    textOf(title, 40),
    `<img src="${photoOf(site)(`lesson-${slugOf(title, 0)}`)}" width="1200" height="800" alt="">`,
    textOf(`${title} 2`, 60),
  ]
    .filter(part => part !== '')
    .map(part => `<p>${part}</p>`)
    .join('');

/**
 * Completes links that begin with a slash and leaves others alone. A path must be written
 * unencoded: encodeURI would turn "%20" into "%2520".
 */
const withSiteLinks = (site: Site, html: string) =>
  html.replace(/href="(\/[^"]*)"/g, (_, path: string) => `href="${site.url}${encodeURI(path)}"`);

function addCourse(
  site: Site,
  id: number,
  { outline, quizzes = [], products = [], days, hasBlocks, ...given }: Outline,
) {
  const { db } = site;
  // The counters run through the whole course and don't restart with a lesson, which keeps the
  // derived ids apart. Inserting a step in an outline therefore shifts the ids of those behind it.
  const places = { lesson: 1, topic: 1, quiz: 1 };
  // Fields that lessons and topics share. Optional ones are left out entirely when not given. An
  // opensIn of 3 asks for the time "-3d" ago, so three days ahead; 0 counts as given, and only
  // undefined leaves the opening date empty.
  const step = ({
    title,
    text,
    hasBlocks: isNative,
    clip,
    film,
    seconds = 0,
    wantsUpload = false,
    materials,
    opensIn,
  }: Lesson) => ({
    course: id,
    slug: slugOf(title, id),
    title,
    text: page(site, title, text),
    ...(isNative && { blocks: story(site, title) }),
    ...(clip && { clip }),
    ...(film && { film }),
    seconds,
    wantsUpload,
    ...(materials && { materials: withSiteLinks(site, materials) }),
    opens: opensIn === undefined ? '' : stamp(site.ago(`${-opensIn}d`)),
  });
  // A 0 means "not below one": a quiz of the course has 0 for both, a quiz of a lesson has 0 for
  // the topic.
  const addQuizzes = (titles: readonly string[] = [], lesson = 0, topic = 0) => {
    for (const title of titles)
      db.quizzes.add({
        id: quizId(id, places.quiz++),
        course: id,
        lesson,
        topic,
        slug: slugOf(title, id),
        title,
      });
  };
  const addLesson = (entry: Lesson) => {
    // The lesson goes in before its topics, which need its id.
    const { id: lesson } = db.lessons.add({
      ...step(entry),
      id: lessonId(id, places.lesson++),
      isSample: entry.isSample ?? false,
    });
    for (const topic of entry.topics ?? []) {
      const added = db.learnTopics.add({ ...step(topic), id: learnTopicId(id, places.topic++), lesson });
      addQuizzes(topic.quizzes, lesson, added.id);
    }
    // After the topics' quizzes, so with two topics of one quiz each, the lesson's own quiz gets
    // place 3.
    addQuizzes(entry.quizzes, lesson);
    return lesson;
  };
  const defaults: Omit<CourseRow, 'id' | 'title' | 'short' | 'sections'> = {
    slug: slugOf(given.title, id),
    text: page(site, given.title, given.short),
    author: members.ben,
    categories: [],
    picture: '',
    hasClip: false,
    entry: 'free',
    price: '',
    isInOrder: false,
    points: 0,
    isFull: false,
    isForCorner: false,
    isOnlineOnly: false,
    hasCertificate: false,
    materials: '',
    forum: 0,
    group: 0,
    date: stamp(site.ago(`${days}d`)),
  };
  // Later spreads win: the outline overrides the defaults, while materials, id and sections can't
  // be overridden by it. Lessons are added while the sections are built. Object.entries puts
  // whole-number keys first, so a section titled "2" would move ahead of the others.
  db.courses.add({
    ...defaults,
    ...given,
    materials: withSiteLinks(site, given.materials ?? ''),
    ...(hasBlocks && { blocks: story(site, given.title) }),
    id,
    sections: Object.entries(outline).map(([title, lessons]) => ({ title, lessons: lessons.map(addLesson) })),
  });
  addQuizzes(quizzes);
  for (const product of products) sell(site, { ...product, opens: 'learndash-course', item: id });
}

/** Joined, with the first so many steps done. */
function study(site: Site, member: number, course: number, done: number): void {
  const date = stamp(site.ago('20d'));
  site.db.enrolments.add({ member, course, date });
  const steps = stepsOf(site, course);
  // A lesson counts as done after everything below it.
  const inTurn = [...steps].sort((one, other) => Number(one.place) - Number(other.place));
  // A number beyond the last step, such as 100, finishes the course; 0 only enrols.
  for (const { id } of inTurn.slice(0, done)) site.db.doneSteps.add({ member, step: id, date });
}

const subjects = ['Rowing', 'Baking', 'Singing', 'Knitting', 'Planting', 'Painting', 'Repairing', 'Mapping'];
const places = ['the Old Pier', 'Quay Street', 'the Lighthouse', 'the North Slipway', 'the Market'];

export function seed(site: Site, size: Size): void {
  const { db } = site;
  for (const [name, id, icon] of [
    ['Boats', courseCategories.boats, 'boat'],
    ['Garden &amp; Kitchen', courseCategories.kitchen, 'leaf'],
    ['Music', courseCategories.music, 'music'],
    ['Safe at Sea', courseCategories.safety, 'anchor'],
  ] as const)
    db.courseCategories.add({ id, name, icon });
  // Names in the outlines must exist in courses too; the cast hides a missing one from the
  // compiler.
  for (const [name, outline] of Object.entries(outlines))
    addCourse(site, courses[name as keyof typeof courses], outline);

  const random = site.random('courses');
  for (let index = 0; index < size.courses; index++) {
    // There are just 40 pairs of subject and place, so the part number is what keeps titles and
    // slugs distinct.
    const title = `${pick(random, subjects)} at ${pick(random, places)}, Part ${index + 1}`;
    const lessons = Array.from({ length: 5 }, (_, lesson) => ({ title: `Evening ${lesson + 1}` }));
    // Ids continue right behind courses.arabic, so no named course may have an id in that range.
    addCourse(site, courses.arabic + 1 + index, {
      title,
      short: textOf(title, 12),
      days: 310 + index,
      picture: `course-${index}`,
      outline: { '': lessons },
    });
  }

  const { maya, lea, ben, greta } = members;
  study(site, maya, courses.knots, 3);
  study(site, maya, courses.weather, 1);
  study(site, maya, courses.songs, 0);
  study(site, maya, courses.firstAid, 100);
  study(site, lea, courses.knots, 100);
  study(site, lea, courses.bread, 2);
  study(site, lea, courses.skipper, 1);
  study(site, ben, courses.bread, 0);
  study(site, greta, courses.songs, 2);
  // Remainders spread the 24 members: one divisible by 6 joins bread with nothing done, one with
  // remainder 3 joins bread with three steps, the others join knots with 1, 2, 4 or 5.
  for (let member = firstGenerated; member < firstGenerated + 24; member++)
    study(site, member, member % 3 === 0 ? courses.bread : courses.knots, member % 6);
}
