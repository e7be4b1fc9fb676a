import type { HtmlRenderer } from '../renderer';

const has = (name: string, { attribs }: Parameters<HtmlRenderer>[0]['element']) =>
  attribs.class?.includes(name) ?? false;

const link: HtmlRenderer = ({ element, drawUsual }) =>
  has('fenwix-media-photo-wrap', element) ? null : drawUsual();

/** Links of posts. Photos around which the site puts one are drawn by the post itself. */
export const aTagRenderer = (): HtmlRenderer => link;

/** For texts that stand beside a time of their own: the site's link with the time is left out. */
export const dateRenderer: HtmlRenderer = ({ element, drawUsual }) =>
  has('activity-time-since', element) ? null : drawUsual();
