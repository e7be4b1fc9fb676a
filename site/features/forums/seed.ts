/*
 * Fills the site with example forums, discussions, replies and attachments. The forums are added
 * first, then two discussions with fixed ids, then the hand-written talks, and last as many
 * generated discussions as the size asks for. Every discussion gets its replies right after it is
 * added, because addReplies needs its id and date. Random choices come from generators requested
 * by name, one for each discussion's replies and one for the generated discussions. All dates are
 * counted back from the site's clock, so the content keeps its age relative to now.
 */
import { stamp } from '../../core/clock';
import { between, pick } from '../../core/random';
import { comment, post } from '../../core/texts';
import type { Site, Size } from '../../core/types';
import { gif, papers, photos } from '../activity/attachments';
import { groups } from '../groups/names';
import { firstGenerated, lastGenerated, members } from '../members/names';
import { discussions, forums } from './names';
import type { DiscussionRow } from './rows';

const { ben, tomas, maya, lea, greta, layla, omar, yuki, admin } = members;

/**
 * `days` is the age of the discussion and `replies` the number of replies to make up for it.
 * `more` is spread last when the row is added, so it can override the defaults.
 */
type Talk = [
  title: string,
  text: string,
  forum: number,
  author: number,
  days: number,
  replies: number,
  more?: Partial<DiscussionRow>,
];

/**
 * The special states are written out here so that they exist even when nothing is generated: one
 * discussion pinned for the whole site, one closed, and one marked as spam without replies. The
 * spam has a generated member as its author, so at least four of those are needed.
 */
const talks: readonly Talk[] = [
  [
    'Welcome! Please read this first',
    'New here? Say hello, tell us which boat or bench is yours, and be kind to the gulls.\n\nQuestions about the mooring fees belong to the harbour office, everything else is welcome.',
    forums.boats,
    admin,
    90,
    18,
    { stick: 'site', tags: 'welcome' },
  ],
  [
    'Who can lend a hand with the slipway?',
    'Two planks went in the last storm. We have the wood, what is missing is four hands on Saturday morning.',
    forums.repairs,
    greta,
    1,
    6,
    { tags: 'slipway, helpers' },
  ],
  [
    'Tomatoes in the salt wind',
    'Last year half of mine gave up in June. Has anybody found a kind that stands the wind behind the sea wall?',
    forums.gardens,
    lea,
    3,
    14,
    { tags: 'tomatoes, wind' },
  ],
  [
    'Which weather app do you trust?',
    'Mine promised sun for the regatta. We all remember how that went.',
    forums.weather,
    layla,
    4,
    23,
    { tags: 'forecast, apps' },
  ],
  [
    'Found: a red glove at the north pier',
    'Left hand, wool, a small anchor on it. It waits on the fence.',
    forums.market,
    omar,
    5,
    3,
  ],
  [
    'Old outboard motor, free to a good home',
    'It runs when it wants to. Comes with a box of spare parts and many stories.',
    forums.market,
    yuki,
    6,
    8,
    { tags: 'free, motor' },
  ],
  [
    'Summer meeting: what should we talk about?',
    'Please add your points here until Sunday. I will put them in order.',
    forums.ofHarbour,
    ben,
    7,
    11,
    { tags: 'meeting' },
  ],
  [
    'Slugs. That is the whole message.',
    'Copper tape, beer, night shifts with a torch: what works for you?',
    forums.gardens,
    tomas,
    9,
    16,
  ],
  [
    'Songs for the lighthouse evening',
    'Three old ones, one new one. Which new one?',
    forums.ofChoir,
    maya,
    10,
    9,
    { tags: 'songs' },
  ],
  [
    'How do you read the barometer?',
    'I have inherited a beautiful one and no idea what it wants to tell me.',
    forums.weather,
    maya,
    14,
    7,
  ],
  [
    'Winter storage under the arches: full',
    'All places are taken for this winter. The list for next year opens in May.',
    forums.boats,
    tomas,
    20,
    4,
    { isClosed: true, tags: 'winter, storage' },
  ],
  [
    'Splicing for beginners',
    'I can show an eye splice in ten minutes and a good one in an afternoon. Who wants to learn?',
    forums.boats,
    ben,
    24,
    15,
    { tags: 'ropes, course' },
  ],
  [
    'Compost corner: what may go in?',
    'Seaweed yes, fish no. Let us collect the rest here, then I will paint a sign.',
    forums.gardens,
    greta,
    31,
    5,
    { tags: 'compost' },
  ],
  [
    'Cheap boat paint!!!',
    'Best prices, write to me.',
    forums.market,
    firstGenerated + 3,
    2,
    0,
    { isSpam: true },
  ],
  [
    'Ferry times in the holidays',
    'The new timetable hangs at the pier. The last boat leaves at nine.',
    forums.weather,
    omar,
    40,
    2,
  ],
  [
    'A bench for the south side',
    'There is sun until eight and nowhere to sit. I would build one if somebody helps me to carry it.',
    forums.repairs,
    yuki,
    45,
    12,
    { tags: 'bench, helpers' },
  ],
];

