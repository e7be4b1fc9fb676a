import type { Sent } from './answers';
import { features } from './features';
import type { Session } from './sessions';
import type { Answer, Ask, Site } from './types';

/** Who sends a request, as far as the site knows them. */
export type Asker = Pick<Ask, 'me' | 'realMe' | 'session'> & { hasBadToken: boolean };

export function findAsker(site: Site, { headers }: Sent, cookies: Record<string, string>, isPage: boolean) {
  const token = headers.accesstoken ?? '';
  // Routes ignore the cookie of the site's pages, or it would hide a missing header.
  const cookie = isPage ? cookies.site_session : undefined;
  const session: Session | undefined =
    (token && site.sessions.read(token, 'access')) ||
    (cookie ? site.sessions.read(cookie, 'access') : undefined) ||
    undefined;
  const realMe = session && site.db.members.get(session.member);
  const viewed = session && site.sessions.viewed.get(session.session);
  if (realMe) realMe.seenAt = site.now().getTime();
  const asker: Asker = {
    me: (viewed && site.db.members.get(viewed)) || realMe,
    realMe,
    session: realMe ? (session?.session ?? '') : '',
    hasBadToken: token !== '' && !realMe,
  };
  return asker;
}

/** What every answer tells beside its body. */
export function headersFor(site: Site, asker: Asker): Record<string, string> {
  const { isInMaintenance, update } = site;
  const { me, realMe, hasBadToken } = asker;
  return {
    'cache-control': 'no-store',
    ...(me && {
      'fxapp-unread-notifications': '0',
      'fxp-unread-messages': '0',
      ...Object.assign({}, ...features.map(feature => feature.headers?.(me, site))),
    }),
    ...(realMe && { 'fxapp-logged-in': 'yes' }),
    ...(hasBadToken && { 'fxapp-logged-in': 'no' }),
    ...(me && me !== realMe && { 'fxapp-switched-user': String(me.id) }),
    ...(isInMaintenance && { 'x-fenwix-app-maintenance-mode': 'yes' }),
    ...(update && {
      'app-update': update.version,
      'app-update-android': `${site.url}/wp-content/uploads/app-update.json`,
    }),
  };
}

/** Pages opened from one that the app opened stay signed in. The app's sign-out clears it, so scripts may see it. */
export const cookieFor = ({ session }: Asker, { headers }: Sent, answer: Answer): Record<string, string> =>
  session && headers.accesstoken && answer.headers?.['content-type']?.startsWith('text/html')
    ? { 'set-cookie': `site_session=${headers.accesstoken}; Path=/; SameSite=Lax` }
    : {};
