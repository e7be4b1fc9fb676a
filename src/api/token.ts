interface Place {
  scheme: string;
  host: string; // with a port that isn't the scheme's own
}

/** Nothing for all but plain web addresses: signs that readers of addresses take differently make one foreign. */
function placeOf(address: string | null | undefined): Place | undefined {
  const [, scheme, host, port] =
    /^(https?):\/\/(\[[\da-f:.]+\]|[^\s/?#\\@:]+)(?::(\d+))?(?=[/?#]|$)/i.exec(address ?? '') ?? [];
  if (!scheme || !host) return undefined;
  const isUsualPort = !port || Number(port) === (scheme.toLowerCase() === 'https' ? 443 : 80);
  return { scheme: scheme.toLowerCase(), host: `${host.toLowerCase()}${isUsualPort ? '' : `:${port}`}` };
}

/**
 * The one rule for where the member's sign-in token may go, for requests, pictures, videos, downloads and
 * pages alike: to the site itself, and in the clear only when the site itself has no https.
 */
export function mayCarryToken(
  address: string | null | undefined,
  serverUrl: string | null | undefined,
): boolean {
  const place = placeOf(address);
  const site = placeOf(serverUrl);
  return (
    !!place && !!site && place.host === site.host && (place.scheme === 'https' || site.scheme === 'http')
  );
}

/** Old content of an https site still names it with `http://`: such addresses are loaded over https. */
export function toSiteScheme(address: string, serverUrl: string | null | undefined): string {
  const place = placeOf(address);
  const site = placeOf(serverUrl);
  const isLeftBehind = place?.scheme === 'http' && site?.scheme === 'https' && place.host === site.host;
  return isLeftBehind ? address.replace(/^http(:\/\/[^/?#:]+)(?::0*80(?!\d))?/i, 'https$1') : address;
}
