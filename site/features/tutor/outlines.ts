/*
 * Holds the courses as plain data, written the way a person would write them down: titles, texts,
 * ages in days and topics with their items. An outline is not yet a row. It has no id, date or
 * slug requirement, and a field left out stays undefined, so whatever makes rows from it must fill
 * the gaps. Members and terms are given by the ids of their names modules, and the list of other
 * titles carries nothing but titles.
 */
import type { TutorVideoRecord } from '@/records/tutor';

import { members } from '../members/names';
import { categories, type courses, tags } from './names';
import type { TutorCourseRow } from './rows';

/**
 * Only the title is needed. The order of items matters: in the sails course the first, third and
 * sixth are the lesson, quiz and assignment that names.ts knows as 2_530_001, 2_530_003 and
 * 2_530_006. An item put in between would break that match if ids are counted in this order.
 */
type Item = {
  /**
   * Left out for a lesson. 'task' is an assignment, as 'Sew a Patch' shows, and the sails course
   * alone uses 'longQuiz'.
   */
  kind?: 'quiz' | 'longQuiz' | 'task';
  title: string;
  /**
   * Often absent: 'The Flat Stitch' has none, and titled() never sets one.
   */
  text?: string;
  /**
   * Says only that there is a video, not which one.
   */
  hasVideo?: boolean;
  /**
   * Bare file names. fileOf() makes the address from the name and takes the ending after the last
   * dot, so 'Patch Pattern.pdf' becomes a pdf; keep the ending.
   */
  files?: string[];
};
/**
 * Any column of a course row may be given, but text is made compulsory and video is replaced by
 * source. No outline sets after, the column from which tutorCourse() reads the course that comes
 * earlier.
 */
type Outline = Partial<Omit<TutorCourseRow, 'text' | 'video'>> & {
  title: string;
  text: string;
  /**
   * A larger number is an older course: soup with 5 is the newest of the named ones, firstAid with
   * 200 the oldest.
   */
  days: number; // since it came out
  /**
   * Typed by the app's own video record, so a source unknown there doesn't compile.
   */
  source?: TutorVideoRecord['source'];
  /**
   * The keys are the topics' titles, so a title can't occur twice in one course. JavaScript keeps
   * them in the order written, except that a title which is a bare whole number would move to the
   * front. An empty object, as for lanterns, is a course without topics.
   */
  topics: Record<string, Item[]>;
};

/**
 * Makes lessons that have nothing but a title. It returns a list, so it must be spread where other
 * items follow, as in 'In the Shed', where one lesson and a quiz share a topic.
 */
const titled = (...titles: string[]): Item[] => titles.map(title => ({ title }));
/**
 * The order in an instructors list counts: tutorCourse() shows the first as the author, so the
 * sails course is by pavel, with greta and ben beside him.
 */
const { tomas, maya, ben, rosa, greta, yuki, omar, pavel } = members;
/**
 * Terms are ids as well, and a category must not be put among the tags: both are plain numbers, so
 * the type checker wouldn't notice.
 */
const { boats, kitchen, safety, music } = categories;
const { handicraft, evening, outdoors, family } = tags;

/**
 * The key type asks for exactly one outline per course in names.ts, so a name added there doesn't
 * compile until it has one here. The entries stand in the order of their ids, from sails at
 * 2_500_001 to songs at 2_500_010; keep the two lists in step.
 */
