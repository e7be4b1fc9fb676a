/*
 * Fills a new site with activity data: topics, one post for each name in postNames, their
 * comments, and then as many generated posts and comments as the size asks for. Named posts get
 * fixed ids from posts, so that talk.ts and the report can find them again. Each stage draws from
 * a generator of its own label, and the draws within a stage are taken in sequence. The exported
 * function at the end fixes the order of the stages, because the comments of named posts look up
 * rows that must already exist.
 */
import { stamp } from '../../core/clock';
import { between, pick } from '../../core/random';
import { comment as writeComment, post as writePost } from '../../core/texts';
import type { Site, Size } from '../../core/types';
import { groups } from '../groups/names';
import { firstGenerated, lastGenerated, members } from '../members/names';
import { photos } from './attachments';
import { authors, details } from './named';
import { postNames, posts, topics } from './names';
import type { ActivityRow } from './rows';
import { addComment, addTalk, given } from './talk';
import { longText, shownPosts } from './texts';

/** The same gaps each time: minutes at the top of the feed, days further down. */
const ageOf = (index: number) => Math.round(4 + index * 9 + (index / 5) ** 3.2 * 11);

/**
 * Each post is stored in two steps. The row is added with plain defaults first, because the
 * function in details takes the finished row, and its answer is then written over those defaults.
 */
function addNamed(site: Site): void {
  // One generator serves the whole loop, so a post that takes one draw more or less shifts the
  // reactions of the posts after it.
  const random = site.random('activity');
  postNames.forEach((name, index) => {
    const isWaiting = name.startsWith('scheduled');
    // Minutes count backwards from now, so a negative number lies in the future. A scheduled name
    // at index 49 gets -(49 - 48) * 26 * 60 = -1560, which is 26 hours ahead, and the next one 52
    // hours. Scheduled names therefore have to stand after index 48 in postNames. The pinned post
    // is two days old wherever it stands in the list.
    const minutes = name === 'pinned' ? 2 * 24 * 60 : isWaiting ? -(index - 48) * 26 * 60 : ageOf(index);
    const row = site.db.activity.add({
      id: posts[name],
      author: authors[name] ?? members.ben,
      type: 'activity_update',
      component: 'activity',
      text: name === 'long' ? longText : (shownPosts[name] ?? ''),
      date: stamp(site.ago(`${minutes}m`)),
      privacy: 'public',
      group: 0,
      root: 0,
      parent: 0,
      reactions:
        isWaiting || name === 'onlyMe'
          ? []
          : given(random, name === 'reactions25' ? 25 : Math.floor(random() ** 2 * 14)),
      ...(isWaiting && { isScheduled: true }),
    });
    // The defaults apply where details has no entry for the name or its answer omits a value. Such
    // a post stays outside of groups and keeps the component and privacy it was added with.
    const {
      group = 0,
      component = row.component,
      privacy = row.privacy,
      ...others
    } = details[name]?.(site, row) ?? {};
    site.db.activity.change(row.id, { group, component, privacy, ...others });
    // Photos carry a group and privacy of their own. They are copied here, after details has had
    // its say, so that a photo has the same audience as its post.
    for (const id of row.media ?? []) site.db.media.change(id, { group, privacy });
  });
  site.db.reports.add({
    by: members.maya,
    kind: 'activity',
    item: posts.reported,
    category: 'suspicious',
    note: '',
  });
}

function addTopics({ db }: Site): void {
  const names = {
    events: 'Events',
    questions: 'Questions',
    gardening: 'Gardening &amp; Seeds',
    lostAndFound: 'Lost and Found',
    office: 'Harbour Office',
  };
  // The position in names becomes the order, from 1 for events to 5 for office, so moving an entry
  // moves the topic.
  Object.entries(names).forEach(([slug, name], index) => {
    // Object.entries widens the keys to string, hence the cast. A key added to names also needs an
    // entry in topics, or its id would be undefined.
    const id = topics[slug as keyof typeof topics];
    db.activityTopics.add({
      id,
      slug,
      name,
      order: index + 1,
      group: 0,
      posting: slug === 'office' ? 'admins' : 'members',
    });
  });
  // These twenty belong to the harbour group and count their order from 1 again, since topics are
  // sorted within one group.
  for (let index = 1; index <= 20; index++)
    db.activityTopics.add({
      name: `Pier ${index}`,
      slug: `pier-${index}`,
      order: index,
      group: groups.harbour,
      posting: 'members',
    });
}

/** Its members among the generated ones are the first eight. */
const inHarbour = { group: groups.harbour, component: 'groups' } as const;

/** Older posts below the named ones, every tenth with a photo. */
function addGenerated(site: Site, size: Size): void {
  const random = site.random('many activities');
  // The authors' upper bound grows with size.members, so the extra members of a larger site write
  // posts too.
  const last = lastGenerated + size.members;
  const made: ActivityRow[] = [];
  for (let index = 0; index < size.activities; index++) {
    // The ages start at eight days and grow by 37 minutes a post: index 100 is 11,520 + 3,700 =
    // 15,220 minutes old, about ten and a half days.
    const row = site.db.activity.add({
      author: between(random, firstGenerated, last),
      type: 'activity_update',
      component: 'activity',
      text: writePost(random),
      date: stamp(site.ago(`${60 * 24 * 8 + index * 37}m`)),
      privacy: 'public',
      group: 0,
      root: 0,
      parent: 0,
      reactions: given(random, Math.floor(random() ** 3 * 9)),
    });
    // The photo needs the row, so it comes after add. Picture names repeat after 400 posts: index
    // 410 uses old-10 again.
    if (index % 10 === 0) row.media = photos(site, row, [`old-${index % 400}`]);
    // Replaces the drawn author with a member of the group. Index 15 gives firstGenerated + 7,
    // which stays within the first eight.
    if (index % 10 === 5)
      site.db.activity.change(row.id, { ...inHarbour, author: firstGenerated + (index % 8) });
    made.push(row);
  }
  // Without posts there is nothing to pick a parent from, so a size with comments but no
  // activities adds none.
  for (let index = 0; index < size.comments && made.length > 0; index++)
    addComment(
      site,
      pick(random, made),
      between(random, firstGenerated, last),
      writeComment(random),
      between(random, 1, 600),
    );
}

/**
 * addTalk has to follow addNamed, as it fetches the named posts by id and expects to find them.
 */
export function seed(site: Site, size: Size): void {
  addTopics(site);
  addNamed(site);
  addTalk(site);
  addGenerated(site, size);
}
