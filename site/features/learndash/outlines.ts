/*
 * Holds the content of the sample courses as one table, written by hand and keyed by the names in
 * names.ts. Each entry mixes ready fields of a course row with shorthand that only describes:
 * section titles with nested lessons, topics and quiz titles, ages in days, and flags for block
 * content. Lessons, topics and quizzes carry no ids here, so their place in the table is what
 * tells them apart. Between them the entries cover the cases that refusalOf and lockOf
 * distinguish, such as points, prerequisites, full seats and fixed order.
 */
import { forums } from '../forums/names';
import { groups } from '../groups/names';
import { members } from '../members/names';
import type { ProductRow } from '../purchases/rows';
import { courseCategories as categories, courses } from './names';
import type { CourseRow, LearnTopicRow } from './rows';

/**
 * Shared by lessons and topics. The picked fields keep the names and types of the row, so renaming
 * one there breaks this table at compile time. A film has an effect only beside a clip: step in
 * present.ts looks at film after it has found a clip, and otherwise sends no video.
 */
type Step = Partial<Pick<LearnTopicRow, 'clip' | 'film' | 'seconds' | 'wantsUpload' | 'materials'>> & {
  /**
   * The only required field, which is why titled can build a whole lesson from one string.
   */
  title: string;
  text?: string;
  /**
   * A flag in place of the blocks themselves; the presenters send content_native only for rows
   * that have blocks.
   */
  hasBlocks?: boolean;
  /**
   * Relative, so the table doesn't age. The finished row has a stamp in `opens` instead, and
   * lockOf keeps the lesson closed while that stamp is later than now.
   */
  opensIn?: number; // days
  /**
   * Titles only. Where the list stands decides what the quiz hangs on: a topic, a lesson, or the
   * course when it is in the outline itself. That matters later, because a passed quiz may
   * complete the topic or lesson that holds it, but not a course.
   */
  quizzes?: string[];
};
/**
 * Topics nest one level deep, since a topic is a plain Step and can't hold topics of its own. A
 * sample lesson stays readable when the course refuses the visitor, as with the first lesson of
 * bread.
 */
export type Lesson = Step & { topics?: Step[]; isSample?: boolean };
/**
 * Leaves out sections and blocks because outline and hasBlocks describe them here. All other
 * fields of a course row may be set directly, and those that refusalOf reads (after, points,
 * isFull, isForCorner, entry) decide who gets in.
 */
export type Outline = Partial<Omit<CourseRow, 'sections' | 'blocks'>> & {
  /**
   * The price of the course is free text beside this list and isn't added up from it: fleet says
   * "from 9.49 €" over three products, one of them free. A paid course may also list none, as
   * photos does; it still counts as purchasable, because that depends on entry alone.
   */
  products?: (Partial<ProductRow> & { name: string })[]; // that open it
  title: string;
  short: string;
  /**
   * A smaller number means a newer course: shed with 1 is the newest and welcome with 300 the
   * oldest. The course list sorts by date unless told otherwise, so changing this number moves a
   * course in that list.
   */
  days: number; // since it came out
  hasBlocks?: boolean;
  /**
   * Section titles are the keys, so two sections of a course can't share a title. JavaScript keeps
   * such keys in the order written, except that whole numbers like "2" move to the front; a
   * section must not be named that way. An empty object means a course without lessons, which
   * progressOf reports as 0 percent and not completed.
   */
  outline: Record<string, Lesson[]>;
  /**
   * These come at the end of the course, after all lessons. names.ts counts the quizzes of knots
   * as 1 for the topic, 2 for the lesson and 3 for the end, so bends is 2_000_000 + 1 * 100 + 1 =
   * 2_000_101. Check those places when a quiz is added or moved.
   */
  quizzes?: string[];
};

/** Lessons about which nothing but the title matters. */
const titled = (...titles: string[]): Lesson[] => titles.map(title => ({ title }));

/**
 * Short names for the ids, so that an entry can say boats where the row needs 1_750_001.
 */
const { boats, kitchen, music, safety } = categories;

/**
 * The Record type demands an entry for each name in courses and rejects unknown ones, so a course
 * is added in both places. The entries stand in the same order as there, from knots with 1_700_001
 * to arabic with 1_700_017. The numbering in names.ts leaves 99 places per course for each kind of
 * step: a lesson 101 of the first course would get 1_800_201, which is already lesson 1 of the
 * second.
 */