export const outlines: Record<keyof typeof courses, Outline> = {
  sails: {
    title: 'Mending Sails by Hand',
    text: 'Every tear begins small. In six evenings you learn to find it, to stop it and to sew a patch that outlives the sail. We sit in the loft above the boat shed, with one lamp for two people and enough tea for everybody. Bring a sail of your own, or mend one of ours.',
    days: 40,
    source: 'html5',
    instructors: [pavel, greta, ben],
    categories: [boats, kitchen, safety],
    tags: [handicraft, evening],
    picture: 'sail-mending',
    level: 'beginner',
    minutes: 150,
    hasCertificate: true,
    files: ['Needle Sizes.pdf', 'Shopping List.xlsx', 'Loft Key Rules.docx'],
    benefits: [
      'Find weak cloth before it tears',
      'Sew three stitches that hold',
      'Cut a patch with round corners',
    ],
    material: ['A needle for each of you', 'Two metres of canvas', 'The printed stitch card'],
    requirements: ['Patience', 'Good light, or good glasses'],
    audience: ['Everybody who sails', 'Everybody who sews'],
    topics: {
      'Cloth and Thread': [
        {
          title: 'What Canvas Is Made Of',
          text: 'Hold the cloth against the light: where you see the sky, the next storm will come through.',
          hasVideo: true,
          files: ['Kinds of Cloth.pdf'],
        },
        { title: 'Waxing the Thread', text: 'Three pulls through the wax, and one through your fingers.' },
        {
          kind: 'longQuiz',
          title: 'What Do You Know by Now?',
          text: 'Twenty minutes, ten questions, no hurry.',
        },
      ],
      'The First Patch': [
        { title: 'Cutting Round Corners', text: 'A sharp corner is the beginning of the next tear.' },
        { title: 'The Flat Stitch', hasVideo: true },
        {
          kind: 'task',
          title: 'Sew a Patch',
          text: 'Sew a patch as large as your hand, photograph both sides and tell us what was hardest.',
          files: ['Patch Pattern.pdf'],
        },
      ],
      'Out on the Water': titled('Mending in the Wind'),
    },
  },
  dinghy: {
    title: 'Build a Dinghy in Ten Evenings',
    text: 'Ten sheets of plans, four planks and one promise: she will float. You take turns at the saw, and in the end somebody rows home.',
    days: 12,
    instructors: [ben],
    categories: [boats],
    tags: [handicraft, outdoors],
    picture: 'boat-plans',
    level: 'intermediate',
    minutes: 1200,
    benefits: ['Read a plan', 'Bend a plank'],
    topics: {
      'On Paper': titled('Reading the Plans', 'Choosing Wood'),
      'In the Shed': [...titled('The First Plank'), { kind: 'quiz', title: 'Safe at the Saw?' }],
    },
  },
  soup: {
    title: 'Soup for Forty',
    text: 'The big pot, the long spoon and how much salt is too much.',
    days: 5,
    entry: 'open',
    instructors: [rosa],
    categories: [kitchen],
    tags: [family],
    picture: 'big-pot',
    level: 'all_levels',
    minutes: 45,
    topics: { 'Before the Guests': titled('Onions, and Why You Cry', 'The Stock') },
  },
  radio: {
    title: 'Radio on Board',
    text: 'How to call, how to listen, and what “over” really means.',
    days: 80,
    entry: 'paid',
    instructors: [omar],
    categories: [safety, boats],
    picture: 'radio-mast',
    level: 'expert',
    minutes: 300,
    topics: { 'On the Air': titled('The Alphabet', 'Calling the Coast') },
  },
  ferry: {
    title: 'Steer the Old Ferry',
    text: 'Six places at the wheel, and all of them taken.',
    days: 100,
    isFull: true,
    instructors: [tomas],
    categories: [boats],
    tags: [outdoors],
    picture: 'old-ferry',
    minutes: 90,
    topics: { 'At the Wheel': titled('Leaving the Quay') },
  },
  charts: {
    title: 'Reading Sea Charts',
    text: 'Depths, lights and the small print in the corner.',
    days: 30,
    instructors: [omar],
    categories: [boats, safety],
    tags: [evening],
    picture: 'sea-chart',
    level: 'intermediate',
    minutes: 200,
    topics: { 'The Paper': titled('Colours and Numbers', 'The Compass Rose') },
  },
  firstAid: {
    title: 'First Aid on the Quay',
    text: 'What to do until help comes. Everybody should know it, and everybody can.',
    days: 200,
    instructors: [greta],
    categories: [safety],
    tags: [family, evening],
    picture: 'rescue-boat',
    minutes: 180,
    hasCertificate: true,
    files: ['Emergency Numbers.pdf'],
    topics: {
      'The First Minutes': [
        ...titled('Look, Call, Help'),
        { kind: 'quiz', title: 'Would You Know What to Do?' },
      ],
    },
  },
  lanterns: {
    title: 'Paper Lanterns',
    text: 'A list, a lamp and an afternoon.',
    days: 15,
    hasTabs: false,
    instructors: [yuki],
    categories: [kitchen],
    tags: [handicraft, family],
    picture: 'paper-lanterns',
    minutes: 60,
    topics: {},
  },
  nightWatch: {
    title: 'The Night Watch',
    text: 'For members who have a key.',
    days: 60,
    isForCorner: true,
    instructors: [tomas],
    categories: [safety],
    picture: 'night-watch',
    minutes: 480,
    topics: { 'After Dark': titled('Rounds and Locks') },
  },
  songs: {
    title: 'Songs That Know the Way Home',
    text: 'Eight shanties, two voices, no notes needed.',
    days: 21,
    instructors: [yuki, maya],
    categories: [music],
    tags: [evening, family],
    picture: 'sea-songs',
    minutes: 75,
    topics: { 'Two Voices': titled('Breathing', 'The First Verse') },
  },
};

/** They fill the later pages. */
export const others = [
  'A Garden on the Balcony',
  'Baking with Salt Water',
  'Carving a Spoon',
  'Drawing Boats',
  'Fishing for Beginners',
  'Ice on the Harbour',
  'Knots for Children',
  'Letters to the Sea',
  'Painting Hulls',
  'Repairing Bicycles',
  'Tides and Moon',
  'Weather from the Window',
  'Woollen Socks',
];
