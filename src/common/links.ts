import { device } from '@/platform/device';

// A backslash ends the host too: web views read "https://a.org\@b.org" as an address of a.org.
const parts = /^(?:[a-z][\w+.-]*:(?=\/\/))?(?:\/\/)?([^/?#\\]*)([^?#]*)/i;

/** Host and path. Written by ourselves: the phone's own reader of addresses is incomplete. */
function readUrl(url: string | null | undefined) {
  const [, authority = '', path = ''] = parts.exec(url?.trim() ?? '') ?? [];
  return { host: authority.replace(/^.*@/, '').replace(/:\d*$/, '').toLowerCase(), path };
}

export const getHostUrl = (url: string | null | undefined): string => readUrl(url).host;

/** Where a page that embeds the address seems to come from. On iPhones Wolfram's embeds want the host alone. */
export function getBaseUrl(url: string): string {
  const host = getHostUrl(url);
  return device.os === 'ios' && url.includes('wolfram') ? host : `https://${host}`;
}

/** The host as people say it. */
export const getFormattedUrl = (host: string | null | undefined): string =>
  (host ?? '').replace(/^www\./i, '');

export function getUrlPathName(url: string | null | undefined, isBare = false): string {
  const { path } = readUrl(url);
  return isBare ? path.replace(/^\/+|\/+$/g, '') : path;
}

const hostIfAbsolute = (url: string | null | undefined) =>
  /^\s*[a-z][\w+.-]*:\/\//i.test(url ?? '') ? getHostUrl(url) : '';

/** Exactly the same host: "www." counts. Addresses without a host are of the same site. */
export const isSameSite = (one: string | null | undefined, other: string | null | undefined): boolean =>
  hostIfAbsolute(one) === hostIfAbsolute(other);

/** "www." doesn't count; what is no address is no site. */
export function checkIsSameHost(one: string | null | undefined, other: string | null | undefined): boolean {
  const host = getFormattedUrl(hostIfAbsolute(one));
  return host !== '' && host === getFormattedUrl(hostIfAbsolute(other));
}

/** Gravatar draws any size; other addresses have the size they have. */
export function getAvatar(url: string | null | undefined, size: number): string {
  if (!url?.includes('gravatar')) return url ?? '';
  const plain = url.replaceAll('&#038;', '&');
  if (/[?&]s=/.test(plain)) return plain.replace(/([?&]s=)[^&#]*/, `$1${size}`);
  return `${plain}${plain.includes('?') ? '&' : '?'}s=${size}`;
}

export const isSvgUrl = (url: string | null | undefined): boolean =>
  /^data:image\/svg\+xml/i.test(url ?? '') || /\.svg$/i.test((url ?? '').split(/[?#]/)[0] ?? '');
