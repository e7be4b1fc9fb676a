/*
 * Reduces a field's value to one short paragraph of HTML. The value becomes text, is parsed and
 * written back with a limited set of tags, and is cut to the limit before its first paragraph is
 * picked out.
 */
import { truncateHtml } from '@/common/html';
import { parseHtml } from '@/content/html/parseHtml';
import type { Sanitiser } from '@/content/html/sanitiser';
import { writeHtml } from '@/content/html/writeHtml';
import type { DirectoryItemRecord } from '@/records/pages';

const tags = new Set(
  (
    'a abbr article b blockquote caption code del details div em h1 h2 h3 h4 h5 h6 i main mark p pre section span ' +
    'strike strong sub summary sup'
  ).split(' '),
);
/**
 * Dropping attributes is also what lets the later patterns match bare tags: <p class="a"> has
 * become <p> by then.
 */
const wordsOnly: Sanitiser = { keepsTag: name => tags.has(name), keepsAttribute: () => false };

/**
 * Gives the first match, or the html unchanged if the tag isn't there.
 */
const insideOf = (html: string, tag: string) => new RegExp(`<${tag}>(.*?)</${tag}>`).exec(html)?.[1] ?? html;

/** A field that the site shows of an item, as one short paragraph. */
export function getMetaData(
  meta: DirectoryItemRecord['meta_1'],
  formatDate: (date: string) => string,
  limit = 200, // characters
): string {
  const { type, value } = meta ?? {};
  if (value === undefined || value === null || value === '') return '';
  const text = type === 'array' ? JSON.stringify(value) : String(value).replace(/<br\b[^>]*>/gi, ' ');
  const html = writeHtml(parseHtml(type === 'date' ? formatDate(text) : text, wordsOnly).children);
  // Paragraph first, then quotation, so a quotation inside the first paragraph is unwrapped too.
  const first = insideOf(insideOf(truncateHtml(html, limit), 'p'), 'blockquote');
  const words = first
    .replace(/<\/?h[1-6]>/g, ' ')
    .replace(/<\/?div>/g, '')
    .replace(/<\/p>\s*<p>/g, '');
  return `<p>${words}</p>`;
}
