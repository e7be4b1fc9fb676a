/*
 * Fills the tables with sample courses, their sections and items, the products that open some of
 * them, and one member's studies. seed adds the courses one after the other, and addItems turns
 * each outline into rows. Ids come from the tables, so the order of the courses decides which ids
 * they get, and mpCourses names some of those by number. The studies come last because they look
 * up the finished items by their place in a course.
 */
import type { MpQuestionRecord, MpResourcesRecord } from '@/records/memberpress';

import { before, stamp } from '../../core/clock';
import type { Site, Size } from '../../core/types';
import { groups } from '../groups/names';
import { members } from '../members/names';
import { heading, image, list, paragraph, photoOf } from '../pages/blocks';
import { sell } from '../purchases/seed';
import { mpCourses } from './names';
import { firstAid, knots, type Outline, type Piece, plain, weather } from './outlines';
import { everyKind, knotQuestions, windQuestions } from './questions';
import type { AssignmentRules, MpCourseRow, MpItemRow } from './rows';

/**
 * The keys are the slugs stored on course rows. The names are HTML, hence the escaped ampersand.
 */
export const categories: Readonly<Record<string, string>> = {
  safety: 'Safety',
  seamanship: 'Seamanship',
  'boats-and-tools': 'Boats &amp; Tools',
  weather: 'Weather',
  'on-land': 'On Land',
};

/**
 * The keys are the values that quiz may have in a Piece.
 */
const questions = { every: everyKind, wind: windQuestions, knots: knotQuestions };
const firstQuestion = 2_950_001;

/**
 * 'Out or Not?' becomes 'out-or-not'. Each run of other characters shrinks to one hyphen, so
 * cutting a single one at either end is enough. Letters outside a to z are lost as well.
 */
const slugOf = (title: string) =>
  title
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '');

/**
 * An outline overrides these field by field, so it only has to state what differs.
 */
const usualAssignment: Omit<AssignmentRules, 'type'> = {
  points: 10,
  longest: 0,
  takesLinks: false,
  takesAgain: false,
};

/**
 * A piece without a picture gets a photo inside its blocks, named after the slug of its title. One
 * with a picture shows that as its thumbnail and needs no second.
 */
const blocksOf = (site: Site, { title, text = '', picture }: Piece) => [
  paragraph(text),
  heading('Remember', 4),
  list('Look first, then touch', 'Say aloud what you do', 'Ask somebody who has done it before'),
  ...(picture ? [] : [image(photoOf(site)(slugOf(title)), 'On a quiet Tuesday evening')]),
];

function addItems(site: Site, course: number, outline: Outline) {
  const { db } = site;
  // Reserves twenty question ids for every item already stored, so courses do not share ids. With
  // an empty table the first course starts at 2_950_001; after its nine items the second starts at
  // 2_950_181. This holds as long as no course has more than twenty questions per item on average.
  let question = firstQuestion + db.mpItems.all().length * 20;
  // Copies each question before giving it an id, so the shared sets stay as they are. The counter
  // runs on through all quizzes of the course.
  const ask = (kind: keyof typeof questions): MpQuestionRecord[] =>
    questions[kind].map(each => ({ ...each, id: question++ }));
  for (const [name, pieces] of Object.entries(outline)) {
    const section = db.mpSections.add({ course, title: name }).id;
    for (const piece of pieces) {
      const {
        title,
        text = '',
        picture = '',
        isInBlocks,
        quiz,
        assignment,
        passing = 0,
        retakes = 0,
      } = piece;
      // Empty text stays empty and does not become an empty paragraph. The keys quiz and
      // assignment are added only where the piece has them, because their presence decides what
      // kind of item this is.
      db.mpItems.add({
        course,
        section,
        slug: slugOf(title),
        title,
        text: text && `<p>${text}</p>`,
        picture,
        ...(isInBlocks && { blocks: blocksOf(site, piece) }),
        ...(quiz && { quiz: { questions: ask(quiz), passing, retakes } }),
        ...(assignment && { assignment: { ...usualAssignment, ...assignment } }),
      });
    }
  }
}

