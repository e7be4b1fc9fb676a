/*
 * Writes the reactions and comments that make the named posts look lived in. Each comment goes
 * through addComment, which takes its place in the thread, its group and its date from the parent
 * row and returns the new row, so that a reply can hang below it. The random parts share one
 * generator, so the order of the blocks in addTalk decides what text and which authors come out.
 * The seeding of posts also uses the two smaller helpers, for its own reactions and for comments
 * on generated posts.
 */
import { stamp } from '../../core/clock';
import { between, pick } from '../../core/random';
import { comment as writeComment } from '../../core/texts';
import type { Site } from '../../core/types';
import { firstGenerated, members } from '../members/names';
import { clips, gif, papers, photos } from './attachments';
import { type PostName, posts } from './names';
import { reactions } from './reactions';
import type { ActivityRow, Reaction } from './rows';

const { admin, tomas, maya, ben, layla, lea, greta, omar } = members;

const kinds = Object.values(reactions);
/**
 * Five named members and forty generated ones, 45 in all. That is also the largest count for which
 * given names nobody twice.
 */
const friendly = [
  ben,
  lea,
  greta,
  tomas,
  layla,
  ...Array.from({ length: 40 }, (_, id) => firstGenerated + id),
];

/** So many members with so many of the six reactions. */
export function given(random: () => number, count: number): Reaction[] {
  // One favourite per post: about six in ten reactions take it outright, and the rest are drawn
  // from all kinds, which may hit the favourite again.
  const favourite = pick(random, [reactions.like, reactions.love]);
  const first = between(random, 0, friendly.length);
  // Walks through friendly from a random start and wraps at the end, so neighbours in the list
  // react together and no member repeats within 45. With first at 43 and a count of 4, the places
  // are 43, 44, 0 and 1.
  return Array.from({ length: count }, (_, index) => ({
    member: friendly[(first + index) % friendly.length] ?? ben,
    reaction: random() < 0.6 ? favourite : pick(random, kinds),
  }));
}

export function addComment(
  site: Site,
  parent: ActivityRow,
  author: number,
  text: string,
  minutes: number,
  more: Partial<ActivityRow> = {},
) {
  // The stored date has no zone, so the Z makes it read as UTC. The earlier of that time plus the
  // minutes and the present is taken, which keeps a comment on a very recent post out of the
  // future. A post has root 0, so its comments take its id as root, while a reply hands on the
  // root of its parent. Since more is spread last, it can replace any of these values.
  return site.db.activity.add({
    author,
    type: 'activity_comment',
    component: parent.component,
    text,
    date: stamp(new Date(Math.min(Date.parse(`${parent.date}Z`) + minutes * 60_000, site.now().getTime()))),
    privacy: 'comment',
    group: parent.group,
    root: parent.root || parent.id,
    parent: parent.id,
    reactions: [],
    ...more,
  });
}

/** Comments of the named posts. */
export function addTalk(site: Site): void {
  const random = site.random('comments');
  const post = (name: PostName) => site.db.activity.must(posts[name]);
  const chatty: readonly PostName[] = [
    'short',
    'photos1',
    'photos4',
    'pinned',
    'pollOpen',
    'group',
    'photos7',
    'videos1',
    'document',
    'topic',
    'closed',
  ];
  // The index counts down, so the comments are added in the order of their dates: from 3 they come
  // 6, 8 and 10 minutes after the post.
  for (const name of chatty)
    for (let index = between(random, 1, 4); index > 0; index--)
      addComment(site, post(name), between(random, firstGenerated, 60), writeComment(random), 12 - index * 2);

  // Twenty-five authors in a row, one minute apart and numbered in the text, so a wrong order or a
  // gap in paging is easy to see. Indexes 2, 8, 14 and 20 have three reactions each.
  for (let index = 0; index < 25; index++) {
    const row = addComment(
      site,
      post('comments25'),
      firstGenerated + index,
      `${index + 1}. ${writeComment(random)}`,
      index + 1,
      { reactions: index % 6 === 2 ? given(random, 3) : [] },
    );
    // A single reply below the fourth comment. It is one level deeper but still has the post as
    // its root.
    if (index === 3) addComment(site, row, maya, 'Good point, I had not thought of that.', 40);
  }
  // Adds a reaction by Maya, whom friendly doesn't list, after those the post already has. The old
  // ones are spread into a new list because change replaces the whole field.
  for (const name of ['pinned', 'photos4', 'gif', 'group'] as const) {
    const { id, reactions: others } = post(name);
    site.db.activity.change(id, { reactions: [...others, { member: maya, reaction: reactions.love }] });
  }
  const voices = [ben, maya, greta, lea, tomas, layla];
  const words = [
    'Where did you find the old bell?',
    'Behind the net store, under three tarpaulins.',
    'That one? It hung in the school until 1987!',
    'My father rang it every morning.',
    'Then you have to ring it first when it is back up.',
    'With pleasure. I will bring ear plugs for everybody.',
  ];
  // Each new comment becomes the parent of the next, which makes a thread six levels deep, with
  // every level dated five minutes after the one above unless that would pass the present.
  words.reduce(
    (parent, text, depth) => addComment(site, parent, voices[depth] ?? ben, text, 5),
    post('deepComments'),
  );

  // Photos, clips and papers are made from the comment's own row, so those comments are added
  // first and changed afterwards. The gif needs no row and can go in with the comment itself.
  const home = post('commentKinds');
  const picture = addComment(site, home, ben, 'Ours looks like this today:', 3);
  site.db.activity.change(picture.id, { media: photos(site, picture, ['plum-tree']) });
  const clip = addComment(site, home, omar, 'Sound on!', 6);
  site.db.activity.change(clip.id, { videos: clips(site, clip, ['waves.mp4']) });
  addComment(site, home, lea, 'Me, running for the last ferry', 9, { gif: gif(site, 'ferry') });
  const paper = addComment(site, home, admin, 'Here is the planting plan.', 15);
  site.db.activity.change(paper.id, { documents: papers(site, paper, ['Planting plan.pdf']) });
}
