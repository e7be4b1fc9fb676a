/*
 * Creates the conversations the site starts with: Maya's named ones, small talk with neighbours,
 * two of Ben's and, depending on the size, many more. Each is described as a Talk, which addTalk
 * turns into one thread row and its message rows, with dates counted back from the last message.
 * Members and groups have to exist first, as the harbour conversation takes its members from the
 * group's row.
 */
import { before, stamp } from '../../core/clock';
import { between, pick } from '../../core/random';
import { comment } from '../../core/texts';
import type { Site, Size } from '../../core/types';
import { clips, gif, papers, photos } from '../activity/attachments';
import { groups } from '../groups/names';
import { firstGenerated, members } from '../members/names';
import { threads } from './names';
import type { MessageRow, ThreadRow } from './rows';
import {
  type Line,
  longText,
  market,
  ofHarbour,
  old,
  withBen,
  withGreta,
  withKurt,
  withLayla,
  withTomas,
  withYuki,
} from './talks';

/**
 * A message as an object, for whatever a Line of author and text can't express, such as
 * attachments, a GIF or a notice.
 */
type Content = Partial<Omit<MessageRow, 'id' | 'thread'>> & Pick<MessageRow, 'author'>;

interface Talk {
  id?: number;
  with: readonly number[];
  lines: readonly (Line | Content)[];
  last: `${number}${'m' | 'h' | 'd'}`; // ago
  pace?: number; // minutes between two messages
  aDay?: number; // so many messages, then the next ones a day later
  unread?: number; // by Maya
  isArchived?: boolean;
  group?: number;
}

const { tomas, maya, ben, sven, layla, lea, greta, kurt, yuki, deleted, omar } = members;
const isLine = (line: Line | Content): line is Line => Array.isArray(line);

/** A conversation of Maya's, or of others when she isn't among them. */
function addTalk(site: Site, talk: Talk, first: number = maya): void {
  // With `aDay` left at the number of lines, the whole talk falls on one day.
  const { lines, pace = 7, aDay = lines.length, unread = 0, isArchived = false, group = 0 } = talk;
  const end = site.ago(talk.last);
  const dateOf = (index: number) => {
    // Counts from the end, so the last line gets exactly the time in `last`. With 10 lines, a pace
    // of 4 and 7 a day, the first line has 9 after it: one full day and 2 steps of 4 minutes, or
    // 1,448 minutes earlier.
    const later = lines.length - 1 - index;
    return stamp(before(end, `${Math.floor(later / aDay) * 24 * 60 + (later % aDay) * pace}m`));
  };
  // The first member is the creator and the only one who can have unread messages or have archived
  // the talk. An id is given just for the named talks.
  const row: Omit<ThreadRow, 'id'> & { id?: number } = {
    id: talk.id,
    group,
    creator: first,
    members: [first, ...talk.with],
    archivedBy: isArchived ? [first] : [],
    unread: unread > 0 ? { [first]: unread } : {},
    created: dateOf(0),
    last: stamp(end),
  };
  // The row comes before its messages, because they need the id that the table returns.
  const { id: thread } = site.db.threads.add(row);
  lines.forEach((line, index) => {
    const content = isLine(line) ? { author: line[0], text: line[1] } : line;
    // The empty text is a default for lines that bring only attachments. Thread and date come
    // after the content and therefore win over a date given there.
    site.db.messages.add({ text: '', ...content, thread, date: dateOf(index) });
  });
}

/** One message of each kind that the app can show. */
function kinds(site: Site, author: number): Content[] {
  // `as const` keeps the privacy a literal type; it would widen to string otherwise.
  const owner = { id: 0, author, date: stamp(site.ago('1d')), privacy: 'message' as const, group: 0 };
  return [
    { author: maya, text: 'How was the trip to the islands?' },
    { author, text: 'Wonderful! Look:', media: photos(site, owner, ['islands-bay']) },
    { author, media: photos(site, owner, ['islands-1', 'islands-2', 'islands-3', 'islands-4']) },
    { author, text: 'And that’s how it sounds.', videos: clips(site, owner, ['waves.mp4']) },
    { author: maya, text: '😍' },
    { author: maya, gif: gif(site, 'wave') },
    {
      author,
      text: 'The tides for next week:',
      documents: papers(site, owner, ['Tide table.pdf', 'Crew.xlsx']),
    },
    { author: maya, text: `Thank you! More about the islands: ${site.url}/activity/` },
    { author, text: longText },
  ];
}

