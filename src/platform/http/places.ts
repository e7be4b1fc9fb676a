interface Place {
  scheme: string;
  host: string; // with a port that isn't the scheme's own
}

/** Nothing for all but plain web addresses: signs that readers of addresses take differently make one foreign. */
export function placeOf(address: string | null | undefined): Place | undefined {
  const [, scheme, host, port] =
    /^(https?):\/\/(\[[\da-f:.]+\]|[^\s/?#\\@:]+)(?::(\d+))?(?=[/?#]|$)/i.exec(address ?? '') ?? [];
  if (!scheme || !host) return undefined;
  const isUsualPort = !port || Number(port) === (scheme.toLowerCase() === 'https' ? 443 : 80);
  return { scheme: scheme.toLowerCase(), host: `${host.toLowerCase()}${isUsualPort ? '' : `:${port}`}` };
}

/** Whether an address is on the same host as another one, and no less safe on the way. */
export function isAtHome(address: string | null | undefined, home: string | null | undefined): boolean {
  const place = placeOf(address);
  const own = placeOf(home);
  return !!place && !!own && place.host === own.host && (place.scheme === 'https' || own.scheme === 'http');
}

/**
 * The same address over https, when it is on the host of a home that has moved there. Browsers lend their page's scheme to
 * an address without one ("//www.gravatar.com/…"): phones know no such addresses, so it gets the home's here.
 */
export function inSchemeOf(home: string | null | undefined, address: string): string {
  if (address.startsWith('//')) return `${placeOf(home)?.scheme ?? 'https'}:${address}`;
  const place = placeOf(address);
  const own = placeOf(home);
  const isLeftBehind = place?.scheme === 'http' && own?.scheme === 'https' && place.host === own.host;
  return isLeftBehind ? address.replace(/^http(:\/\/[^/?#:]+)(?::0*80(?!\d))?/i, 'https$1') : address;
}
