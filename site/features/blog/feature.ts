/*
 * Answers REST requests and deep links for posts, categories, comments and bookmarks. Handlers
 * take the Ask, pick rows from site.db and pass posts and comments through the presenters, which
 * shape them for whoever is asking. What is refused is refused before a table is changed, so a
 * failed comment or deletion leaves no trace. Sorting comes before paging, since the pages are cut
 * from the sorted rows.
 */
import type { DeepLinkRecord } from '@/records/common';

import { stamp } from '../../core/clock';
import { orError } from '../../core/links';
import {
  chosen,
  finds,
  forbid,
  ids,
  isTrue,
  list,
  number,
  page,
  refuse,
  reject,
  sorted,
  text,
} from '../../core/manners';
import { sitePage } from '../../core/pages';
import type { Ask, Feature } from '../../core/types';
import { cleaned } from '../activity/html';
import { blogComment, isBookmarked, post } from './present';
import type { PostRow } from './rows';
import { seed } from './seed';

const dateOf = ({ date }: { date: string }) => date;
/**
 * Takes the first row with this slug; when there is none, the request ends in a 404, so callers
 * need no check of their own.
 */
const bySlug = ({ site, params }: Ask): PostRow =>
  site.db.posts.by('slug', params.slug ?? '')[0] ?? refuse(404, 'rest_post_invalid_id', 'Invalid post ID.');

/**
 * All conditions must hold together, and one that wasn't asked for (no categories, author 0, an
 * empty date) lets every row through. One shared category is enough.
 */
function postsWanted(ask: Ask): readonly PostRow[] {
  const { site, me, query } = ask;
  const categories = ids(query.categories);
  const author = number(query.author);
  // Nineteen characters reach to the seconds, as in 2024-05-01T09:30:00; fractions or a zone
  // behind them would upset the comparison below, which compares dates as text. Both ends are
  // inclusive.
  const after = text(query.after).slice(0, 19);
  const before = text(query.before).slice(0, 19);
  // A guest's bookmarks are known to the phone alone, which names them.
  const isSaved = isTrue(query.app_bookmark) && me !== undefined;
  return chosen(ask, site.db.posts.all()).filter(
    row =>
      (!isSaved || isBookmarked(ask, row.id)) &&
      (categories.length === 0 || row.categories.some(id => categories.includes(id))) &&
      (author === 0 || row.author === author) &&
      (after === '' || row.date >= after) &&
      (before === '' || row.date <= before) &&
      finds(query.search, row.title, row.text),
  );
}

/**
 * Up to six other posts, newest first, sharing at least one category. Posts with a closing are
 * left out even for members who could read them, and a post without categories gets an empty list.
 */
function related({ site, params }: Ask): PostRow[] {
  const { id, categories } = site.db.posts.must(params.id);
  return sorted(
    site.db.posts
      .all()
      .filter(row => row.id !== id && !row.closing && row.categories.some(each => categories.includes(each))),
    dateOf,
    'desc',
  ).slice(0, 6);
}

/** Lessons, topics and what members hand in there are talked about like posts. */
const isOfCourse = ({ site: { db } }: Ask, id: unknown): boolean =>
  [db.lessons, db.learnTopics, db.assignments].some(table => table?.get(id) !== undefined);

export function writeComment(ask: Ask) {
  const { site, me, body } = ask;
  // Course items have no isClosed of their own and count as open. An id found in none of the
  // tables of isOfCourse has to be that of a post.
  const row = isOfCourse(ask, body.post)
    ? { id: number(body.post), isClosed: false }
    : site.db.posts.must(body.post);
  // Emptiness is tested after cleaning and trimming, so the text tested is the text that gets
  // stored and compared with earlier ones.
  const content = cleaned(text(body.content)).trim();
  if (content === '') reject({ content: 'Please write something first.' });
  if (row.isClosed) refuse(403, 'rest_comment_closed', 'Sorry, comments are closed for this item.');
  const parent = number(body.parent);
  // Called only for its refusal when the parent doesn't exist; the row itself isn't needed.
  if (parent !== 0) site.db.blogComments.must(parent);
  const author = me?.id ?? 0;
  // Copied before the new row is added, so the total below stays right even if the table hands out
  // a live list: 3 earlier comments give 4.
  const earlier = [...site.db.blogComments.by('post', row.id)];
  // Only the same words by the same author under the same parent are a duplicate; repeating them
  // in answer to another comment is fine.
  if (earlier.some(each => each.author === author && each.parent === parent && each.text === content))
    refuse(
      409,
      'comment_duplicate',
      'Duplicate comment detected; it looks as though you’ve already said that!',
    );
  const added = site.db.blogComments.add({
    post: row.id,
    parent,
    author,
    text: content,
    date: stamp(site.now()),
  });
  const record = blogComment(added, ask);
  const up = [{ id: row.id, comments_count: earlier.length + 1 }];
  return { status: 201, body: { ...record, _embedded: { ...record._embedded, up } } };
}

export function removeComment(ask: Ask) {
  const { site, params } = ask;
  const row = site.db.blogComments.must(params.id);
  // Built while the row is still in the table: it decides through can_delete and is also what the
  // caller gets back.
  const record = blogComment(row, ask);
  if (!record.can_delete) forbid();
  site.db.blogComments.remove(row.id); // its answers stay: counted, but in no thread
  return record;
}

