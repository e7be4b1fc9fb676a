/*
 * Turns post and comment rows into the records that the API sends, as seen by the one who asks.
 * post() gathers picture, bookmark, access, author and comment count from other tables, and
 * blogComment() calls itself to nest the answers. Nothing here writes to a table. Bookmarks,
 * access and the rights to delete or reply depend on ask.me, so a record made for one member must
 * not be reused for another.
 */
import type { AuthorRecord, CommentRecord, FeaturedPicture, PostRecord } from '@/records/blog';
import type { AccessRecord } from '@/records/common';

import { inBothTimes } from '../../core/clock';
import type { Ask, Site } from '../../core/types';
import { rendered } from '../activity/html';
import { avatarOf, profileLink } from '../members/present';
import { may } from '../members/rules';
import { reportFlags } from '../moderation/rules';
import { pages } from '../pages/names';
import { products } from '../purchases/names';
import { hasPass, hasProduct } from '../purchases/rules';
import type { BlogCommentRow, Closing, PostRow } from './rows';

declare module '../../core/types' {
  interface Presenters {
    post(row: PostRow, ask: Ask): PostRecord;
    blogComment(row: BlogCommentRow, ask: Ask): CommentRecord;
  }
}

/**
 * Has to keep the shape of the '/news/:slug' link in feature.ts, or the site's own links no longer
 * resolve.
 */
export const postLink = (site: Site, { slug }: PostRow): string => `${site.url}/news/${slug}/`;
const cuts = { thumbnail: [150, 150], medium: [300, 158], medium_large: [768, 403] } as const;

/** The original, with the copies that a site makes of every picture. */
const featuredPicture = (picture: string): FeaturedPicture => ({
  source_url: picture,
  media_details: {
    width: 1200,
    height: 630,
    sizes: Object.fromEntries(
      Object.entries(cuts).map(([name, [width, height]]) => [
        name,
        { width, height, source_url: picture.replace(/-\d+x\d+\./, `-${width}x${height}.`) },
      ]),
    ),
  },
});

/**
 * An empty picture stays an empty string, which post() takes as none. The size at the end is what
 * featuredPicture swaps: boats-1200x630.jpg becomes boats-150x150.jpg for the thumbnail.
 */
export const pictureOf = (site: Site, { picture }: PostRow): string =>
  picture && `${site.url}/wp-content/uploads/photo/${picture}-1200x630.jpg`;

/**
 * A new Closing without an entry here fails to compile. accessTo spreads the entry into the
 * restriction message.
 */
const closedPosts = {
  app_page: { button_text: 'Read about membership', app_page_id: pages.home, show_teaser: true },
  iap_products: { button_text: 'See memberships' },
  iap_product: { button_text: 'Get the plans', iap_product_id: products.key },
} satisfies Record<Closing, object>;

/**
 * Each closing opens only to its own purchase: a pass for 'iap_products', the one product for
 * 'iap_product'. No purchase opens 'app_page'. Admins read everything, while moderators are
 * treated like other members.
 */
export function accessTo({ closing }: { closing?: Closing }, ask: Ask): AccessRecord {
  const isPaid =
    (closing === 'iap_products' && hasPass(ask)) ||
    (closing === 'iap_product' && hasProduct(ask, products.key));
  if (!closing || isPaid || ask.me?.role === 'admin') return { can_access: true };
  const content = {
    title: 'For supporting members',
    content: 'This article is for those who keep the harbour running.',
    button_action: closing,
    ...closedPosts[closing],
  };
  return { can_access: false, restrict_message: { source: 'custom', content } };
}

/** What WordPress puts in the place of a deleted member, or of a picture that isn't for everybody. */
const notEmbedded = <R>() =>
  ({ code: 'rest_forbidden', message: 'Sorry, you are not allowed to do that.', data: { status: 401 } }) as R;

/**
 * The list has one entry in each case: a missing or suspended member is replaced by the error
 * record, not left out.
 */