function named(site: Site): Talk[] {
  // The first two generated members are used up here; addNeighbours goes on with the third.
  const [sailor, photographer] = [firstGenerated, firstGenerated + 1];
  const owner = {
    id: 0,
    author: photographer,
    date: stamp(site.ago('3h')),
    privacy: 'message' as const,
    group: 0,
  };
  // Maya is taken out because addTalk puts her in front; she would be in the list twice otherwise.
  const crew = site.db.groups.must(groups.harbour).members.filter(id => id !== maya);
  // Splits the last five of the crew: of 20 to 24, 20 is the newcomer, 21 the leaver and 22 to 24
  // the friends who join along. Ben and Lea step in for the first two if the crew is too short.
  const [newcomer = ben, leaver = lea, ...friends] = crew.slice(-5);
  // The ids are fixed so that tests can open these conversations. The archived ones count up from
  // `archived1`, so their names have to keep consecutive ids in the order of `old`.
  return [
    { id: threads.ben, with: [ben], lines: withBen, last: '3m', pace: 4, aDay: 7, unread: 3 },
    { id: threads.four, with: [lea, greta, ben], lines: market, last: '2h', unread: 1 },
    {
      id: threads.harbour,
      with: crew,
      group: groups.harbour,
      last: '5h',
      pace: 25,
      lines: [
        ...ofHarbour,
        { author: newcomer, change: 'join', changed: friends },
        { author: leaver, change: 'left' },
        [tomas, 'Three new helpers, we are getting somewhere!'],
      ],
    },
    { id: threads.kinds, with: [sailor], lines: kinds(site, sailor), last: '26h' },
    { id: threads.unread, with: [tomas], lines: withTomas, last: '38m', unread: 1 },
    { id: threads.arabic, with: [layla], lines: withLayla, last: '20h' },
    { id: threads.longName, with: [greta], lines: withGreta, last: '2d' },
    {
      id: threads.photos,
      with: [photographer],
      last: '3h',
      lines: [
        [maya, 'Did you take the camera to the regatta?'],
        { author: photographer, media: photos(site, owner, ['regatta-1', 'regatta-2', 'regatta-3']) },
      ],
    },
    { id: threads.kurt, with: [kurt], lines: withKurt, last: '89d' },
    {
      id: threads.sven,
      with: [sven],
      last: '4d',
      lines: [
        [sven, 'Buy my boat! Best price, only today!'],
        [maya, 'No, thank you.'],
      ],
    },
    { id: threads.yuki, with: [yuki], lines: withYuki, last: '3d' },
    {
      id: threads.deleted,
      with: [deleted],
      lines: [[deleted, 'Goodbye everybody, I’m moving inland.']],
      last: '40d',
    },
    ...old.map((lines, index): Talk => ({
      id: threads.archived1 + index,
      with: [48 + index],
      lines,
      last: `${50 + index}d`,
      isArchived: true,
    })),
  ];
}

/** Small talk with neighbours, until Maya has 45 conversations. */
function addNeighbours(site: Site): void {
  const random = site.random('messages');
  // Thirty talks, with the twelve listed one by one and the three archived ones, make the 45. They
  // run from firstGenerated + 2 to firstGenerated + 31, which has to stay below 48, where the
  // partners of the archived talks begin; otherwise one pair would have two direct conversations.
  // The newest ended 5 days ago, the oldest 63.
  for (let index = 0; index < 30; index++) {
    const other = firstGenerated + 2 + index;
    const lines = Array.from({ length: between(random, 1, 12) }, (): Line => [
      random() < 0.5 ? maya : other,
      comment(random),
    ]);
    addTalk(site, { with: [other], lines, last: `${5 + index * 2}d`, pace: between(random, 3, 300) });
  }
}

/** What makes the site large: talk among the generated members, some of it with Maya. */
function addMany(site: Site, size: Size): void {
  const random = site.random('many messages');
  // An average, rounded: 500 messages in 40 conversations give 13 each, 520 in all. The 1 avoids a
  // division by zero when no conversations are wanted.
  const each = Math.round(size.messages / Math.max(1, size.threads));
  for (let index = 0; index < size.threads; index++) {
    // Neighbouring pairs overlap by one member, yet no two are the same: 130 and 131, then 131 and
    // 132, each added to firstGenerated.
    const others = [firstGenerated + 130 + index, firstGenerated + 131 + index];
    // Every second conversation, from the second on, is Maya's; the others begin with one fixed
    // generated member.
    const first = index % 2 ? maya : firstGenerated + 129;
    const lines = Array.from({ length: each }, (): Line => [
      pick(random, [first, ...others]),
      comment(random),
    ]);
    // At 100 days and more these are older than all the talks above, so they come last in Maya's
    // list and leave its top unchanged at any size.
    addTalk(site, { with: others, lines, last: `${100 + index}d` }, first);
  }
}

/**
 * The named talks come first, with their own ids, before any talk that leaves the id to the table.
 */
export function seed(site: Site, size: Size): void {
  for (const talk of named(site)) addTalk(site, talk);
  addNeighbours(site);
  const ofBen: readonly Talk[] = [
    {
      with: [tomas],
      last: '1d',
      lines: [
        [tomas, 'Can I have the shed key on Monday?'],
        [ben, 'It hangs behind the door.'],
      ],
    },
    { with: [omar], last: '6d', lines: [[omar, 'The oars are mended. Thank you!']] },
  ];
  // Passing Ben as the first member keeps Maya out, so these two don't appear in her list or add
  // to her 45.
  for (const talk of ofBen) addTalk(site, talk, ben);
  addMany(site, size);
}
