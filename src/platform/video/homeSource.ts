import ReactNativeBlobUtil from 'react-native-blob-util';

import { nextAddress } from '../downloads/rules';
import { isAtHome } from '../http/places';
import type { HeaderRecord } from '../types';

interface Source {
  uri: string;
  headers?: HeaderRecord;
}

const mostRedirects = 10;

/** Only what lies behind a member's sign-in has headers on a phone that a stranger mustn't get. */
export const isForMembers = ({ headers }: Source): boolean => Boolean(headers?.accessToken);

/**
 * The phones' players and web views take headers along to wherever a redirect leads. So it is followed here first, and
 * what another host has is loaded without them.
 */
export async function homeSource<S extends Source>(source: S): Promise<S> {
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
