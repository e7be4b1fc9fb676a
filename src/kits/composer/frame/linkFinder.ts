import { getHostUrl } from '@/common/links';
import { decodeHtmlEntities } from '@/common/text';

/**
 * What people write as a link: with a scheme, "www." or a domain and a slash; brackets in pairs, up to two deep; no
 * mark of the sentence at the end. Each repeated part takes one character a turn, and schemes and
 * domains have an end: else some texts would take seconds.
 */
const links = new RegExp(
  [
    /\b(?:[a-z][\w-]{1,30}:(?:\/{1,3}|[a-z0-9%])|www\d{0,3}\.|[a-z0-9.-]{1,253}\.[a-z]{2,4}\/)/,
    /(?:[^\s()<>]|\((?:[^\s()<>]|\([^\s()<>]+\))*\))+/,
    /(?:\((?:[^\s()<>]|\([^\s()<>]+\))*\)|[^\s`!()[\]{};:'".,<>?«»“”‘’])/,
  ]
    .map(part => part.source)
    .join(''),
  'gi',
);

const hostOf = (link: string) => getHostUrl(/^[a-z][\w-]+:/i.test(link) ? link : `https://${link}`);

/** By their words: sites name the place of members' pages as they like, and may keep no class. */
const mentions = /<a\b[^<>]*>(?=@)/gi;

/** The first link of a text that deserves a preview: members of the site have none. */
export function findLink(html: string, serverUrl: string): string | undefined {
  const isOwnMember = (link: string) =>
    hostOf(link) === getHostUrl(serverUrl) && /members\/[a-z0-9]/i.test(link);
  // In HTML "&" and quotation marks are written out, which the address itself doesn't know.
  const text = decodeHtmlEntities(html.replace(mentions, ' '));
  return [...text.matchAll(links)].map(([link]) => link).find(link => !isOwnMember(link));
}
