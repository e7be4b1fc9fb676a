/*
 * Small builders for the block records that the app's pages are made of. The page files nest them
 * freely, since each returns a plain record and a container such as columns takes finished blocks.
 * Text goes into the markup as it stands, so callers may pass tags and have to escape what should
 * not be one.
 */
import type { BlockRecord, BlockStyle } from '@/records/pages';

import type { Site } from '../../core/types';

/** Blocks as the site's editor saves them. */
export const heading = (text: string, level = 2, style: BlockStyle = {}): BlockRecord => ({
  type: 'core/heading',
  render: `<h${level}>${text}</h${level}>`,
  style,
});

/**
 * The same markup stands in render and in content; a change to one belongs in the other.
 */
export const paragraph = (html: string, style: BlockStyle = {}): BlockRecord => ({
  type: 'core/paragraph',
  render: `<p>${html}</p>`,
  content: [{ data: `<p>${html}</p>` }],
  style,
});

export const list = (...items: string[]): BlockRecord => ({
  type: 'core/list',
  render: `<ul>${items.map(item => `<li>${item}</li>`).join('')}</ul>`,
  style: [],
});

export const image = (src: string, caption?: string, style: BlockStyle = {}): BlockRecord => ({
  type: 'core/image',
  data: { src, caption },
  style,
});

/** Each with the address that it leads to. */
export const buttons = (
  labels: Readonly<Record<string, string>>,
  style: BlockStyle = {},
  own: BlockStyle = {},
): BlockRecord => ({
  type: 'core/buttons',
  buttonData: Object.entries(labels).map(([button_text, url]) => ({
    data: { button_text, url },
    style: own,
  })),
  style,
});

export const columns = (...data: BlockRecord[][]): BlockRecord => ({ type: 'core/columns', data, style: [] });

/**
 * The given params come after per_page and win over it: without any, 5 entries are asked for, with
 * { per_page: 12 } it is 12.
 */
export const widget = (
  name: string,
  title: string,
  route: string,
  params: Record<string, unknown> = {},
): BlockRecord => ({
  type: `fxapp/${name}`,
  data: { title, data_source: { route, request_params: { per_page: 5, ...params } } },
  style: [],
});

/**
 * Takes the site first and the picture after it, so a page binds its site once. The name 'gulls'
 * with '800x600' ends in /photo/gulls-800x600.jpg.
 */
export const photoOf =
  ({ url }: Site) =>
  (name: string, size = '1200x800'): string =>
    `${url}/wp-content/uploads/photo/${name}-${size}.jpg`;
