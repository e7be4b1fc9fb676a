import { inSchemeOf, isAtHome } from '@/platform/http/places';

/**
 * The one rule for where the member's sign-in token may go, for requests, pictures, videos, downloads and
 * pages alike: to the site itself, and in the clear only when the site itself has no https.
 */
export const mayCarryToken = (
  address: string | null | undefined,
  serverUrl: string | null | undefined,
): boolean => isAtHome(address, serverUrl);

/**
 * Old content of an https site still names it with `http://`: such addresses are loaded over https. Those without a scheme get
 * the site's.
 */
export const toSiteScheme = (address: string, serverUrl: string | null | undefined): string =>
  inSchemeOf(serverUrl, address);
