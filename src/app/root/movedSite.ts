import { sendHttp } from '@/api/transport';
import { StorageManager } from '@/config/storage';
import { logoutSuccess } from '@/kits/session/sessionActions';
import type { AppStore } from '@/store/configureStore';
import { changeUrl, insecureChangeUrl } from '@/store/site/config';

const storageKey = 'SERVER_URL';
const patience = 10_000; // ms

/** The file may name anything: only a web address counts, and never one that gives up https. */
function acceptedAddress(named: unknown, current: string): string {
  const isAddress = typeof named === 'string' && /^https?:\/\/[^/?#\s]+/i.test(named);
  return isAddress && !(current.startsWith('https:') && !named.startsWith('https:')) ? named : current;
}

async function askAddress(current: string): Promise<string> {
  const { data } = await sendHttp({
    method: 'get',
    url: `${current}/wp-content/uploads/norvel/build_config.json`,
    timeout: patience,
  });
  const record = (typeof data === 'string' ? JSON.parse(data) : data) as { server_url?: unknown } | null;
  return acceptedAddress(record?.server_url, current);
}

/** Follows a site that has moved. The members of the old address are no members of the new one. */
export async function withServerUrl({ getState, dispatch }: AppStore): Promise<void> {
  const { config } = getState();
  // On a site of a network, it is the network's main site that moves.
  const main = config.root_server_url || config.server_url || '';
  const [answer, confirmed] = await Promise.all([
    askAddress(main).catch(() => undefined),
    StorageManager.getItem(storageKey).catch(() => null),
  ]);
  // Without an answer, as offline, the site is where it was.
  const address = answer ?? (confirmed || main);
  if (!confirmed || confirmed === address) {
    if (!config.root_server_url) dispatch(insecureChangeUrl(address));
  } else {
    dispatch(changeUrl(address)); // first: the sign-out asks for a guest's menu and settings
    dispatch(logoutSuccess());
  }
  await StorageManager.setItem(storageKey, address).catch(() => undefined);
}