/**
 * Used by position, and the order matters because some lines answer the one before, such as the
 * question about the snubber and the 'Yes' after it. The twelve lines cover the first twelve
 * replies; later ones get generated text.
 */
const aboutRope: readonly string[] = [
  'Nylon, every time. It gives a little, and the cleats thank you for it.',
  'Mine is polyester, eight years old and still fine. I wash it in fresh water every autumn.',
  'It lasts in the sun if you buy the one with the dark cover. The white one turned to dust on me.',
  'Which diameter do you have now? For a boat of your size I would not go below 16 mm.',
  '16 mm, and a bit of old fire hose where it runs through the fairlead.',
  'The fire hose trick is the best thing I learned here.',
  'Please don’t forget the chain at the bottom. The prettiest rope is no use on a sharp stone.',
  'I have twenty metres left over from the pontoon. Come by the shed, you can have it.',
  'Is a snubber worth the money?',
  'Yes. My neighbours sleep better too.',
  'Whatever you take, look at the splice twice a year.',
  'Floating rope is fine until somebody’s propeller finds it. Ask me how I know.',
];

/** Who says what and when, below a discussion. */
function addReplies(site: Site, row: DiscussionRow, count: number, texts: readonly string[] = []) {
  // The name contains the discussion's id, so each discussion asks for a generator of its own.
  const random = site.random(`replies ${row.id}`);
  // Stored dates carry no zone. Without the Z, Date.parse would read them as local time and shift
  // every reply.
  const begin = Date.parse(`${row.date}Z`);
  const span = site.now().getTime() - begin;
  const friends = [ben, lea, greta, tomas, layla, omar, yuki, maya];
  const known: number[] = [];
  for (let at = 0; at < count; at++) {
    // About six in ten replies come from the eight named members, the rest from generated ones.
    const author = random() < 0.6 ? pick(random, friends) : between(random, firstGenerated, lastGenerated);
    // The first two replies stand at the top level. From the third on, about one in three answers
    // one of the three replies just before it. Parents are always older replies of the same
    // discussion, so no circle can arise.
    const replyTo = at > 1 && random() < 0.35 ? pick(random, known.slice(-3)) : 0;
    // Spreads the replies evenly between the start and shortly before now. With 50 replies over
    // two days, the first comes after 0.97/51 of the span, about 55 minutes, and the last after
    // 0.97 × 50/51, about 45.6 hours. No reply lies in the future, and the dates rise in the order
    // of adding.
    const date = stamp(new Date(begin + (span * 0.97 * (at + 1)) / (count + 1)));
    // comment() runs only when no written text is left for this position, so given texts also
    // change what is drawn later.
    const text = texts[at] ?? comment(random);
    known.push(site.db.replies.add({ discussion: row.id, author, replyTo, text, date }).id);
  }
  // The ids are in the order of writing, which addAttachments relies on.
  return known;
}

function addAttachments(site: Site, replies: readonly number[]) {
  // Gives the file the author and date of its reply, so that it looks as if it was sent together
  // with it.
  const owner = (id: number) => {
    const { author, date } = site.db.replies.must(id);
    return { id: 0, author, date, privacy: 'forums' as const, group: 0 };
  };
  // Picks the third, fourth and sixth reply by position, to go with the written texts: the PDF of
  // rope sizes lands on the question about the diameter. The list needs at least six ids; the
  // zeros only satisfy the type checker and are not meant to be looked up.
  const [, , first = 0, second = 0, , third = 0] = replies;
  site.db.replies.change(first, { media: photos(site, owner(first), ['harbour-3', 'harbour-5']) });
  site.db.replies.change(second, { documents: papers(site, owner(second), ['Rope sizes.pdf']) });
  site.db.replies.change(third, { gif: gif(site, 'wave') });
}