function firstAidResources({ url, outsideUrl }: Site): MpResourcesRecord {
  // The name is encoded, so 'Emergency Card.pdf' ends in 'Emergency%20Card.pdf'.
  const file = (name: string) => `${url}/wp-content/uploads/members-only/file/${encodeURIComponent(name)}`;
  // The sections refer to the entries of items by key, so a key renamed in one place must be
  // renamed in the other. The gradebook link contains the slug made from the title 'Reading the
  // Weather' and has to follow when that title changes.
  return {
    sections: {
      downloads: { id: 'downloads', label: 'To Print', items: ['card', 'plan', 'pack'] },
      links: { id: 'links', label: 'Worth a Look', items: ['group', 'next', 'tides'] },
      custom: { id: 'custom', label: 'Notes', items: ['notes'] },
    },
    items: {
      card: {
        title: 'Emergency Card',
        label: 'card.pdf',
        url: file('Emergency Card.pdf'),
        filesize: 184_320,
        filetype: 'application/pdf',
      },
      plan: {
        label: 'Emergency Plan, Empty',
        url: file('Emergency Plan.docx'),
        filesize: 25_600,
        filetype: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
      },
      pack: {
        label: 'Everything in One',
        url: file('Everything.zip'),
        filesize: 3_407_872,
        filetype: 'application/zip',
      },
      group: { label: 'The Boat Shed Crew', url: `${url}/groups/boat-shed/` },
      next: {
        label: 'Grades in “Reading the Weather”',
        url: `${url}/classes/reading-the-weather/?action=gradebook`,
      },
      tides: { label: 'Tide Tables', url: `${outsideUrl}/page/tides` },
      notes: {
        label: 'Notes',
        content: `<p>Two evenings a month we practise <strong>with dolls</strong>.</p>\n<ul>\n<li><a href="${url}/groups/boat-shed/">Where we meet</a></li>\n<li>Bring dry clothes</li>\n</ul>\n<p>The third evening belongs to the radio: how to call, what to say, and how to stay calm while nobody answers. Whoever has done it once will do it again, and whoever has not should come early, because the office closes at nine and the kettle is switched off long before that.</p>`,
      },
    },
  };
}

/**
 * The four picked fields are required and any other field of the row may be set. outline and price
 * are not part of the row and are taken off before it is stored.
 */
type Course = Pick<MpCourseRow, 'title' | 'excerpt' | 'author' | 'categories'> &
  Partial<MpCourseRow> & { outline: Outline; price?: { name: string; sku: string } };

/**
 * Order matters: the first six places and the twelfth match the numbers in mpCourses, with
 * 'Charts, Coming Soon' as the empty course. A new course belongs at the end, or the later names
 * point to the wrong rows.
 */
