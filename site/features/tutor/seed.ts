/*
 * Fills the tutor tables with sample courses, their items, and one member's way through them.
 * Outlined courses come first, with fixed course ids, then a run of generated ones, then
 * enrolments, finished lessons and quiz attempts, and at last questions, reviews, news and
 * updates. Later steps refer to courses and items that earlier ones have added, so the order of
 * the calls matters. Dates are counted back from the site's clock, and the attempts are marked by
 * the same function that finishing a quiz uses.
 */
import type { TutorVideoRecord } from '@/records/tutor';

import { before, stamp } from '../../core/clock';
import { pick } from '../../core/random';
import type { Site, Size } from '../../core/types';
import { firstGenerated, members } from '../members/names';
import { categories, courses, items, tags } from './names';
import { others, outlines } from './outlines';
import { longQuiz, shortQuiz } from './quizSheets';
import { marked, rightAnswers } from './quizzes';
import type { TutorCourseRow } from './rows';

const { maya, ben, pavel, greta, rosa, lea, omar, yuki } = members;
type Term = { id: number; name: string };

const terms = (kind: 'category' | 'tag', names: Record<string, Term['id']>, titles: Record<string, string>) =>
  Object.entries(names).map(([key, id]) => ({ id, kind, name: titles[key] ?? key }));

/**
 * Each run of other characters becomes one dash, and a dash left at either end is cut: 'Ropes &
 * Tea!' gives ropes-tea.
 */
const slugOf = (title: string) =>
  title
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '');

/**
 * Empty text stays empty, so that no bare pair of paragraph tags is stored.
 */
const paragraph = (text = '') => (text ? `<p>${text}</p>` : '');

/**
 * A function and not a constant, so each row gets arrays of its own. Slug and picture share a name
 * until a caller replaces one of them.
 */
const plain = (title: string): Omit<TutorCourseRow, 'id' | 'date'> => ({
  slug: slugOf(title),
  title,
  text: '',
  instructors: [],
  categories: [],
  tags: [],
  picture: slugOf(title),
  level: 'all_levels',
  minutes: 60,
  entry: 'free',
  isFull: false,
  isForCorner: false,
  hasTabs: true,
  hasCertificate: false,
  files: [],
  benefits: [],
  material: [],
  requirements: [],
  audience: [],
});

function addOutlines(site: Site) {
  const { db } = site;
  const clip: TutorVideoRecord = {
    source: 'html5',
    video_attachment_url: `${site.url}/wp-content/uploads/clip/voyage.mp4`,
  };
  for (const [name, outline] of Object.entries(outlines)) {
    // These four are taken out because the row has no such column or, like text, needs another
    // form; the rest goes in as it is.
    const { days, source, topics, text, ...fields } = outline;
    // Later entries win: the defaults, then the outline's fields, then the id, text and date set
    // here.
    const { id: course } = db.tutorCourses.add({
      ...plain(outline.title),
      ...fields,
      ...(source && { video: clip }),
      id: courses[name as keyof typeof courses],
      text: paragraph(text),
      date: stamp(before(site.now(), `${days}d`)),
    });
    for (const [title, entries] of Object.entries(topics)) {
      const { id: topic } = db.tutorTopics.add({ course, title });
      // No kind means a lesson, task an assignment, and the other kinds a quiz. The items get no
      // id here, while addStudy and addTalk name some by number, so a new entry in the outlines
      // can shift what they point to.
      for (const { kind, title: name, text: about, hasVideo, files = [] } of entries)
        db.tutorItems.add({
          course,
          topic,
          type: kind === undefined ? 'lesson' : kind === 'task' ? 'tutor_assignments' : 'tutor_quiz',
          title: name,
          text: paragraph(about),
          files,
          ...(hasVideo && { video: clip }),
          ...(kind === 'quiz' && { quiz: shortQuiz(site) }),
          ...(kind === 'longQuiz' && { quiz: longQuiz(site) }),
          ...(kind === 'task' && {
            task: { uploads: 2, megabytes: 5, marks: 10, passing: 6, days: 14 },
          }),
        });
    }
  }
  // Set after the loop, when the row of charts exists.
  db.tutorCourses.change(courses.charts, { after: courses.sails });
}