export const outlines: Record<keyof typeof courses, Outline> = {
  knots: {
    title: 'Seven Knots for Every Boat',
    short: 'An evening course with a piece of rope for everybody.',
    days: 60,
    slug: 'seven-knots',
    author: members.ben,
    categories: [boats],
    picture: 'rope-5',
    hasClip: true,
    hasBlocks: true,
    isInOrder: true,
    hasCertificate: true,
    forum: forums.boats,
    materials:
      '<p>Bring two metres of rope, finger thick.</p><ul><li><a href="/wp-content/uploads/file/Knot Card.pdf">Knot card to print</a></li><li><a href="/wp-content/uploads/file/Rope Sizes.xlsx">Which rope for which boat</a></li></ul>',
    outline: {
      'On the Quay': [
        {
          title: 'Rope, and How to Hold It',
          text: 'Every rope has a standing part and an end. Most trouble begins where somebody mixes them up.',
          hasBlocks: true,
        },
        {
          title: 'The Bowline',
          text: 'A loop that holds a ship and still comes undone with two fingers.',
          clip: 'BEFORE',
          topics: [
            { title: 'With Both Hands', hasBlocks: true },
            { title: 'With One Hand', text: 'The other one holds on to the boat.', clip: 'BEFORE' },
            { title: 'Two Ropes Become One', quizzes: ['Which Bend Was That?'] },
          ],
          quizzes: ['Making Fast in the Harbour'],
        },
        {
          title: 'Cleats and Bollards',
          text: 'Once round, then a figure of eight, then a hitch. In that order.',
          seconds: 60,
        },
      ],
      'At Sea': [
        { title: 'The Reef Knot', text: 'Good for sails and parcels, bad for everything that must hold.' },
        {
          title: 'Show Us Your Knot',
          text: 'Tie one of the seven, take a picture and send it in.',
          wantsUpload: true,
        },
        { title: 'When a Knot Won’t Come Undone', clip: 'AFTER' },
      ],
    },
    quizzes: ['The Seven Knots'],
  },
  bread: {
    title: 'Bread from the Harbour Oven',
    short: 'Flour, water, salt and a night’s patience.',
    days: 4,
    author: members.greta,
    categories: [kitchen],
    picture: 'bread-2',
    outline: {
      '': [
        {
          title: 'A Jar That Lives',
          text: 'Feed it every morning and give it a name.',
          isSample: true,
          clip: 'BEFORE',
          film: 'https://www.youtube.com/watch?v=sourdough-1',
        },
        { title: 'Kneading', topics: [{ title: 'By Hand' }, { title: 'By Waiting', seconds: 5 }] },
        { title: 'Lighting the Oven', wantsUpload: true },
      ],
    },
    quizzes: ['Is It Done Yet?'],
  },
  skipper: {
    title: 'Skipper’s Licence',
    short: 'Everything the examiner wants to hear, and what helps out there.',
    days: 21,
    author: members.tomas,
    categories: [boats, safety],
    picture: 'helm-4',
    entry: 'paid',
    price: '9.99 €',
    products: [
      {
        name: 'Skipper’s Licence',
        tagline: 'All lessons, and the certificate.',
        sku: 'harbour.course.skipper',
      },
    ],
    hasCertificate: true,
    outline: {
      'Before You Cast Off': titled('Lights and Shapes', 'Who Gives Way', 'Reading a Chart'),
      'Under Way': titled('Man Overboard', 'Coming Alongside'),
    },
  },
  fleet: {
    title: 'The Whole Fleet',
    short: 'From dinghy to ferry: one season on every boat we have.',
    days: 90,
    author: members.ben,
    categories: [boats],
    picture: 'fleet-9',
    entry: 'paid',
    price: 'from 9.49 €',
    products: [
      { name: 'One Season', tagline: 'Until the boats come out of the water.', sku: 'harbour.course.season' },
      { name: 'A Look at the Fleet', tagline: 'For helpers of the boat shed.', isFree: true },
      { name: 'A Lifetime on Board', tagline: 'The stores have no listing of it yet.' },
    ],
    outline: { 'Small Boats': titled('Dinghy', 'Rowing Boat'), 'Large Boats': titled('Cutter', 'Ferry') },
  },
  guild: {
    title: 'Guild of Boat Builders',
    short: 'For apprentices of the shed. The harbour office keeps the list.',
    days: 200,
    author: members.tomas,
    categories: [boats],
    picture: 'shed-7',
    entry: 'closed',
    outline: { '': titled('Planks', 'Ribs', 'Pitch and Oakum') },
  },
  engines: {
    title: 'Engines for Those Who Know Their Knots',
    short: 'Diesel, filters and the art of listening.',
    days: 30,
    author: members.tomas,
    categories: [boats],
    picture: 'engine-3',
    after: courses.knots,
    outline: { '': titled('What Burns in There', 'Changing the Filter', 'It Won’t Start') },
  },
  pilot: {
    title: 'Harbour Pilot',
    short: 'You know the sandbanks by name. Now learn to explain them.',
    days: 45,
    author: members.admin,
    categories: [boats, safety],
    picture: 'pilot-6',
    points: 3000,
    outline: { '': titled('The Channel', 'The Radio', 'Guests on the Bridge') },
  },
  swimming: {
    title: 'Winter Swimming',
    short: 'Four degrees, hot soup afterwards.',
    days: 12,
    author: members.greta,
    categories: [safety],
    picture: 'ice-2',
    isFull: true,
    outline: { '': titled('Breathing', 'Two Minutes', 'Soup') },
  },
  firstAid: {
    title: 'First Aid on the Water',
    short: 'Cold, cuts and calm: what to do until help is there.',
    days: 120,
    author: members.lea,
    categories: [safety],
    picture: 'aid-5',
    hasCertificate: true,
    outline: {
      '': [
        { title: 'Keep Calm', hasBlocks: true },
        {
          title: 'Keep Warm',
          materials:
            '<p><a href="/wp-content/uploads/file/Cold Water Card.pdf">The card for the cabin</a></p>',
          topics: [{ title: 'Dry Clothes' }, { title: 'Warm Drinks' }],
        },
      ],
    },
    quizzes: ['What Comes First?'],
  },
  welcome: {
    title: 'Welcome to the Harbour',
    short: 'A short walk from the lighthouse to the bakery, open to everybody.',
    days: 300,
    author: members.admin,
    categories: [],
    picture: 'harbour-3',
    entry: 'open',
    outline: {
      '': [
        { title: 'The Lighthouse', hasBlocks: true },
        { title: 'Quay Street', topics: [{ title: 'The Bakery' }] },
        { title: 'The Ferry Stop' },
      ],
    },
    quizzes: ['Do You Find Your Way?'],
  },
  nightSailing: {
    title: 'Night Sailing',
    short: 'No moon, no hurry.',
    days: 75,
    author: members.ben,
    categories: [boats],
    picture: 'night-8',
    isForCorner: true,
    outline: { '': titled('Getting Used to the Dark', 'Lights on the Horizon') },
  },
  shed: {
    title: 'The Empty Shed',
    short: 'Lessons follow as soon as the roof is tight.',
    days: 1,
    author: members.ben,
    categories: [],
    picture: '',
    outline: {},
  },
  weather: {
    title: 'Tides and Weather',
    short: 'Why it rains on Wednesdays.',
    days: 15,
    author: members.omar,
    categories: [boats, safety],
    picture: 'clouds-4',
    isInOrder: true,
    isOnlineOnly: true,
    outline: {
      'Looking Up': [{ title: 'Five Clouds' }, { title: 'Wind' }],
      'Looking Down': [{ title: 'The Tide Table' }, { title: 'Spring Tide', opensIn: 10 }],
    },
    quizzes: ['Umbrella or Not?'],
  },
  songs: {
    title: 'Songs of the Quay',
    short: 'Twelve songs that everybody here can sing at two in the morning.',
    days: 34,
    author: members.layla,
    categories: [music],
    picture: 'choir-9',
    group: groups.choir,
    forum: forums.ofChoir,
    materials: '<p><a href="/wp-content/uploads/file/Song Book.pdf">The song book</a></p>',
    outline: {
      'For Hauling': titled('Heave', 'The Long Rope'),
      'For Going Home': titled('Last Ferry', 'Lights of the Bakery'),
    },
  },
  garden: {
    title: 'A Garden in the Wind',
    short: 'Beans, kale and other plants that don’t mind salt.',
    days: 52,
    author: members.yuki,
    categories: [kitchen],
    picture: 'garden-6',
    outline: {
      Spring: titled('Soil and Seaweed', 'Beans'),
      Summer: titled('Watering Little'),
      Autumn: titled('Kale'),
    },
  },
  photos: {
    title: 'Pictures at Low Water',
    short: 'One hour of light, one kilometre of mud.',
    days: 8,
    author: members.greta,
    categories: [],
    picture: 'mud-4',
    entry: 'paid',
    price: '25 €',
    outline: { '': titled('Boots', 'Light', 'Patience') },
  },
  arabic: {
    title: 'العربية في الميناء',
    short: 'كلمات قليلة للترحيب بالضيوف على الرصيف.',
    days: 26,
    author: members.layla,
    categories: [],
    picture: 'harbour-9',
    outline: { '': [{ title: 'أهلًا وسهلًا', text: 'نبدأ بالتحية، ثم نشرب الشاي.' }, { title: 'إلى اللقاء' }] },
  },
};
