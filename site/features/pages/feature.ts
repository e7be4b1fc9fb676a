/*
 * Keeps the site's pages and the app's pages in one table, told apart by kind, and answers for
 * them over REST, as deep links and as web pages. The seed fills the table from the two lists of
 * pages, and a preset may change the home page afterwards. Whether a reader may see the content is
 * decided when a page is presented, not when it is stored. The routes and pages of the trades are
 * hooked in here as well.
 */
import type { PageRecord } from '@/records/blog';
import type { DeepLinkRecord } from '@/records/common';
import type { AppPageRecord, BlockRecord } from '@/records/pages';

import { orError } from '../../core/links';
import { chosen, page, refuse } from '../../core/manners';
import { sitePage } from '../../core/pages';
import type { Ask, Feature } from '../../core/types';
import { accessTo } from '../blog/present';
import type { Closing } from '../blog/rows';
import { may } from '../members/rules';
import { appPages } from './appPages';
import { widget } from './blocks';
import { pages } from './names';
import { sitePages } from './sitePages';
import { tradePage, tradeRoutes } from './trades';
import { webPages } from './webPages';

export type PageRow = {
  id: number;
  kind: 'site' | 'app';
  slug: string;
  title: string;
  text: string; // of a site page: HTML
  closing?: Closing; // of a site page
  blocks: BlockRecord[]; // of an app page
};

declare module '../../core/types' {
  interface Tables {
    pages: PageRow;
  }
  interface Presenters {
    page(row: PageRow, ask: Ask): PageRecord;
    appPage(row: PageRow, ask: Ask): AppPageRecord;
  }
}

/**
 * Both the REST record and the web page take their text from here, so a reader without access gets
 * an empty text in either.
 */
const textOf = (row: PageRow, ask: Ask) => (accessTo(row, ask).can_access ? row.text : '');

const show = (row: PageRow, ask: Ask): PageRecord => ({
  id: row.id,
  link: `${ask.site.url}/${row.slug}/`,
  title: { rendered: row.title },
  content: { rendered: textOf(row, ask) },
  fx_access: accessTo(row, ask),
});

function appPage({ id, title, blocks }: PageRow, { me }: Ask): AppPageRecord {
  // Only the corner is restricted. Its blocks are left out of the answer altogether, so the app
  // has nothing to hide by itself, while the title is still sent.
  const isDenied = id === pages.corner && !may(me, 'corner');
  return {
    id,
    title: { rendered: title },
    content: isDenied ? [] : blocks,
    fx_access: isDenied
      ? { can_access: false, restrict_message: { source: 'default' } }
      : { can_access: true },
  };
}

/**
 * The kind is checked because both kinds share the table: a slug of an app page must not open as a
 * site page, nor the other way round. An unknown slug ends in a 404.
 */
const bySlug = ({ site }: Ask, slug: string, kind: PageRow['kind']): PageRow =>
  site.db.pages.by('slug', slug).find(row => row.kind === kind) ??
  refuse(404, 'rest_post_invalid_id', 'Invalid page ID.');

export const feature: Feature = {
  name: 'pages',
  firstIds: { pages: 3_100_001 },
  gone: { pages: 'rest_post_invalid_id' },
  show: { page: show, appPage },
  seed(site) {
    for (const row of [...sitePages, ...appPages(site)]) site.db.pages.add(row);
  },
  // Needs the seeded home page. It swaps each courses block for the tutor one in its place and
  // leaves the others as they are; with another name nothing changes.
  preset({ db }, name) {
    if (name !== 'tutor') return;
    const own = widget('tutor-courses', 'Learn something', '/fenwix-app/tutor/v1/courses', { per_page: 6 });
    const { blocks } = db.pages.must(pages.home);
    db.pages.change(pages.home, {
      blocks: blocks.map(block => (block.type === 'fxapp/courses' ? own : block)),
    });
  },
  routes(on) {
    tradeRoutes(on);
    on.get('wp/v2/pages', 'anyone', ask => {
      const rows = chosen(ask, ask.site.db.pages.by('kind', 'site'));
      return page(ask, rows, row => ask.site.show.page(row, ask));
    });
    on.get('wp/v2/app_pages/:id', 'anyone', ask => {
      const row = ask.site.db.pages.must(ask.params.id);
      return ask.site.show.appPage(row, ask);
    });
  },
  links(on) {
    // Each site page gets a link of its own at the top level, so only the slugs listed in
    // sitePages are claimed there and other paths stay free.
    for (const { slug } of sitePages)
      on(`/${slug}`, {
        resolve: ask => {
          // What orError returns may have no id; item_id is then 0.
          const embedded = orError(() => ask.site.show.page(bySlug(ask, slug, 'site'), ask));
          return {
            url: '',
            action: 'open_page',
            item_id: embedded.id ?? 0,
            _embedded: { pages: [embedded] },
          };
        },
        page: ask => {
          const row = bySlug(ask, slug, 'site');
          return sitePage(ask, row.title, textOf(row, ask));
        },
      });
    on('/app-page/:slug', {
      resolve: (ask): DeepLinkRecord => {
        const embedded = orError(() => ask.site.show.appPage(bySlug(ask, ask.params.slug ?? '', 'app'), ask));
        return {
          url: '',
          action: 'open_app_page',
          namespace: 'core',
          item_id: embedded.id ?? 0,
          _embedded: { app_page: [embedded] },
        };
      },
      // In a browser only the title and one fixed sentence are shown; the blocks stay with the
      // app.
      page: ask => {
        const { title } = bySlug(ask, ask.params.slug ?? '', 'app');
        return sitePage(ask, title, '<p>This page is made for the app.</p>');
      },
    });
    on('/trades/:slug', { page: tradePage });
    for (const [name, show] of Object.entries(webPages)) on(`/web/${name}`, { page: show });
  },
};
