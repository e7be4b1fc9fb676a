import { getApi } from '@/api/getApi';
import { isEqual } from '@/common/records';
import { buildConfig } from '@/config/build/buildConfig';
import type { LiveOptions } from '@/platform/live/types';
import type { HeaderRecord } from '@/platform/types';
import type { MemberRecord } from '@/records/members';
import { getPlatformSettings } from '@/store/platformSettings';
import type { RootState } from '@/store/state';

import { getCurrentUserIdHash } from '../state/pusherSettings';
import { type AuthParams, createAuthorizer } from './authorizer';

/** What the client of the live events is made with. It holds the member's token: never log it. */
export interface PusherConfig extends LiveOptions {
  key: string;
  auth: { params?: AuthParams };
}

export function getAuthParams(state: RootState): AuthParams | undefined {
  const member: (Partial<MemberRecord> & { user_id?: number }) | null | undefined = state.user.userObject;
  if (!member) return undefined;
  const { link, avatar_urls: avatar, name, display_name: displayName } = member;
  const id = member.id ?? member.user_id;
  return {
    fx_pusher_user_id: id,
    fx_pusher_user_data: JSON.stringify({
      user_id: id,
      display_name: name || displayName,
      user_link: link,
      user_avatar: avatar?.thumb || avatar?.full,
    }),
    alien_hash: getCurrentUserIdHash(state),
  };
}

export function getHeaders({ auth, config }: RootState): HeaderRecord | undefined {
  return auth.token
    ? {
        appid: config.app_id ?? '',
        appversion: config.app_version ?? '',
        accessToken: auth.token,
      }
    : undefined;
}

/** The local site speaks for itself; all others let a service speak that the key and the cluster name. */
function ownServer(siteUrl: string): LiveOptions['server'] {
  if (!buildConfig.live_service_url) return undefined;
  const { hostname, port, protocol } = new URL(buildConfig.live_service_url, siteUrl);
  const tls = protocol === 'https:';
  return { host: hostname, port: Number(port) || (tls ? 443 : 80), tls };
}

/** Talks to the site in use, which need not be the build's: no other one may get the member's token. */
export function getPusherConfig(state: RootState): PusherConfig {
  const { pusher_app_key: key = '', pusher_app_cluster: cluster = '' } = getPlatformSettings(state);
  const siteUrl = state.config.server_url ?? '';
  const params = getAuthParams(state);
  return {
    key,
    cluster,
    server: ownServer(siteUrl),
    auth: { params },
    authorizer: createAuthorizer(getApi(state.config), params),
    userAuthentication: {
      endpoint: `${siteUrl}/wp-json/fenwix/v1/pusher/user-auth`,
      headers: getHeaders(state),
    },
  };
}

/** What the client of now was made with; none: there is no client. */
let latestConfig: PusherConfig | undefined;
export const setLatestConfig = (config: PusherConfig | undefined) => {
  latestConfig = config;
};
export const isClientMade = () => latestConfig !== undefined;

/** A renewed token alone changes nothing: the client asks for its channels with the token of the moment. */
export function hasPusherConfigChanged(state: RootState): boolean {
  const { key, cluster, auth, userAuthentication } = getPusherConfig(state);
  return !(
    latestConfig &&
    latestConfig.key === key &&
    latestConfig.cluster === cluster &&
    latestConfig.userAuthentication.endpoint === userAuthentication.endpoint &&
    isEqual(latestConfig.auth, auth)
  );
}
