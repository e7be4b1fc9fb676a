/*
 * Answers requests for the activity feed and gives its tabs their titles and counts. Both start
 * from the posts that inOrder keeps sorted for a site, then drop what sightOf hides, what still
 * waits for its date and what scopeOf puts outside the tab. Since feed and details share these
 * steps, a new condition in one usually belongs in the other. Two weak maps keep work between
 * requests: the order for each site and the searchable text for each row. A changed date alone
 * goes unnoticed by the first, so forgetOrder has to be called after it.
 */
import type { DetailsRecord } from '@/records/common';

import { chosen, number, page, plainText, sorted, text } from '../../core/manners';
import { languageOf } from '../../core/pages';
import type { Answer, Ask, Site } from '../../core/types';
import { say } from '../../core/words';
import type { MemberRow } from '../members/rows';
import { friendsOf } from '../members/rules';
import { mentionedIn, stripped } from './html';
import type { ActivityRow } from './rows';
import { isWaiting, sightOf } from './rules';

type Order = { length: number; last: number; rows: readonly ActivityRow[] };
const orders = new WeakMap<Site, Order>();

/** After a post has got another date. */
export const forgetOrder = (site: Site): void => void orders.delete(site);

/** All posts, newest first. Sorting 10,000 takes longer than all the rest of a page, so the order is kept. */
function inOrder(site: Site): readonly ActivityRow[] {
  const all = site.db.activity.all();
  const known = orders.get(site);
  // The number of rows and the id of the last one serve as a fingerprint of the table. Removing
  // one row and adding another leaves the length alone but changes the last id, so the order is
  // made anew.
  if (known?.length === all.length && known.last === all.at(-1)?.id) return known.rows;
  // Comments have a root other than 0 and stay out here, so neither the feed nor the tab counts
  // have to test for them.
  const posts = all.filter(({ root, privacy }) => root === 0 && privacy !== 'media');
  const rows = sorted(posts, ({ date }) => date, 'desc');
  orders.set(site, { length: all.length, last: all.at(-1)?.id ?? 0, rows });
  return rows;
}

/** Texts without markup and accents: searching 10,000 takes 80 ms the first time, then 2. */
const words = new WeakMap<ActivityRow, { text: string; plain: string }>();
function wordsOf(row: ActivityRow): string {
  const known = words.get(row);
  // The text is compared as well as the row, because a row keeps its identity when its text is
  // edited in place.
  if (known?.text === row.text) return known.plain;
  const plain = plainText(`${stripped(row.text)} ${row.title ?? ''}`);
  words.set(row, { text: row.text, plain });
  return plain;
}

/** What belongs to a tab of the feed, seen from the member whose feed it is. */
function scopeOf(site: Site, scope: string, owner: MemberRow | undefined): (row: ActivityRow) => boolean {
  // Without an owner only the whole feed has content. An unknown user_id with no scope becomes
  // 'just-me' in feed and so lists nothing.
  if (!owner) return () => scope === '' || scope === 'all';
  const friends = scope === 'friends' ? new Set(friendsOf(site, owner.id)) : undefined;
  switch (scope) {
    case 'just-me':
      return ({ author }) => author === owner.id;
    case 'friends':
      return ({ author }) => friends?.has(author) === true;
    case 'groups':
      return ({ group }) => group !== 0 && site.db.groups.get(group)?.members.includes(owner.id) === true;
    case 'favorites':
      return ({ reactions }) => reactions.some(({ member }) => member === owner.id);
    case 'mentions':
      return ({ text: written }) =>
        written.includes(`@${owner.login}`) && mentionedIn(site, written).includes(owner);
    case 'following':
      return ({ author }) => owner.following.includes(author);
    case 'unanswered':
      return ({ id }) => site.db.activity.by('parent', id).length === 0;
    default:
      return () => true;
  }
}

/** The member's own posts that wait for their time, the next one first. */
function waiting(ask: Ask): Answer {
  const { site, me, query } = ask;
  const group = number(query.group_id);
  const rows = site.db.activity
    .by('author', me?.id ?? -1)
    .filter(row => isWaiting(site, row) && (group === 0 || row.group === group));
  return page(
    ask,
    sorted(rows, ({ date }) => date, text(query.order) || 'asc'),
    row => site.show.activity(row, ask),
  );
}

export function feed(ask: Ask): Answer {
  const { site, me, query } = ask;
  // Scheduled posts leave here, before sight and scope are worked out, since waiting looks up the
  // asking member's own rows and nobody else's.
  if (query.activity_status === 'scheduled') return waiting(ask);
  const maySee = sightOf(ask);
  const scope = text(query.scope);
  const profile = number(query.user_id);
  const group = query.component === 'groups' ? number(query.primary_id) : 0;
  const topic = number(query.topic_id);
  const search = plainText(text(query.search).trim());
  const owner = profile ? site.db.members.get(profile) : me;
  // A profile without a scope shows that member's own posts; a scope that is given wins over this.
  const inScope = scopeOf(site, scope || (profile ? 'just-me' : ''), owner);
  // The number tests run first and the text search last, as it costs most. isWaiting is needed
  // beside maySee, which lets authors see their own scheduled posts.
  const rows = chosen(ask, inOrder(site)).filter(
    row =>
      (group === 0 || row.group === group) &&
      (topic === 0 || row.topic === topic) &&
      inScope(row) &&
      maySee(row) &&
      !isWaiting(site, row) &&
      (search === '' || wordsOf(row).includes(search)),
  );
  // One post can be pinned for everybody and one in each group; other lists keep the order of time.
  const isPlain =
    search === '' && topic === 0 && (group !== 0 || (profile === 0 && (scope === '' || scope === 'all')));
  const pinned = isPlain ? rows.find(row => row.isPinned && row.group === group) : undefined;
  // The pinned post is taken out of its old place, so it isn't listed twice, and moved before page
  // is called, so it counts as the first of the whole list.
  const ordered = pinned ? [pinned, ...rows.filter(row => row !== pinned)] : rows;
  return page(ask, ordered, row => site.show.activity(row, ask));
}

/**
 * The keys are the scopes that scopeOf knows, so a tab added here without a case there would count
 * every post.
 */
const tabs = {
  all: 'All Updates',
  friends: 'Connections',
  favorites: 'Likes',
  groups: 'Groups',
  mentions: 'Mentions',
  following: 'Following',
};

const audiences = { public: 'Public', loggedin: 'All Members', friends: 'My Connections', onlyme: 'Only Me' };

export function details(ask: Ask): DetailsRecord {
  const language = languageOf(ask);
  const { site, me } = ask;
  const seen = inOrder(site).filter(row => !isWaiting(site, row) && sightOf(ask)(row));
  // Guests get the 'all' tab alone, because the others depend on who is asking.
  const shown = Object.entries(tabs).filter(([name]) => name === 'all' || me !== undefined);
  return {
    nav: Object.fromEntries(
      shown.map(([name, title]) => [
        name,
        { title: say(language, title), count: seen.filter(scopeOf(site, name, me)).length },
      ]),
    ),
    privacy: Object.fromEntries(Object.entries(audiences).map(([key, name]) => [key, say(language, name)])),
  };
}
