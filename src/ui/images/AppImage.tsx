import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { mayCarryToken } from '@/api/token';
import { getReferer } from '@/config/build/predicates';
import { getExternalCodeSetup } from '@/hooks/registry';
import { Picture } from '@/platform/pictures';
import type { PictureProps, PictureSource } from '@/platform/pictures/types';
import type { HeaderRecord } from '@/platform/types';
import { useAppSelector } from '@/store/hooks';

import { CachedSvgUri } from '../icons/CachedSvgUri';
import { useLocalAsset } from './localAssets';

export interface AppImageProps extends Omit<PictureProps, 'source'> {
  source?: PictureSource | { uri?: unknown } | null;
  svgProps?: { preserveAspectRatio?: string };
}

/** Header names ignore case: a later one takes the place of an earlier one, however they are written. */
function mergeHeaders(...all: readonly (HeaderRecord | undefined)[]): HeaderRecord {
  const byName = new Map<string, [string, string]>();
  for (const headers of all)
    for (const [name, value] of Object.entries(headers ?? {})) byName.set(name.toLowerCase(), [name, value]);
  return Object.fromEntries(byName.values());
}

/** The headers that the site expects with its pictures; the member's token goes to the site alone. */
export function useImageHeaders(uri: string | undefined, own?: HeaderRecord): HeaderRecord | undefined {
  const token = useAppSelector(state => state.auth.token);
  const serverUrl = useAppSelector(state => state.config.server_url);
  if (!uri) return undefined;
  return mergeHeaders(
    { Referer: getReferer() },
    token && mayCarryToken(uri, serverUrl) ? { accessToken: token } : undefined,
    own,
    getExternalCodeSetup().appInitialisationApi.sandboxSessionHeaders,
  );
}

/** Every remote picture of the app. */
export function AppImage({ source, svgProps, ...rest }: AppImageProps) {
  const [hasFailed, setFailed] = useState(false);
  const given = typeof source === 'object' && source && 'uri' in source ? source.uri : undefined;
  const remote = typeof given === 'string' ? given : undefined;
  const localAsset = useLocalAsset(remote);
  const own = typeof source === 'object' && source && 'headers' in source ? source.headers : undefined;
  const headers = useImageHeaders(remote, own);
  if (!source || (given !== undefined && typeof given !== 'string')) return null;

  const uri = localAsset ?? remote;
  if (uri?.endsWith('svg'))
    return (
      <View style={rest.style as object}>
        <CachedSvgUri uri={uri} width="100%" height="100%" {...svgProps} />
      </View>
    );
  const prepared =
    uri === undefined
      ? (source as PictureSource)
      : { ...(source as object), uri: uri.endsWith('/') ? uri.slice(0, -1) : uri, ...(uri && { headers }) };
  // A second try without the picture's own place in the cache helps with damaged files.
  return <Picture key={String(hasFailed)} onError={() => setFailed(true)} {...rest} source={prepared} />;
}

export const fillsParent = StyleSheet.absoluteFill;