/**
 * Keeping an item twice gives back the first bookmark, with its old date and type, so a member has
 * one row for each item.
 */
function keep({ site, me }: Ask, item: number, type: string) {
  const member = me?.id ?? 0;
  const known = site.db.bookmarks.by('item', item).find(row => row.member === member);
  return known ?? site.db.bookmarks.add({ member, item, type, date: stamp(site.now()) });
}

/** Nothing to drop is no fault: the phone may tell of it twice. */
const drop = (ask: Ask, item: number) => {
  // The row itself or undefined, despite the name; without one the answer carries id 0 and type
  // 'post'.
  const row = isBookmarked(ask, item);
  if (row) ask.site.db.bookmarks.remove(row.id);
  return { deleted: true, previous: { id: row?.id ?? 0, item_id: item, type: row?.type ?? 'post' } };
};

/**
 * Pages are counted in top comments alone. Answers travel inside them as children, so a page can
 * hold more comments than its size.
 */
export function commentsOf(ask: Ask, post: number) {
  const tops = ask.site.db.blogComments.by('post', post).filter(({ parent }) => parent === 0);
  return page(ask, sorted(tops, dateOf, ask.query.order ?? 'desc'), row => blogComment(row, ask));
}

/**
 * Post ids start at the number names.ts counts from; keep the two alike, as the seed reaches its
 * posts by those names.
 */
export const feature: Feature = {
  name: 'blog',
  firstIds: { categories: 4_150_001, posts: 1_300_001, blogComments: 1_400_001, bookmarks: 4_100_001 },
  gone: { posts: 'rest_post_invalid_id', blogComments: 'rest_comment_invalid_id' },
  after: ['members'],
  show: { post, blogComment },
  seed,
  routes(on) {
    on.get('wp/v2/posts', 'anyone', ask => {
      const rows = sorted(postsWanted(ask), dateOf, ask.query.order ?? 'desc');
      const answer = page(ask, rows, row => post(row, ask));
      // Needs the header that page() has just worked out: with 23 rows at 10 a page there are 3
      // pages, and page 4 is refused. An empty result passes whatever the page number.
      if (rows.length > 0 && number(ask.query.page, 1) > Number(answer.headers?.['x-wp-totalpages']))
        refuse(
          400,
          'rest_post_invalid_page_number',
          'The page number requested is larger than the number of pages available.',
        ); // as WordPress does with posts, and with nothing else
      return answer;
    });
    // Registered ahead of posts/:id, whose pattern fits this path too.
    on.get('wp/v2/posts/archive', 'anyone', ({ site }) => {
      const years = new Set(site.db.posts.all().map(({ date }) => date.slice(0, 4)));
      return [...years].sort().map(year => ({ year }));
    });
    on.get('wp/v2/posts/:id', 'anyone', ask => post(ask.site.db.posts.must(ask.params.id), ask));
    on.get('wp/v2/posts/:id/related-posts', 'anyone', ask => related(ask).map(row => post(row, ask)));
    on.get('wp/v2/categories', 'anyone', ask =>
      page(
        ask,
        sorted(ask.site.db.categories.all(), ({ name }) => name),
        row => row,
      ),
    );

    on.get('wp/v2/comments', 'anyone', ask => commentsOf(ask, number(ask.query.post)));
    on.post('wp/v2/comments', 'member', writeComment);
    on.delete('wp/v2/comments/:id', 'member', removeComment);

    on.post('fenwix/v1/bookmarks', 'member', ask => {
      const { id, item, type } = keep(ask, number(ask.body.item_id), text(ask.body.type));
      return { id, item_id: item, type };
    });
    on.delete('fenwix/v1/bookmarks', 'member', ask => ids(ask.body.item_ids).map(item => drop(ask, item)));
    // Entries run in order, so one batch may drop an item and keep it again. A kept one answers
    // with its id alone, a dropped one with the same record as the delete route.
    on.post('fenwix/v1/bookmarks/batch', 'member', ask =>
      (list(ask.body.bookmarks) as { item_id: unknown; type: unknown; is_deleted?: unknown }[]).map(
        ({ item_id, type, is_deleted }) =>
          isTrue(is_deleted) ? drop(ask, number(item_id)) : { id: keep(ask, number(item_id), text(type)).id },
      ),
    );
  },
  links(on) {
    const resolve = (ask: Ask): DeepLinkRecord => {
      // The lookup is passed as a function so that orError runs it and can catch a refusal; what
      // comes back without an id gives item_id 0.
      const embedded = orError(() => ask.site.show.post(bySlug(ask), ask));
      return { url: '', action: 'open_post', item_id: embedded.id ?? 0, _embedded: { posts: [embedded] } };
    };
    on('/news/:slug', {
      resolve,
      // The web page goes through post() as well, so a closed post shows only its first paragraph
      // here too.
      page: ask => {
        const row = bySlug(ask);
        return sitePage(ask, row.title, post(row, ask).content?.rendered ?? '');
      },
    });
  },
};
