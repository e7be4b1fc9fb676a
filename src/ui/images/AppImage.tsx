import { isValidElement, type ReactElement, useState } from 'react';
import { View } from 'react-native';

import { Picture, PlainPicture } from '@/platform/pictures';
import type { PictureProps, PictureSource } from '@/platform/pictures/types';
import type { Size } from '@/platform/types';
import { useAppSelector } from '@/store/hooks';

import { CachedSvgUri } from '../icons/CachedSvgUri';
import { useLocalAsset } from './localAssets';
import { isDrawnHere, useSitePicture } from './siteMedia';

export interface AppImageProps extends Omit<PictureProps, 'source'> {
  /**
   * Records of the site may hold anything as uri; a source with a uri that is no string draws
   * nothing.
   */
  source?: PictureSource | { uri?: unknown } | null;
  svgProps?: { preserveAspectRatio?: string };
  standIn?: PictureSource | ReactElement; // when the picture can't be loaded at all
  waitingColor?: string; // of the ground until the picture has come
}

interface Failure {
  uri?: string;
  online?: boolean;
  token?: unknown; // that was refused
  times: number;
}

/** Every remote picture of the app. */
export function AppImage({ source, svgProps, standIn, waitingColor, ...props }: AppImageProps) {
  const online = useAppSelector(state => state.network.online);
  const [failed, setFailed] = useState<Failure>({ times: 0 });
  // The address that loaded last. Comparing it with the current one brings the waiting ground back
  // by itself when the address changes.
  const [come, setCome] = useState<string>();
  const given = typeof source === 'object' && source && 'uri' in source ? source.uri : undefined;
  const remote = typeof given === 'string' ? given : undefined;
  const localAsset = useLocalAsset(remote);
  const own = typeof source === 'object' && source && 'headers' in source ? source.headers : undefined;
  const onSite = useSitePicture(remote, own, failed.times > 0 || Boolean(props.onError));
  const token = onSite?.headers.accessToken;
  // Stays below the hooks, which have to run in the same order on every render.
  if (!source || (given !== undefined && typeof given !== 'string')) return null;

  const uri = localAsset ?? onSite?.uri ?? remote;
  // A source without an address, such as a bundled picture, is passed on untouched.
  const prepared =
    uri === undefined
      ? (source as PictureSource)
      : { ...(source as object), uri, ...(onSite && { headers: onSite.headers }) };
  const rest = waitingColor
    ? {
        ...props,
        style: [props.style, uri !== come && { backgroundColor: waitingColor }],
        onLoad: (size: Size) => {
          setCome(uri);
          props.onLoad?.(size);
        },
      }
    : props;
  // The connection has come back, or the member's session has been renewed.
  const isOutdated = (online && failed.online === false) || failed.token !== token;
  // An error at a new address, or after the cause has gone, starts from 0 again, so that the next
  // one is stored as 1.
  const failures = failed.uri === uri && !isOutdated ? failed.times : 0;
  if (standIn && failures > 1)
    return isValidElement(standIn) ? standIn : <Picture {...rest} source={standIn} />;
  if (uri?.endsWith('svg') && isDrawnHere(remote ?? uri))
    return (
      <View style={rest.style}>
        <CachedSvgUri
          key={failures} // tries once more, and again when the connection is back
          uri={uri}
          width="100%"
          height="100%"
          onLoad={rest.onLoad}
          onError={rest.onError ?? (() => setFailed({ uri, online, token, times: 2 }))}
          {...svgProps}
        />
      </View>
    );
  const Drawing = failures ? PlainPicture : Picture;
  return (
    <Drawing
      onError={() => setFailed({ uri, online, token, times: failures + 1 })}
      {...rest}
      source={prepared}
    />
  );
}
