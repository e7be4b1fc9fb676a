import { languages } from '@/platform/languages';

import { decodeHtmlEntities } from './entities';
import { withEmojis, withPowers } from './marks';

/** Texts by "table.key". Whoever brings some adds them here: the app's English tables, a customer's code. */
export interface KnownTexts {}

type KeyOf<Name> = Name extends `${infer Table}.${infer Key}` ? `${Table}:${Key}` : never;

/** The name of a table, a colon, a key. A name from the site is none, whatever stands in it: it is drawn as it is. */
export type TextKey = KeyOf<keyof KnownTexts>;

/** What follows the table's name and the colon. */
export type KeyIn<Table extends string, Key = TextKey> = Key extends `${Table}:${infer Rest}` ? Rest : never;

/** The first one that has a text serves, so only the last one must. */
export type TextKeys = readonly [...`${string}:${string}`[], TextKey];

export type Translate = {
  (key: TextKey | TextKeys): string;
  (key: TextKey | TextKeys, values: Record<string, unknown>): string;
};

export { decodeHtmlEntities, decodeHtmlEntities as encodeEnt };

const references: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

export const htmlEntities = {
  decode: decodeHtmlEntities,
  encode: (text: string | null | undefined): string =>
    (text ?? '').replace(/[&<>"']/g, sign => references[sign] ?? sign),
};

/** A title as it is shown. Plain text afterwards: never to be read as HTML again. */
export const titleTrim = (title: unknown): string =>
  typeof title === 'string' || typeof title === 'number' ? decodeHtmlEntities(String(title)).trim() : '';

export const capitalizeString = (text: string | null | undefined): string =>
  text ? text.charAt(0).toUpperCase() + text.slice(1) : '';
export { capitalizeString as jsUcfirst };

/** "a" or "an", as the word sounds: a member, an organizer, a user, an hour. */
export const indefiniteArticle = (word: string): 'a' | 'an' =>
  /^(?:[aeio]|u(?!ni|s[aeiu]|t[ei]|k)|hono|hour|heir|honest)/i.test(word) && !/^(?:eu|one\b|once)/i.test(word)
    ? 'an'
    : 'a';

const atom = String.raw`[^<>()[\]\\.,;:\s@"]+`;
export const emailRegex = new RegExp(
  String.raw`^(?:${atom}(?:\.${atom})*|".+")@(?:\[\d{1,3}(?:\.\d{1,3}){3}\]|(?:[a-z\d-]+\.)+[a-z]{2,})$`,
  'i',
);
export const urlRegex = /^(?:https?:\/\/)?[a-z\d-]+(?:\.[a-z\d-]+)+(?::\d+)?(?:[/?#]\S*)?$/i;
export const numberRegex = /^-?\d+(?:[.,]\d+)?$/;

export const isEmailValid = (text: string): boolean => emailRegex.test(text);
export const validateEmail = (value: unknown): boolean => emailRegex.test(String(value));

export function isJsonString(text: string): boolean {
  try {
    JSON.parse(text);
    return true;
  } catch {
    return false;
  }
}

const leftToRightMark = '\u200E';

/** In languages written from right to left the sign would end up behind the name. */
export const displayUserName = (name: string | null | undefined): string =>
  name ? `${languages.isRTL() ? leftToRightMark : ''}@${name}` : '';

// A "<" ends every try, also inside quotes, where sites write it as a reference: else a text of many "<" would
// take a time that grows with its square.
const tags = /<(?=[a-z/!?])(?:[^<>=]|='[^'<]*'|="[^"<]*"|=(?!["']))*>/gi;
const simpleTags = /<[a-z/!?][^<>]*>/gi;

const ofLines =
  /^<\/?(?:[bh]r|p|div|li|[uod]l|d[td]|h[1-6]|blockquote|pre|table|t[rdh]|figure|figcaption)\b/i;
const edge = '\uffff'; // no character

/** What stood in lines of its own stays apart: "Hello Ben.</p><p>How" has no blank. */
function withoutTags(html: string, each: RegExp): string {
  const text = withEmojis(withPowers(html)).replace(each, tag => (ofLines.test(tag) ? edge : ''));
  return text.replace(/\uffff+/g, (run, at: number) =>
    /\S/.test(text.charAt(at - 1)) && /\S/.test(text.charAt(at + run.length)) ? ' ' : '',
  );
}

/** Tags go, also those with ">" inside a quoted attribute. */
export const stripHTMLTags = (text: string): string => withoutTags(text, tags);

/** Quotes keep their text; the paragraph directly inside them goes, its attributes move to the quote. */
export const stripPTagFromBlockQuote = (html = ''): string =>
  html
    .replace(/<blockquote[^<>\n]*>\s*<p(?=[\s>])/gi, '<blockquote')
    .replace(/<\/p>\s*<\/blockquote>/gi, '</blockquote>');

/** A link at the end of a text must not take the blank behind it along. */
export const fixNBSP = (text: string): string =>
  text.split(' ').at(-1)?.includes('http') ? text.replace(/&nbsp;$/, ' ') : text;

export const cleanSvg = (markup: string): string => markup.replace(/fill="[^"\n]*"/g, '');

/** The start of a text. An emoji that the cut goes through is left out. */
export const startOf = (text: string, length: number): string =>
  text.slice(0, length).replace(/[\ud800-\udbff]$/, '');

/** The same for the end. */
export const endOf = (text: string, length: number): string =>
  text.slice(Math.max(0, text.length - length)).replace(/^[\udc00-\udfff]/, '');

export const limitCharacterUpto = (text: string, length: number, isMarked?: boolean): string =>
  startOf(text, length) + (isMarked && text.length > length ? '...' : '');

/** A preview in plain text; a word cut at the limit is completed, up to a half of the limit or 50 characters. */
export function shortContent(value: unknown, limit?: number): string {
  if (typeof value !== 'string') return '';
  const text = withoutTags(value, simpleTags).trim();
  if (!limit || text.length <= limit) return decodeHtmlEntities(text);
  const head = text.slice(0, limit);
  const extra = Math.floor(Math.min(limit / 2, 50));
  const rest = head.includes('\n') ? '' : (/^\S*/.exec(text.slice(limit, limit + extra))?.[0] ?? '');
  return `${decodeHtmlEntities(startOf(text, limit + rest.length))}...`;
}

/** As in 3:07. */
export const twoDigits = (count: number) => String(count).padStart(2, '0');
