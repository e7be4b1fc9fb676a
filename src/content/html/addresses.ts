import { getReferer } from '@/config/build/predicates';

const hasScheme = /^[a-z][a-z\d+.-]*:/i;

/** Addresses in content may leave out the site that they belong to. Places in the page itself lead nowhere. */
export function absoluteAddress(address: string): string {
  const url = address.trim();
  if (!url || hasScheme.test(url)) return url;
  if (url.startsWith('#')) return '';
  const site = /^(https?:)\/\/[^/?#]+/i.exec(getReferer());
  if (!site) return url;
  if (url.startsWith('//')) return `${site[1]}${url}`;
  return `${site[0]}/${url.replace(/^\.?\//, '')}`;
}
