/*
 * Turns typed text into the HTML of a post, and HTML back into plain words. rendered links web
 * addresses first and mentions second, then adds paragraphs if the text has no block markup of its
 * own. The same mention pattern serves mentionedIn, so what counts as a mention is decided in one
 * place. previewHtml builds the card for a linked page, or hands a video link to embedOf for a
 * frame.
 */
import type { Site } from '../../core/types';
import { reworded } from '../../core/wording';
import { profileLink } from '../members/present';
import type { MemberRow } from '../members/rows';
import { byLogin } from '../members/rules';
import type { Preview } from './rows';

/**
 * Looks for block tags only. Text with nothing but bold words or links still gets its paragraphs
 * from rendered.
 */
const isMarkup = (text: string) => /<(p|div|ul|ol|table|blockquote|script|h\d|figure)\b/i.test(text);

/** What the site lets members write: no scripts, no handlers. */
export const cleaned = (text: string): string =>
  text
    .replace(/<(script|style|iframe|object)\b[\s\S]*?(<\/\1\s*>|$)/gi, '')
    .replace(/\son\w+\s*=\s*("[^"]*"|'[^']*'|[^\s>]+)/gi, '')
    .replace(/(href|src)\s*=\s*(["']?)\s*javascript:[^"'\s>]*/gi, '$1=$2#')
    .replace(/<p><\/p>/g, '')
    .replace(/<(?![a-z/!])[^>]*>/gi, ''); // "<8 m and >20 m" looks like a tag to it

const mentions = /(^|[\s>(])@([a-z][\w.-]*\w)/g;
/** What stands in a link stays as it is: one that leads nowhere, too. */
const mentionsOrLinks = new RegExp(`<a\\b[^>]*>.*?</a>|${mentions.source}`, 'gs');

/**
 * Logins without a member drop out; a member mentioned twice comes twice.
 */
export const mentionedIn = (site: Site, text: string): MemberRow[] =>
  Array.from(text.matchAll(mentions), ([, , login = '']) => byLogin(site, login)).filter(
    member => member !== undefined,
  );

/** Paragraphs, links and mentions, as a site makes them of what was typed. */
export function rendered(site: Site, text: string): string {
  // An address inside an href follows a quotation mark, which the pattern doesn't accept as a
  // lead, so existing links aren't wrapped again. A full stop or closing bracket after an address
  // stays outside the link.
  const linked = reworded(text)
    .replace(
      /(^|[\s(]|<(?:p|div|li|br)\b[^>]*>)(https?:\/\/[^\s<]*[^\s<.,!?)])/g,
      '$1<a href="$2" rel="nofollow">$2</a>',
    )
    .replace(mentionsOrLinks, (whole, lead: string, login?: string) => {
      // No login means that the pattern matched a whole link, which goes back untouched.
      if (!login) return whole;
      const member = byLogin(site, login);
      const link = member ? profileLink(site, member) : `${site.url}/members/${login}/`;
      return `${lead}<a class="bp-suggestions-mention" href="${link}" rel="nofollow">@${login}</a>`;
    });
  if (linked === '' || isMarkup(linked)) return linked;
  return linked
    .split(/\n{2,}/)
    .map(paragraph => `<p>${paragraph.replaceAll('\n', '<br />')}</p>`)
    .join('\n');
}

/**
 * Scripts go first together with their content, or their code would be left as words. Tags become
 * spaces, so paragraphs 'one' and 'two' give 'one two' and not 'onetwo'.
 */
export const stripped = (html: string): string =>
  html
    .replace(/<script[\s\S]*?<\/script>/gi, '')
    .replace(/<[^>]+>/g, ' ')
    .replace(/\s+/g, ' ')
    .trim();

/**
 * The patterns are tied to the start of the address but not to its end, so whatever follows the
 * video's id is ignored and doesn't reach the frame.
 */
const videoServices: readonly [RegExp, (id: string) => string][] = [
  [/^https:\/\/(?:www\.)?youtube\.com\/watch\?v=([\w-]+)/, id => `https://www.youtube.com/embed/${id}`],
  [/^https:\/\/youtu\.be\/([\w-]+)/, id => `https://www.youtube.com/embed/${id}`],
  [/^https:\/\/vimeo\.com\/(\d+)/, id => `https://player.vimeo.com/video/${id}`],
];

/** The frame that stands for a link to a video service. */
export function embedOf(url: string): string | undefined {
  for (const [pattern, address] of videoServices) {
    // A pattern that doesn't match gives null, and the empty list in its place leaves id
    // undefined, so the next service is tried.
    const [, id] = pattern.exec(url) ?? [];
    if (id)
      return `<iframe src="${address(id)}" width="640" height="360" title="Video" allowfullscreen></iframe>`;
  }
  return undefined;
}

export function previewHtml({ url, title, description, image, isEmbed }: Preview): string {
  if (isEmbed) return embedOf(url) ?? '';
  const of = (part: string, html: string) => `<div class="activity-link-preview-${part}">${html}</div>`;
  const picture = image && of('image', `<a href="${url}"><img src="${image}" alt="" /></a>`);
  // The URL constructor throws on a relative address, so a preview that isn't an embed needs a
  // complete one.
  const name = `<p class="activity-link-preview-link-name">${new URL(url).hostname}</p>`;
  const heading = `<p class="activity-link-preview-title"><a href="${url}">${title}</a></p>`;
  const text = `${name}${heading}${of('excerpt', `<p>${description}</p>`)}`;
  return of('container', picture + of('info', text));
}
