import { useState } from 'react';

import { mayCarryToken, toSiteScheme } from '@/api/token';
import { checkIsSameHost } from '@/common/links';
import { getReferer } from '@/config/build/predicates';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { HeaderRecord } from '@/platform/types';
import { useAppSelector } from '@/store/hooks';
import { globalStore } from '@/store/rebuild';

/** WordPress writes the addresses of avatars as they stand in HTML: of "?s=96&#038;d=mm" servers would see half. */
const loadable = (address: string, serverUrl: string | null | undefined) =>
  toSiteScheme(address.replaceAll('&#038;', '&'), serverUrl);

/** For what is drawn without the member's token: icons, drawings, pictures behind other views. */
export const siteAddress = (address: string): string =>
  loadable(address, globalStore?.getState().config.server_url);

/**
 * Whether the kit for drawings may have one of this address. On phones it ends the app over a path that it can't read, and
 * over a group that shows itself: members could do that to each other. Drawings from elsewhere are pictures like all
 * others, whose kit fails quietly.
 */
export const isDrawnHere = (address: string): boolean =>
  address.startsWith('file:') ||
  checkIsSameHost(siteAddress(address), globalStore?.getState().config.server_url);

/** Header names ignore case: a later one takes the place of an earlier one, however they are written. */
function mergeHeaders(...all: readonly (HeaderRecord | undefined)[]): HeaderRecord {
  const byName = new Map<string, [string, string]>();
  for (const headers of all)
    for (const [name, value] of Object.entries(headers ?? {})) byName.set(name.toLowerCase(), [name, value]);
  return Object.fromEntries(byName.values());
}

export interface Sender {
  token?: string | null; // of the signed-in member
  serverUrl: string | null | undefined;
  own?: HeaderRecord; // of the picture
}

export interface SiteMedia {
  uri: string;
  headers: HeaderRecord;
}

/**
 * Where a picture or film is loaded from, and what the site expects with the request. Whoever draws, plays or
 * measures one asks here, so that all mean the same file; the member's token goes to the site alone.
 */
export function siteMedia(address: string, { token, serverUrl, own }: Sender): SiteMedia {
  const uri = loadable(address, serverUrl);
  const headers = mergeHeaders(
    { Referer: getReferer() },
    token && mayCarryToken(uri, serverUrl) ? { accessToken: token } : undefined,
    own,
    getExternalCodeSetup().appInitialisationApi.sandboxSessionHeaders,
  );
  return { uri, headers };
}

/**
 * The token that a picture was first asked for with. The session is renewed at each start, which is no reason to load
 * again what the same member sees already; only what was refused is worth a try with the new one.
 */
function usePictureToken(address: string | undefined, isRefused: boolean): string | null {
  const newest = useAppSelector(state => state.auth.token);
  const member = useAppSelector(state => state.auth.user?.user_id);
  const [first, setFirst] = useState({ address, member, token: newest });
  if (first.address === address && first.member === member && !isRefused) return first.token;
  if (first.address !== address || first.member !== member || first.token !== newest)
    setFirst({ address, member, token: newest });
  return newest;
}

/** The same for a picture, with the eyes of the member. */
export function useSitePicture(
  address: string | undefined,
  own?: HeaderRecord,
  isRefused = false,
): SiteMedia | undefined {
  const token = usePictureToken(address, isRefused);
  const serverUrl = useAppSelector(state => state.config.server_url);
  return address ? siteMedia(address.replace(/\/$/, ''), { token, serverUrl, own }) : undefined;
}
