/*
 * Finds the handler for a request or refuses it. The order of checks decides which refusal is
 * told: plugin keys, then whether the route exists, then suspension, then the sign-in. So a guest
 * who asks for an unknown path hears 404 and not 401. Code after a `refuse` relies on its never
 * returning.
 */
import type { Sent } from './answers';
import type { Asker } from './asker';
import { findRoute } from './features';
import { checkKeys } from './keys';
import { isKnown } from './known';
import { findAddress } from './links';
import { html, refuse } from './manners';
import { bare } from './paths';
import type { Ask, Method, Site } from './types';

/** Open to guests while the site is closed to them. */
const openPaths =
  /^\/wp-json\/(fenwix-app\/(core\/v1\/(settings|menu)\/|auth\/|v1\/(batch|signup))|fx-social-login\/|wp\/v2\/pages)/;

function findPage(method: string, path: string) {
  const address = method === 'GET' ? findAddress(path) : undefined;
  const { page } = address?.what ?? {};
  if (!address || !page) return undefined;
  const handler = (ask: Ask) => {
    const shown = page(ask);
    return typeof shown === 'string' ? html(shown) : shown;
  };
  // Shaped like the result of `findRoute`, so the caller need not tell pages from routes.
  return { params: address.params, route: { pattern: path, who: 'anyone' as const, handler } };
}

/** Routes of plugins that the preset "bare" goes without. */
const pluginPaths =
  /^\/wp-json\/(fenwix\/v1\/(groups|forums|topics|reply|media|video|document|messages|poll)|fenwix-app\/learndash)\b/;

/** The route for a request, or the refusal that the site has for it. */
export function findHandler(site: Site, sent: Sent, path: string, asker: Asker) {
  checkKeys(path, sent, asker.me !== undefined);
  const { method } = sent;
  const verb = method.toLowerCase() as Method;
  const isOff = site.preset === 'bare' && pluginPaths.test(path);
  // Routes of features go before pages, and they are registered under lower-case methods, hence
  // `verb`.
  const found = isOff ? undefined : (findRoute(verb, bare(path)) ?? findPage(method, path));
  if (!found) {
    // A plugin route that the preset switches off skips this check and gets 404, as if the plugin
    // were not there.
    if (!isOff && isKnown(verb, path.replace(/^\/+wp-json/, '')))
      refuse(501, 'site_not_built', `The local site has no ${method} ${path} yet.`);
    refuse(404, 'rest_no_route', 'No route was found matching the URL and request method.');
  }
  if (asker.realMe?.isSuspended) refuse(403, 'fxapp_rest_user_suspended', 'Your account has been suspended.');
  // Closing concerts the REST paths alone; pages outside "/wp-json/" stay open to guests.
  const isClosed = site.preset === 'private' && path.startsWith('/wp-json/') && !openPaths.test(path);
  if (!asker.me && (found.route.who === 'member' || isClosed))
    refuse(401, 'rest_not_logged_in', 'You are not currently logged in.');
  return found;
}