const coursesOf = (site: Site): Course[] => [
  {
    title: 'First Aid Afloat',
    excerpt: 'What to do before the lifeboat comes. Six evenings, one box, many bandages.',
    author: members.tomas,
    categories: ['safety', 'seamanship'],
    isOrdered: true,
    hasCertificate: true,
    groups: [groups.boatShed, groups.rowing, groups.council, groups.choir],
    resources: firstAidResources(site),
    blocks: [
      paragraph(
        'Most accidents on the water are small, and most of them happen in the galley. This course is about those, and about the one that is not small.',
      ),
      heading('What you will be able to do', 4),
      list(
        'Get somebody out of cold water',
        'Stop a bleeding with what lies around',
        'Make an emergency call that is understood',
      ),
      image(photoOf(site)('first-aid-evening'), 'The Thursday crew at work'),
    ],
    outline: firstAid,
  },
  {
    title: 'Reading the Weather',
    excerpt: 'Clouds, flags and the old barometer in the harbour office.',
    author: members.lea,
    categories: ['weather'],
    hasCertificate: true,
    outline: weather,
  },
  {
    title: 'Knots That Hold',
    excerpt: 'Three knots for every day, one for showing off.',
    author: members.ben,
    categories: ['seamanship'],
    groups: [groups.boatShed],
    outline: knots,
  },
  {
    title: 'Sail Trim for Two',
    excerpt: 'Get the last half knot out of an old sail, without a word said loudly.',
    author: members.tomas,
    categories: ['seamanship', 'boats-and-tools'],
    price: { name: 'Sail Trim for Two', sku: 'harbour.course.sails' },
    outline: plain('sail trim'),
  },
  {
    title: 'Wooden Boat Repair',
    excerpt: 'Planks, pitch and patience in the boat shed.',
    author: members.ben,
    categories: ['boats-and-tools'],
    groups: [groups.boatShed, groups.rowing],
    outline: plain('the boat shed'),
  },
  {
    title: 'The Engine Is Not Your Enemy',
    excerpt: 'Diesel, water, air: find out which of the three is missing.',
    author: members.ben,
    categories: ['boats-and-tools'],
    price: { name: 'Engine Evenings', sku: 'harbour.course.engine' },
    outline: plain('the engine room'),
  },
  {
    title: 'Radio Without Fear',
    excerpt: 'How to call, what to say, and how to wait for an answer.',
    author: members.lea,
    categories: ['safety'],
    outline: plain('the radio room'),
  },
  {
    title: 'Cooking in a Galley',
    excerpt: 'Two flames, one pot, eight people.',
    author: members.greta,
    categories: ['on-land'],
    picture: '',
    outline: plain('the galley'),
  },
  {
    title: 'Rowing Together',
    excerpt: 'Eight oars, one splash.',
    author: members.kurt,
    categories: ['seamanship'],
    hidesLessonTitles: true,
    outline: plain('the rowing crew'),
  },
  {
    title: 'Salt, Wind and Tomatoes',
    excerpt: 'A garden fifty metres from the sea.',
    author: members.greta,
    categories: ['on-land'],
    outline: plain('the garden'),
  },
  {
    title: 'Night Sailing',
    excerpt: 'Lights, shadows, and why everybody whispers.',
    author: members.tomas,
    categories: ['seamanship', 'safety'],
    isOrdered: true,
    showsAnswers: false,
    showsResults: false,
    outline: plain('the dark'),
  },
  {
    title: 'Charts, Coming Soon',
    excerpt: 'Paper charts and sharp pencils. The first evening will be announced.',
    author: members.lea,
    categories: ['weather'],
    outline: {},
  },
];

