import { isValidElement, type ReactElement, useState } from 'react';
import { View } from 'react-native';

import { Picture, PlainPicture } from '@/platform/pictures';
import type { PictureProps, PictureSource } from '@/platform/pictures/types';
import type { HeaderRecord } from '@/platform/types';
import { useAppSelector } from '@/store/hooks';

import { CachedSvgUri } from '../icons/CachedSvgUri';
import { imageHeaders } from './imageHeaders';
import { useLocalAsset } from './localAssets';

export interface AppImageProps extends Omit<PictureProps, 'source'> {
  source?: PictureSource | { uri?: unknown } | null;
  svgProps?: { preserveAspectRatio?: string };
  standIn?: PictureSource | ReactElement; // when the picture can't be loaded at all
}

function useImageHeaders(uri: string | undefined, own?: HeaderRecord): HeaderRecord | undefined {
  const token = useAppSelector(state => state.auth.token);
  const serverUrl = useAppSelector(state => state.config.server_url);
  return uri ? imageHeaders(uri, { token, serverUrl, own }) : undefined;
}

/** Every remote picture of the app. */
export function AppImage({ source, svgProps, standIn, ...rest }: AppImageProps) {
  const online = useAppSelector(state => state.network.online);
  const [failed, setFailed] = useState<{ uri?: string; online?: boolean; times: number }>({ times: 0 });
  const given = typeof source === 'object' && source && 'uri' in source ? source.uri : undefined;
  const remote = typeof given === 'string' ? given : undefined;
  const localAsset = useLocalAsset(remote);
  const own = typeof source === 'object' && source && 'headers' in source ? source.headers : undefined;
  const headers = useImageHeaders(remote, own);
  if (!source || (given !== undefined && typeof given !== 'string')) return null;

  const uri = localAsset ?? remote;
  if (uri?.endsWith('svg'))
    return (
      <View style={rest.style}>
        <CachedSvgUri uri={uri} width="100%" height="100%" {...svgProps} />
      </View>
    );
  const prepared =
    uri === undefined
      ? (source as PictureSource)
      : { ...(source as object), uri: uri.endsWith('/') ? uri.slice(0, -1) : uri, ...(uri && { headers }) };
  const isOutdated = online && failed.online === false; // the connection has come back
  const failures = failed.uri === uri && !isOutdated ? failed.times : 0;
  if (standIn && failures > 1)
    return isValidElement(standIn) ? standIn : <Picture {...rest} source={standIn} />;
  const Drawing = failures ? PlainPicture : Picture;
  return (
    <Drawing onError={() => setFailed({ uri, online, times: failures + 1 })} {...rest} source={prepared} />
  );
}
