import { getReferer } from '@/config/build/predicates';
import { inSchemeOf } from '@/platform/http/places';

const hasScheme = /^[a-z][a-z\d+.-]*:/i;

/** Addresses in content may leave out the site that they belong to. Places in the page itself have none. */
export function absoluteAddress(address: string): string {
  const url = address.trim();
  if (!url || hasScheme.test(url)) return url;
  if (url.startsWith('#')) return '';
  if (url.startsWith('//')) return inSchemeOf(getReferer(), url);
  const [site] = /^https?:\/\/[^/?#]+/i.exec(getReferer()) ?? [];
  return site ? `${site}/${url.replace(/^\.?\//, '')}` : url;
}
