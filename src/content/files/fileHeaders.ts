import { mayCarryToken } from '@/api/token';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { HeaderRecord } from '@/platform/types';
import { globalStore } from '@/store/rebuild';

/** What files are asked for with: the member's token, and a test site's session, only where they belong. */
export function fileHeaders(token: string | null | undefined): (address: string) => HeaderRecord {
  const { sandboxEnabled, sandboxSessionHeaders } = getExternalCodeSetup().appInitialisationApi;
  const serverUrl = globalStore?.getState().config.server_url;
  return address =>
    token && mayCarryToken(address, serverUrl)
      ? { accessToken: token, ...(sandboxEnabled && sandboxSessionHeaders) }
      : {};
}
