import type { BlockRecord } from '@/api/records/pages';

import type { Site } from '../../core/types';
import type { PageRow } from './feature';
import { pages } from './names';

const widget = (
  name: string,
  title: string,
  route: string,
  params: Record<string, unknown> = {},
): BlockRecord => ({
  type: `fxapp/${name}`,
  data: { title, data_source: { route, request_params: { per_page: 5, ...params } } },
  style: [],
});

const heading = (text: string, level = 2): BlockRecord => ({
  type: 'core/heading',
  render: `<h${level}>${text}</h${level}>`,
  style: [],
});

const paragraph = (html: string): BlockRecord => ({
  type: 'core/paragraph',
  render: `<p>${html}</p>`,
  content: [{ data: `<p>${html}</p>` }],
  style: [],
});

const list = (...items: string[]): BlockRecord => ({
  type: 'core/list',
  render: `<ul>${items.map(item => `<li>${item}</li>`).join('')}</ul>`,
  style: [],
});

function home(site: Site): BlockRecord[] {
  const link = (title: string, icon: string, path: string, color: string) => ({
    icon: { type: 'fenwix', id: icon, color, box_style: 'box', style: 'lined' },
    data: { title, url: `${site.url}${path}` },
  });
  return [
    { type: 'fxapp/profile', data: { title: 'Welcome aboard' }, style: [] },
    {
      type: 'fxapp/qlinks',
      data: {
        title: 'Quick links',
        quick_links: [
          link('Groups', 'users', '/groups/', '#2f8f5b'),
          link('Members', 'user-friends', '/members/', '#d9622b'),
          link('Knots', 'course', '/courses/seven-knots/', '#14678c'),
          link('About', 'info', '/about/', '#8a5bd0'),
        ],
      },
      style: [],
    },
    widget('activity', 'Latest from the harbour', '/fenwix/v1/activity', { _embed: true }),
    widget('groups', 'Groups', '/fenwix/v1/groups', { type: 'popular' }),
    widget('members', 'Neighbours', '/fenwix/v1/members', { type: 'active' }),
  ];
}

function blocks(site: Site): BlockRecord[] {
  const photo = (name: string, size = '1200x800') =>
    `${site.url}/wp-content/uploads/photo/${name}-${size}.jpg`;
  return [
    heading('Every block in one place', 1),
    paragraph(
      'Plain words, <strong>strong words</strong> and a <a href="https://example.org/">link to elsewhere</a>.',
    ),
    list('Ropes', 'Paint', 'Patience'),
    { type: 'core/image', data: { src: photo('block-image'), caption: 'The bay in the morning' }, style: [] },
    {
      type: 'core/quote',
      quote_blocks: [paragraph('The colour was wrong, but the bench was right.')],
      data: { citation: 'Greta' },
      style: [],
    },
    {
      type: 'core/buttons',
      buttonData: [{ data: { button_text: 'See the groups', url: `${site.url}/groups/` }, style: {} }],
      style: [],
    },
    { type: 'core/separator', style: [] },
    {
      type: 'core/video',
      data: {
        src: `${site.url}/wp-content/uploads/clip/waves.mp4`,
        poster: photo('block-poster'),
        controls: true,
      },
      style: [],
    },
    { type: 'core/spacer', data: { height: '40px' }, style: [] },
  ];
}

export const appPages = (site: Site): PageRow[] => {
  const app = (id: number, slug: string, title: string, content: BlockRecord[]): PageRow => ({
    id,
    kind: 'app',
    slug,
    title,
    text: '',
    blocks: content,
  });
  return [
    app(pages.home, 'home', 'Home', home(site)),
    app(pages.blocks, 'blocks', 'Building Blocks', blocks(site)),
    app(pages.corner, 'corner', 'Members’ Corner', [
      heading('Just between us'),
      paragraph('The code for the boat shed is on the back of the tide table.'),
    ]),
  ];
};
