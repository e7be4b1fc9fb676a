import { decodeHtmlEntities } from './entities';

/** A field's value as one text, also where it has several. */
export const storedText = (raw: string | string[] | undefined): string =>
  Array.isArray(raw) ? raw.join(', ') : (raw ?? '');

/** WordPress keeps some texts with a backslash before each quote. */
export const withoutSlashes = (stored: string): string => stored.replace(/\\(['"\\])/g, '$1');

/** A plain text as it was written: WordPress also keeps its signs as references. */
export const asWritten = (stored: string): string => decodeHtmlEntities(withoutSlashes(stored));

const outsideTags = /(<[^<>]*>)|\\?['"\\]/g;

/**
 * What is posted on the website is kept with slashes, what apps send as it comes. A quote or a backslash that stands alone
 * tells the second: then every backslash was typed.
 */
const isSlashed = (html: string): boolean =>
  html.includes('\\') && [...html.matchAll(outsideTags)].every(([signs, tag]) => tag || signs.length === 2);

/** A post as it was typed, wherever that was. */
export const asTyped = (stored: string): string => (isSlashed(stored) ? withoutSlashes(stored) : stored);

/** A correction gets the slashes of the text that it replaces where it needs them: sites drop a lone backslash. */
export const slashedLike = (html: string, stored = ''): string =>
  html.includes('\\') && isSlashed(stored)
    ? html.replace(outsideTags, (signs, tag?: string) => tag ?? signs.replace(/./g, '\\$&'))
    : html;

/** Each "<", and the name of the tag if it begins one. */
const openings = /<(?=\/?([a-z]\w*)(?:\s[^<>=]*=[^<>]*|\s*\/?)>)|</gi;

/**
 * What was written into a plain field, for sites that read it as HTML: "<8 m and >20 m" would lose its first half. The kinds
 * of tags that the `stored` text has stay tags.
 */
export function asHtml(written: string, stored = ''): string {
  const names = new Set([...stored.matchAll(openings)].map(([, name]) => name));
  return written
    .replace(/&(?=#?\w+;)/g, '&amp;')
    .replace(openings, (sign, name?: string) => (name && names.has(name) ? sign : '&lt;'));
}