function authorOf(id: number, ask: Ask): AuthorRecord[] {
  const author = ask.site.db.members.get(id);
  return author && !author.isSuspended ? [ask.site.show.member(author, ask)] : [notEmbedded()];
}

/**
 * Counts comments at every depth, and also answers whose parent was removed, so it can exceed what
 * the threads show.
 */
const countOf = ({ db }: Site, post: number) => db.blogComments.by('post', post).length;
/**
 * Gives the row, not a boolean, because callers need its id, date and type. A guest has no id to
 * match and gets undefined.
 */
export const isBookmarked = ({ site, me }: Ask, item: number) =>
  site.db.bookmarks.by('item', item).find(({ member }) => member === me?.id);

/**
 * Without access, content shrinks to the first paragraph and content_native is left out
 * altogether. A guest's name goes before that of the member, and category ids that no longer exist
 * drop out of the terms.
 */
export function post(row: PostRow, ask: Ask): PostRecord {
  const { site } = ask;
  const picture = pictureOf(site, row);
  const bookmark = isBookmarked(ask, row.id);
  const access = accessTo(row, ask);
  // Splitting takes the closing tag away, so it is put back above: '<p>One</p><p>Two</p>' gives
  // '<p>One' here and '<p>One</p>' in the excerpt.
  const [first = ''] = row.text.split('</p>');
  return {
    id: row.id,
    link: postLink(site, row),
    title: { rendered: row.title },
    content: { rendered: access.can_access ? row.text : `${first}</p>` },
    excerpt: { rendered: `${first}</p>` },
    ...(row.blocks && access.can_access && { content_native: row.blocks }),
    ...inBothTimes('date', row.date),
    author_name: row.guest ?? site.db.members.get(row.author)?.name ?? '',
    categories: row.categories,
    comment_status: row.isClosed ? 'closed' : 'open',
    comments_count: countOf(site, row.id),
    featured_media: row.id,
    app_bookmark: {
      is_bookmarked: bookmark !== undefined,
      bookmark_id: bookmark?.id ?? 0,
      bookmark_date: bookmark?.date ?? '',
    },
    fx_access: access,
    _embedded: {
      author: authorOf(row.author, ask),
      'wp:featuredmedia': [picture ? featuredPicture(picture) : notEmbedded<FeaturedPicture>()],
      'wp:term': [row.categories.flatMap(id => site.db.categories.get(id) ?? [])],
    },
  };
}

const isStaff = ({ me }: Ask) => me?.role === 'admin' || me?.role === 'moderator';

/** With everything that was answered to it. */
export function blogComment(row: BlogCommentRow, ask: Ask): CommentRecord {
  const { site, me } = ask;
  // Undefined once the member is deleted; the comment is still shown, under 'Deleted member' and
  // without a profile link.
  const author = site.db.members.get(row.author);
  // The recursion ends at comments without answers. It can't run in a circle, since a parent has
  // to exist before anything is added under it.
  const answers = site.db.blogComments.by('parent', row.id);
  // A comment on a lesson, topic or assignment finds no post here and so counts as open, in line
  // with writeComment.
  const isOpen = !site.db.posts.get(row.post)?.isClosed;
  return {
    id: row.id,
    post: row.post,
    parent: row.parent,
    children: answers.map(answer => blogComment(answer, ask)),
    content: { rendered: rendered(site, row.text) },
    date_gmt: row.date,
    status: 'approved',
    author: row.author,
    author_name: author?.name ?? 'Deleted member',
    author_url: author ? profileLink(site, author) : '',
    author_avatar_urls: { ...avatarOf(site, author), 48: avatarOf(site, author).thumb },
    can_delete: me !== undefined && (me.id === row.author || isStaff(ask)),
    can_reply: isOpen && may(me, 'post'),
    ...reportFlags(ask, 'comment', row.id, row.author),
    _embedded: { author: authorOf(row.author, ask) },
  };
}
