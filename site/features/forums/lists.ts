/*
 * Builds the lists of forums, discussions and replies. Each takes its rows, drops what the asker
 * may not read or did not ask for, sorts them, and leaves cutting into pages to page. Replies to
 * one discussion are also threaded, which has to happen before paging so that positions and page
 * numbers agree.
 */
import { finds, isTrue, number, page, sorted, text } from '../../core/manners';
import type { Answer, Ask } from '../../core/types';
import { favouriteOf, lastActive, lastActiveIn, reply, subscriptionTo } from './present';
import type { DiscussionRow, ForumRow, ReplyRow } from './rows';
import { mayReadDiscussion, mayReadForum, repliesTo } from './rules';

export function forumList(ask: Ask): Answer {
  const { site, query } = ask;
  const topicsIn = (row: ForumRow) => site.db.discussions.by('forum', row.id).length;
  const orders: Record<string, (row: ForumRow) => string | number> = {
    activity: row => lastActiveIn(ask, row),
    title: ({ title }) => title.toLowerCase(),
    popular: topicsIn,
  };
  // Only forums without a parent are listed; inner ones are left out even when a search would
  // match them.
  const rows = site.db.forums
    .all()
    .filter(row => !row.parent && mayReadForum(ask, row) && finds(query.search, row.title, row.text));
  // An unknown or absent orderby falls back to the date.
  const order = orders[text(query.orderby)] ?? (({ date }) => date);
  return page(ask, sorted(rows, order, query.order), row => site.show.forum(row, ask));
}

export function discussionList(ask: Ask): Answer {
  const { site, query } = ask;
  const [forum, author] = [number(query.parent), number(query.author)];
  const [isFollowed, isFavourite] = [isTrue(query.subscriptions), isTrue(query.favorites)];
  // With subscriptions or favorites the author in the query is the one who follows or marked, not
  // the one who wrote. Without a known author the asker's own marks count.
  const owner = { ...ask, me: site.db.members.get(author) ?? ask.me }; // of what is followed or marked
  // Tags are stored in one string, parted by a comma and a space, and compared whole: for Boats,
  // Sail the query sail matches, but sai does not.
  const tag = text(query.tag).toLowerCase();
  const orders: Record<string, (row: DiscussionRow) => string | number> = {
    activity: row => lastActive(ask, row),
    title: ({ title }) => title.toLowerCase(),
    popular: row => repliesTo(ask, row.id).length,
  };
  const rows = site.db.discussions
    .all()
    .filter(
      row =>
        !row.isTrashed &&
        mayReadDiscussion(ask, row) &&
        (forum === 0 || row.forum === forum) &&
        (author === 0 || isFollowed || isFavourite || row.author === author) &&
        (tag === '' || (row.tags ?? '').toLowerCase().split(', ').includes(tag)) &&
        (!isFollowed || subscriptionTo(owner, 'topic', row.id) !== undefined) &&
        (!isFavourite || favouriteOf(owner, row.id) !== undefined) &&
        finds(query.search, row.title, row.text),
    );
  const inOrder = sorted(rows, orders[text(query.orderby)] ?? (({ date }) => date), query.order);
  // Discussions stuck to the site always qualify, those stuck to a forum only while a single forum
  // is listed.
  const isFirst = ({ stick }: DiscussionRow) => stick === 'site' || (stick === 'forum' && forum > 0);
  // Both halves keep the sorted order, and splitting before paging puts the stuck ones on the
  // first page only, unless they fill more.
  const shown = isTrue(query.show_stickies)
    ? [...inOrder.filter(isFirst), ...inOrder.filter(row => !isFirst(row))]
    : inOrder;
  return page(ask, shown, row => site.show.topic(row, ask));
}

/** Answers stand below what they answer. */
function threaded(rows: readonly ReplyRow[]): ReplyRow[] {
  // A reply whose parent isn't among the rows is treated as one at the top; otherwise it and all
  // below it would drop out of the list.
  const known = new Set(rows.map(({ id }) => id));
  // Puts each row directly before its own answers, depth first, with siblings in the order they
  // came. If 2 and 4 answer 1, and 3 stands alone, the result is 1, 2, 4, 3.
  const below = (parent: number): ReplyRow[] =>
    rows
      .filter(({ replyTo }) => (known.has(replyTo) ? replyTo : 0) === parent)
      .flatMap(row => [row, ...below(row.id)]);
  return below(0);
}

export function replyList(ask: Ask): Answer {
  const { site, query } = ask;
  const [discussion, author] = [number(query.parent), number(query.author)];
  if (discussion === 0) {
    // A member's replies are kept only if repliesTo also gives them for their discussion. The
    // comparison is by object, so both lookups must hand out the same row objects.
    const own = site.db.replies
      .by('author', author)
      .filter(row => repliesTo(ask, row.discussion).includes(row));
    return page(
      ask,
      sorted(own, ({ date }) => date, query.order),
      row => reply(row, ask),
    );
  }
  // A discussion the asker may not read gives an empty page, not a refusal.
  if (!mayReadDiscussion(ask, site.db.discussions.must(discussion))) return page(ask, [], () => ({}));
  const rows = threaded(sorted(repliesTo(ask, discussion), ({ date }) => date));
  // The position is sought in the threaded order, since that is what gets paged.
  const at = rows.findIndex(({ id }) => id === number(query.reply_jump));
  const size = Math.max(1, number(query.per_page, 10));
  // With ten to a page, a reply at index 23 is on page floor(2.3) + 1 = 3. If there is no reply to
  // jump to, the page in the query counts, at least 1.
  const wanted = at < 0 ? Math.max(1, number(query.page, 1)) : Math.floor(at / size) + 1;
  // The computed page replaces the one in a copy of the query, and the header tells the client
  // which page it got after a jump.
  const asked = { ...ask, query: { ...query, page: wanted } };
  return page(asked, rows, row => reply(row, ask), { 'x-wp-page': String(wanted) });
}
