import { mayCarryToken } from '@/api/token';
import { getReferer } from '@/config/build/predicates';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { HeaderRecord } from '@/platform/types';

/** Header names ignore case: a later one takes the place of an earlier one, however they are written. */
function mergeHeaders(...all: readonly (HeaderRecord | undefined)[]): HeaderRecord {
  const byName = new Map<string, [string, string]>();
  for (const headers of all)
    for (const [name, value] of Object.entries(headers ?? {})) byName.set(name.toLowerCase(), [name, value]);
  return Object.fromEntries(byName.values());
}

interface Sender {
  token?: string | null; // of the signed-in member
  serverUrl: string | null | undefined;
  own?: HeaderRecord; // of the picture
}

/** What the site expects with a request for a picture; the member's token goes to the site alone. */
export const imageHeaders = (uri: string, { token, serverUrl, own }: Sender): HeaderRecord =>
  mergeHeaders(
    { Referer: getReferer() },
    token && mayCarryToken(uri, serverUrl) ? { accessToken: token } : undefined,
    own,
    getExternalCodeSetup().appInitialisationApi.sandboxSessionHeaders,
  );
