/*
 * Fills the tables with categories, posts, talk and bookmarks to start from. Dates are reckoned
 * back from the site's clock, so the content keeps its age whenever the site is started. Posts
 * must be in place before blocks, comments and bookmarks are attached, because these reach them by
 * the fixed ids in names.ts.
 */
import type { BlockRecord } from '@/records/pages';

import { before, stamp } from '../../core/clock';
import type { Site, Size } from '../../core/types';
import { firstGenerated, lastGenerated, members } from '../members/names';
import { heading, image, list, paragraph, photoOf } from '../pages/blocks';
import { articles } from './articles';
import { categories, posts } from './names';

/**
 * Names are stored as HTML, hence the &amp; in one of them.
 */
const names: Record<number, string> = {
  [categories.none]: 'Uncategorized',
  [categories.harbour]: 'Harbour',
  [categories.meetings]: 'Meetings',
  [categories.garden]: 'Garden &amp; Kitchen',
  [categories.boats]: 'Boats',
  [categories.music]: 'Music',
};

const said = [
  'What a day that was!',
  'Thank you for writing this down.',
  'I was there, and it was even colder than you say.',
  'Can children come along?',
  'We will bring cake.',
  'My grandfather would have liked this.',
  'Is there still a place left?',
  'See you on Sunday.',
];
const answered = ['Yes, gladly.', 'The more the better.', 'Ask Tomás, he has the key.'];

/**
 * 'See you on Sunday!' becomes see-you-on-sunday. A title wholly in Arabic letters shrinks to a
 * single dash and then to nothing, so it falls back to its id, as in post-1300009; that takes ||,
 * as ?? would keep the empty string.
 */
const slugOf = (title: string, id: number) =>
  title
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '') || `post-${id}`;

const quote = (text: string, citation: string): BlockRecord => ({
  type: 'core/quote',
  quote_blocks: [paragraph(text)],
  data: { citation },
  style: [],
});

/**
 * The lighthouse link is written out by hand while slugs are made from titles, so it works only as
 * long as a post's title yields that very slug.
 */
const ferryStory = (site: Site): BlockRecord[] => {
  const photo = photoOf(site);
  return [
    paragraph(
      'She lay in the mud for <strong>eleven winters</strong>. Last Saturday forty people and one very patient tractor brought her back to <a href="https://example.org/quay">the quay</a>.',
    ),
    heading('Low water, ten past six', 4),
    paragraph(
      'The ropes were laid out in the dark. When the sun came up, so did everybody else: with boots, with coffee, with advice.',
    ),
    image(photo('ferry-in-mud'), 'Eleven winters, and still good wood'),
    quote('Pull when I say pull. Not before, and above all not after.', 'Pavel, at the tractor'),
    paragraph('What she needs before she floats by herself:'),
    list('Forty metres of caulking', 'A new rudder post', 'Somebody who is not afraid of the bilge'),
    {
      type: 'core/embed',
      render: `<figure><iframe src="${site.outsideUrl}/page/tides"></iframe><figcaption>The tide that morning</figcaption></figure>`,
      data: { src: `${site.outsideUrl}/page/tides` },
      style: [],
    },
    paragraph(
      `Every Saturday from nine on there is work for everybody. No experience needed, old clothes are. Afterwards we climb <a href="${site.url}/news/the-lighthouse-opens-again/">the lighthouse</a>.`,
    ),
  ];
};

/** More than one page of comments, three deep. */
function addTalk(site: Site, post: number, count: number) {
  const { db } = site;
  const random = site.random(`comments of ${post}`);
  // With random() below 1, the ids run from firstGenerated up to, but not including,
  // lastGenerated.
  const somebody = () => firstGenerated + Math.floor(random() * (lastGenerated - firstGenerated));
  for (let index = 0; index < count; index++) {
    // Starts 20 hours back and moves on by half an hour: index 24 lies 8 hours back. From index 41
    // on the hours would turn negative.
    const date = stamp(before(site.now(), `${20 - index * 0.5}h`));
    // Returns the new id, which the next level takes as its parent. Answers share the date of
    // their top comment.
    const add = (parent: number, author: number, text: string) =>
      db.blogComments.add({ post, parent, author, text, date }).id;
    const author = index === 1 ? members.maya : somebody();
    const top = add(0, author, said[index % said.length] ?? '');
    // Every fourth comment gets an answer and every eighth an answer to that. A count of 25 makes
    // 7 and 4 of them, 36 rows in all.
    if (index % 4 > 0) continue;
    const reply = add(top, members.tomas, answered[(index / 4) % answered.length] ?? '');
    if (index % 8 === 0) add(reply, members.ben, 'The key hangs behind the door.');
  }
}

export function seed(site: Site, size: Size) {
  const { db } = site;
  // Object.entries turns the keys into strings, so the id is made a number again. The slug keeps
  // the letters of the entity: garden-amp-kitchen.
  for (const [id, name] of Object.entries(names))
    db.categories.add({ id: Number(id), name, slug: name.toLowerCase().replace(/[^a-z]+/g, '-') });
  // Repeats the articles in turn until size.posts is reached, one day apart from 830 days back.
  const older = Array.from({ length: size.posts }, (_, index) => {
    const article = articles[index % articles.length] ?? articles[0];
    return { ...article, days: 830 + index };
  });
  // days and text are taken out because the row needs them in another form: a date, and one string
  // of HTML paragraphs.
  for (const { days, text, ...article } of [...articles, ...older]) {
    // The defaults stand before the spread so that an article can override them. The slug waits
    // for the id, which slugOf may need, and is set right after.
    const row = db.posts.add({
      slug: '',
      isClosed: false,
      ...article,
      text: text.map(paragraph => `<p>${paragraph}</p>`).join(''),
      date: stamp(before(site.now(), `${days}d`)),
    });
    db.posts.change(row.id, { slug: slugOf(row.title, row.id) });
  }
  db.posts.change(posts.blocks, { blocks: ferryStory(site) });
  // These rows go straight into the table, past the checks of writeComment; that is how the closed
  // post comes to have comments.
  addTalk(site, posts.blocks, 25);
  addTalk(site, posts.withPicture, 3);
  addTalk(site, posts.closed, 2);
  for (const item of [posts.withPicture, posts.blocks, posts.guest])
    db.bookmarks.add({ member: members.maya, item, type: 'post', date: stamp(site.ago('1d')) });
}