function addOthers(site: Site, count: number) {
  const { db } = site;
  const random = site.random('tutor courses');
  const subjects = Object.values(categories);
  // Each title is used at least once; a larger count goes round the list again.
  for (let index = 0; index < Math.max(others.length, count); index++) {
    const title = others[index % others.length] ?? '';
    // From the second round on, the index keeps the slugs apart: with ten titles, index 10 takes
    // the first title again and its slug ends in -10. The picture keeps the plain name, so both
    // courses share it.
    const row = db.tutorCourses.add({
      ...plain(title),
      slug: `${slugOf(title)}${index < others.length ? '' : `-${index}`}`,
      text: paragraph('An evening course of the harbour school.'),
      instructors: [pick(random, [pavel, greta, rosa, omar])],
      categories: [pick(random, subjects)],
      tags: [pick(random, Object.values(tags))],
      level: pick(random, ['beginner', 'intermediate', 'expert']),
      date: stamp(before(site.now(), `${250 + index}d`)),
    });
    const { id: topic } = db.tutorTopics.add({ course: row.id, title: 'Beginnings' });
    db.tutorItems.add({ course: row.id, topic, type: 'lesson', title: 'Welcome', text: '', files: [] });
  }
}

/** Maya’s places, and how far she is. */
function addStudy(site: Site) {
  const { db } = site;
  // Writes the row directly, without the checks in enrol, so nothing is refused here for a full or
  // paid course.
  const join = (member: number, course: number, isCompleted = false) =>
    db.tutorEnrolments.add({ member, course, date: stamp(site.ago('20d')), isCompleted });
  join(maya, courses.sails);
  join(maya, courses.songs);
  join(maya, courses.firstAid, true);
  for (const course of [courses.sails, courses.firstAid, courses.dinghy])
    for (let member = firstGenerated; member < firstGenerated + 9; member++) join(member, course);
  for (const { id, course, type, quiz } of db.tutorItems.all()) {
    // All items of firstAid are gone through, to go with its completed enrolment; elsewhere only
    // the three named ones.
    if (course !== courses.firstAid && ![items.canvas, items.canvas + 1, items.quiz].includes(id)) continue;
    if (type === 'lesson') db.tutorDone.add({ member: maya, item: id });
    if (!quiz) continue;
    // One wrong answer, and one that somebody has to read.
    const [first] = quiz.questions;
    // The second choice overwrites the right answer to the first question. In both sheets that is
    // False where True is right, such as 1012 instead of 1011, so the first question has to stay a
    // true one.
    const given = { ...rightAnswers(quiz), [first?.question.question_id ?? 0]: first?.answers[1]?.answer_id };
    const open = quiz.questions.find(({ question }) => question.question_type === 'open_ended');
    // Only the long quiz has an open question, so its attempt waits for a reader with 7 right and
    // 8 of 13 marks, while a short one ends with 2 of 3.
    const answers = open
      ? { ...given, [open.question.question_id]: 'I would take it down and sew below deck.' }
      : given;
    db.tutorAttempts.add({
      member: maya,
      quiz: id,
      started: stamp(site.ago('3d')),
      ended: stamp(before(site.now(), '71h')),
      ...marked(quiz, answers),
    });
  }
}

