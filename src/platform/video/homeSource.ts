import ReactNativeBlobUtil from 'react-native-blob-util';

import { nextAddress } from '../downloads/rules';
import { isAtHome } from '../http/places';
import type { MediaSource } from './types';

const mostRedirects = 10;

/** Only what lies behind a member's sign-in has headers on a phone that a stranger mustn't get. */
export const isForMembers = ({ headers }: MediaSource): boolean => Boolean(headers?.accessToken);

/**
 * The phones' players take headers along to wherever a redirect leads. So it is followed here first, and another
 * host's video is played without them.
 */
export async function homeSource(source: MediaSource): Promise<MediaSource> {
  let { uri } = source;
  for (let hops = 0; hops < mostRedirects; hops++) {
    const response = await ReactNativeBlobUtil.config({ followRedirect: false }).fetch('HEAD', uri, {
      ...source.headers,
    });
    const { status, headers } = response.info();
    const given = Object.entries(headers as Record<string, string>);
    const next = nextAddress(
      uri,
      status,
      Object.fromEntries(given.map(([name, value]) => [name.toLowerCase(), value])),
    );
    if (!next) break;
    if (!isAtHome(next, source.uri)) return { ...source, uri: next, headers: undefined };
    uri = next;
  }
  return { ...source, uri };
}
