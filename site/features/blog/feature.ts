import type { PostRecord } from '@/api/records/blog';

import { stamp } from '../../core/clock';
import { orError } from '../../core/links';
import { refuse } from '../../core/manners';
import { sitePage } from '../../core/pages';
import type { Ask, Feature, Site } from '../../core/types';
import { members } from '../members/names';
import { posts } from './names';
import type { PostRow } from './rows';

declare module '../../core/types' {
  interface Presenters {
    post(row: PostRow, ask: Ask): PostRecord;
  }
}

export const postLink = (site: Site, { slug }: PostRow): string => `${site.url}/news/${slug}/`;
export const pictureOf = (site: Site, { picture }: PostRow): string =>
  picture && `${site.url}/wp-content/uploads/photo/${picture}-1200x630.jpg`;

function post(row: PostRow, ask: Ask): PostRecord {
  const { site } = ask;
  const author = site.db.members.get(row.author);
  const picture = pictureOf(site, row);
  return {
    id: row.id,
    link: postLink(site, row),
    title: { rendered: row.title },
    content: { rendered: row.text },
    excerpt: { rendered: `${row.text.split('</p>')[0] ?? ''}</p>` },
    date: row.date,
    date_gmt: row.date,
    author_name: author?.name ?? '',
    comment_status: 'open',
    comments_count: 0,
    app_bookmark: { is_bookmarked: false },
    fx_access: { can_access: true },
    _embedded: {
      author: author ? [site.show.member(author, ask)] : [],
      ...(picture && { 'wp:featuredmedia': [{ source_url: picture }] }),
    },
  };
}

const bySlug = ({ site, params }: Ask): PostRow =>
  site.db.posts.by('slug', params.slug ?? '')[0] ?? refuse(404, 'rest_post_invalid_id', 'Invalid post ID.');

export const feature: Feature = {
  name: 'blog',
  firstIds: { posts: 1_300_001 },
  gone: { posts: 'rest_post_invalid_id' },
  after: ['members'],
  show: { post },
  seed({ db, ago }) {
    db.posts.add({
      id: posts.withPicture,
      slug: 'the-lighthouse-opens-again',
      author: members.admin,
      title: 'The lighthouse opens again',
      text: '<p>After two years of scaffolding the stairs are safe, the lamp turns and the view is as good as ever.</p><p>We open every Sunday from ten to four. Children go up with a grown-up, dogs wait below with a bowl of water.</p>',
      picture: 'lighthouse-opening',
      category: 'Harbour',
      date: stamp(ago('3d')),
    });
    db.posts.add({
      id: posts.withoutPicture,
      slug: 'minutes-of-the-spring-meeting',
      author: members.tomas,
      title: 'Minutes of the spring meeting',
      text: '<p>Forty-one neighbours came, the budget was agreed, and the slipway will be repaired before the regatta.</p>',
      picture: '',
      category: 'Meetings',
      date: stamp(ago('9d')),
    });
  },
  routes(on) {
    on.get('wp/v2/posts/:id', 'anyone', ask =>
      ask.site.show.post(ask.site.db.posts.must(ask.params.id), ask),
    );
  },
  links(on) {
    on('/news/:slug', {
      resolve: ask => {
        const embedded = orError(() => ask.site.show.post(bySlug(ask), ask));
        return { url: '', action: 'open_post', item_id: embedded.id ?? 0, _embedded: { posts: [embedded] } };
      },
      page: ask => {
        const row = bySlug(ask);
        return sitePage(ask, row.title, row.text);
      },
    });
  },
};