/** What Maya has done so far: one course half, one whole, one with work that came back. */
function addStudies(site: Site) {
  const { db } = site;
  const member = members.maya;
  // The studies below count on getting the items in the order in which addItems stored them.
  const itemsOf = (course: number) => db.mpItems.by('course', course);
  const start = (course: number) => db.mpStarts.add({ member, course });
  const finish = ({ id: item }: MpItemRow) => db.mpDone.add({ member, item });
  // Hands in one piece of work, dated the given number of days before the site's own now. The
  // fields in work come last and replace the defaults. points has no default: left out, the work
  // counts as not graded yet.
  const handIn = (
    item: MpItemRow,
    days: number,
    work: { points?: number; bonus?: number; text?: string; url?: string; feedback?: string },
  ) =>
    db.mpWorks.add({
      member,
      item: item.id,
      course: item.course,
      date: stamp(before(site.now(), `${days}d`)),
      text: '',
      url: '',
      answers: {},
      attempts: 1,
      bonus: 0,
      feedback: '',
      ...work,
    });

  start(mpCourses.firstAid);
  // The first three items of the outline: two lessons and the checklist. The check that follows
  // skips all three if one is missing.
  const [box, who, checklist] = itemsOf(mpCourses.firstAid);
  if (box && who && checklist) {
    finish(box);
    finish(who);
    // 8 points and 1 bonus out of 10 show as '9/10 (90%)'.
    handIn(checklist, 6, {
      text: '<p>Weather, fuel, <strong>life jackets</strong>, first aid box, radio.</p>',
      points: 8,
      bonus: 1,
      feedback: '<p>A good list! Add <em>who stays on land</em> and knows when you want to be back.</p>',
    });
  }

  start(mpCourses.weather);
  // Goes through every item, so the course reaches 100% and its certificate appears. The essay has
  // no points and shows as pending, yet counts as done, because an assignment is passed once it is
  // handed in.
  for (const item of itemsOf(mpCourses.weather)) {
    if (item.quiz) {
      const [choice, truth] = item.quiz.questions;
      // The point is written by hand and not worked out from the answers. It agrees with them: one
      // of two is right, which is 50% and just meets the quiz's mark.
      const row = handIn(item, 20, { points: 1, feedback: '<p>The flag turns the other way.</p>' });
      // Answers are stored by question id, and those ids exist only since addItems ran, so they
      // are read from the item. The right answer to the second question is 'True'.
      db.mpWorks.change(row.id, { answers: { [choice?.id ?? 0]: 'A gale', [truth?.id ?? 0]: 'False' } });
    } else if (item.assignment) handIn(item, 18, { text: '<p>Seven days, six of them wet.</p>' });
    else finish(item);
  }

  start(mpCourses.repair);
  // The gap skips 'A First Try', which stays undone. Two lessons and the handed-in work make 3 of
  // 4 items, so the course stands at 75%.
  const [welcome, tools, , show] = itemsOf(mpCourses.repair);
  if (welcome && tools && show) {
    finish(welcome);
    finish(tools);
    // 2 of 10 points is 20%, but assignments have no mark to reach, so the item counts as done
    // even though the work was sent back.
    handIn(show, 3, {
      url: `${site.url}/wp-content/uploads/members-only/file/Plank.pdf`,
      points: 2,
      feedback: '<p>The plank is upside down. Please send it again.</p>',
    });
  }
}

export function seed(site: Site, size: Size) {
  const { db } = site;
  // Adds as many plain courses as the size asks for. They follow the named ones and so leave their
  // ids alone.
  const more = Array.from({ length: size.courses }, (_, index): Course => ({
    title: `Evening Class ${index + 1}`,
    excerpt: 'One of many.',
    author: members.lea,
    categories: ['on-land'],
    outline: plain('the evening class'),
  }));
  // Takes outline and price off, so that only fields of the row are left in course.
  for (const [index, { outline, price, ...course }] of [...coursesOf(site), ...more].entries()) {
    const slug = slugOf(course.title);
    // The course's own fields come last and win over the defaults: the galley course sets an empty
    // picture and so has none, where others use their slug. Dates go back 9 days per place, from
    // 30 days for the first course to 129 for the twelfth.
    const { id } = db.mpCourses.add({
      slug,
      text: `<p>${course.excerpt}</p><p>We meet in the boat shed. Bring something warm, and a friend if you like.</p>`,
      picture: slug,
      isOrdered: false,
      hasCertificate: false,
      showsAnswers: true,
      showsResults: true,
      hidesLessonTitles: false,
      groups: [],
      date: stamp(before(site.now(), `${30 + index * 9}d`)),
      ...course,
    });
    addItems(site, id, outline);
    // The product points back to the course by its id, which is why it can be added only after the
    // row. From then on the course is locked for members who have not bought it.
    if (price)
      sell(site, {
        ...price,
        tagline: course.excerpt,
        text: 'Opens the course for good, with everything that is added to it later.',
        benefits: ['All lessons', 'Feedback on your work', 'A seat in the boat shed'],
        picture: slug,
        opens: 'memberpress',
        item: id,
      });
  }
  // Has to run after the loop: before it there are no items to finish or hand in, and the lookups
  // would come back empty.
  addStudies(site);
}