function addTalk(site: Site) {
  const { db } = site;
  // Returns the new id, so that a reply can name its parent. The kind is told by the number alone:
  // course ids have to lie below items.canvas, and the ids of lessons at or above it.
  const say = (subject: number, member: number, words: string, hours: number, parent = 0) =>
    db.tutorTalk.add({
      kind: subject < items.canvas ? 'question' : 'comment',
      subject,
      parent,
      member,
      text: paragraph(words),
      date: stamp(before(site.now(), `${hours}h`)),
    }).id;
  const thread = say(courses.sails, ben, 'Does the thread have to match the colour of the sail?', 70);
  say(courses.sails, pavel, 'Only if you want nobody to see your good work.', 60, thread);
  say(courses.sails, greta, 'Red thread on white cloth: then you find the patch again.', 50, thread);
  say(courses.sails, lea, 'Can I bring my grandmother’s sewing machine?', 20);
  const remark = say(items.canvas, rosa, 'I held our old jib against the light. It is a sieve.', 30);
  say(items.canvas, pavel, 'Then it makes a fine curtain.', 28, remark);

  const reviews: [number, number, string][] = [
    [ben, 5, 'I have mended three sails since. Two of them were mine.'],
    [lea, 4, 'Warm light, good tea, sore fingers.'],
    [omar, 5, 'Pavel explains with his hands, and that is exactly right.'],
    [yuki, 3, 'A little too early in the evening for me.'],
  ];
  // The place in the list sets the age: the first review is 2 days old, the fourth 5.
  reviews.forEach(([member, rating, text], index) =>
    db.tutorReviews.add({
      course: courses.sails,
      member,
      rating,
      text,
      date: stamp(before(site.now(), `${index + 2}d`)),
      isPending: false,
    }),
  );
  db.tutorReviews.add({
    course: courses.firstAid,
    member: maya,
    rating: 5,
    text: 'Everybody should do this once a year.',
    date: stamp(site.ago('9d')),
    isPending: false,
  });

  const news = (course: number, title: string, text: string, days: number) =>
    db.tutorNews.add({
      course,
      author: pavel,
      title,
      text: paragraph(text),
      date: stamp(before(site.now(), `${days}d`)),
    });
  news(courses.sails, 'The loft has a new lamp', 'Bring your darkest canvas.', 12);
  news(
    courses.sails,
    'No evening next Tuesday',
    'The stairs are being painted. We sew on <strong>Thursday</strong>.',
    2,
  );

  // Unlike news, the text is stored without a paragraph around it.
  const tell = (course: number, title: string, text: string, hours: number, isRead: boolean) =>
    db.tutorUpdates.add({
      member: maya,
      course,
      title,
      text,
      date: stamp(before(site.now(), `${hours}h`)),
      isRead,
    });
  tell(
    courses.sails,
    'Announcement',
    '<span>Pavel Novák</span> has written about the next evening.',
    48,
    false,
  );
  // 70 hours ago is one hour after the attempts in addStudy ended.
  tell(
    courses.firstAid,
    'Course completed',
    'Your certificate for <span>First Aid on the Quay</span> is ready.',
    70,
    false,
  );
  // 480 hours are the same 20 days that join counts back for the enrolment.
  tell(courses.songs, 'Welcome', 'You have joined <span>Songs That Know the Way Home</span>.', 480, true);
}

export function seed(site: Site, size: Size): void {
  const { db } = site;
  const named = [
    ...terms('category', categories, {
      boats: 'Boats',
      kitchen: 'Kitchen &amp; Table',
      safety: 'Safety',
      music: 'Music',
    }),
    ...terms('tag', tags, {
      handicraft: 'Handicraft',
      evening: 'Evenings',
      outdoors: 'Outdoors',
      family: 'For Families',
    }),
  ];
  for (const term of named) db.tutorTerms.add(term);
  // Both course steps must come before addStudy, which goes through all items in the table.
  addOutlines(site);
  addOthers(site, size.courses);
  addStudy(site);
  addTalk(site);
  // opens and item carry the same pair, a kind and a course id, that enrol hands to hasBought.
  db.products.add({
    name: 'Radio on Board',
    tagline: 'The whole course, for good.',
    text: 'Two evenings, one certificate of the coast radio.',
    benefits: ['Two evenings', 'The radio alphabet on a card'],
    picture: 'radio-mast',
    opens: 'tutor-lms-course',
    item: courses.radio,
    sku: 'harbour.course.radio',
    kind: 'non_consumable',
    isFree: false,
    isApproved: true,
    opensApp: false,
    isForSignUp: false,
  });
}