export function seed(site: Site, size: Size): void {
  const { db, ago } = site;
  // Without further details a forum is open, belongs to no group and is 200 days old. `more` comes
  // last, so it can set a group, close the forum or name a parent.
  const add = (id: number, title: string, text: string, more: object = {}) =>
    db.forums.add({ id, title, text, group: 0, isClosed: false, date: stamp(ago('200d')), ...more });
  add(forums.boats, 'Boats and Rigging', 'Hulls, sails, ropes and the people who mend them.', {
    picture: 'harbour-1',
  });
  add(forums.gardens, 'Gardens', 'Seeds, soil and what the gulls leave of them.', { picture: 'harbour-4' });
  add(forums.ofHarbour, 'Harbour Life', 'Talk of the group.', { group: groups.harbour });
  add(forums.ofChoir, 'Tide Choir', 'Songs, notes and who brings the biscuits.', { group: groups.choir });
  add(forums.repairs, 'Repairs', 'What is broken, and who can mend it.', { parent: forums.boats });
  add(forums.weather, 'Wind and Weather', 'Forecasts, and what really happened.', { picture: 'harbour-6' });
  add(forums.market, 'Lost, Found and Given Away', 'No prices, no shops.', { picture: 'harbour-2' });
  // Closed, and left out of the list of open forums below, so it stays without discussions.
  add(forums.archive, 'Regatta 2019', 'An old forum, kept to be read.', { isClosed: true });

  // The id is given explicitly so that it matches the constant in names. This is the long
  // discussion, with 50 replies.
  const rope = db.discussions.add({
    id: discussions.replies50,
    forum: forums.boats,
    author: ben,
    title: 'Which rope for the new mooring?',
    text: 'The old polyester one has had its day after eleven winters. Nylon stretches nicely, but does it last in the sun?',
    tags: 'ropes, mooring, spring',
    isClosed: false,
    date: stamp(ago('2d')),
  });
  // addReplies runs first and hands its ids on. The attachments are put on afterwards, because
  // they need replies that exist.
  addAttachments(site, addReplies(site, rope, 50, aboutRope));
  const varnish = db.discussions.add({
    id: discussions.varnish,
    forum: forums.boats,
    author: tomas,
    title: 'Varnish or oil for the rowing boats',
    text: 'Both sides have good arguments, so let us settle it before spring.',
    isClosed: false,
    date: stamp(ago('12d')),
  });
  // No texts are given, so all seven replies are generated.
  addReplies(site, varnish, 7);
  // The discussion is added while the arguments are evaluated, so its row is ready for addReplies.
  // isClosed stands before `more`, which lets the talk about winter storage come out closed.
  for (const [title, text, forum, author, days, replies, more] of talks) {
    const date = stamp(ago(`${days}d`));
    addReplies(
      site,
      db.discussions.add({ title, text, forum, author, date, isClosed: false, ...more }),
      replies,
    );
  }

  const random = site.random('discussions');
  // Generated discussions stay out of the two group forums, Repairs and the closed archive, which
  // hold hand-written content or none.
  const open = [forums.boats, forums.gardens, forums.weather, forums.market];
  // The check avoids dividing by zero when no discussions are wanted. Rounding means that the
  // total is only close to the size: 200 replies for 30 discussions gives 7 each, 210 in all.
  const each = size.discussions ? Math.round(size.replies / size.discussions) : 0;
  for (let count = size.discussions; count > 0; count--) {
    const text = post(random);
    // The title is the first sentence of the text. The split happens at the blank after a full
    // stop, exclamation or question mark, and the mark itself stays: 'It rained. We stayed.' gives
    // 'It rained.' With an age of at least 50 days, these leave the newest places to the
    // hand-written discussions.
    const row = db.discussions.add({
      title: text.split(/(?<=[.!?])\s/)[0] ?? text,
      text,
      forum: pick(random, open),
      author: between(random, firstGenerated, lastGenerated),
      isClosed: false,
      date: stamp(ago(`${between(random, 50, 900)}d`)),
    });
    addReplies(site, row, each);
  }
}
