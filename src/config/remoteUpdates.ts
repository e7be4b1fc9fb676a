import { http } from '@/platform/http';

import { buildConfig } from './build/buildConfig';
import { staticConfig } from './build/staticConfig';
import type { ConfigRecord } from './build/types';
import { appCodeVersion } from './codeVersion';
import { isSignedBy } from './signature';
import { StorageManager } from './storage';

interface SignedUpdate {
  data: string; // JSON text of a PushedData
  sign: string;
}
interface StoredUpdate {
  data: string;
  version: string; // as announced: data version "/" code version
}
interface PushedData {
  config: Partial<ConfigRecord> & Pick<ConfigRecord, 'styles'>;
}

const wrongSignature = 'Push live validation failed';
const storageKey = '@@NORVEL_PUSH_LIVE';
const tries = 4;
const pause = 3000; // ms between two tries

const dataVersion = (version: string) => parseInt(version.split('/')[0] ?? '', 10);

/** Made for this code: the build number doesn't matter. */
function isSupported(version: string): boolean {
  const codeOf = (text: string | undefined) => text?.split('.').slice(0, 2).join('.');
  return codeOf(version.split('/')[1]) === codeOf(appCodeVersion.version);
}

async function readStored(): Promise<StoredUpdate | null> {
  const text = await StorageManager.getItem(storageKey);
  return text ? (JSON.parse(text) as StoredUpdate) : null;
}

async function download(url: string, left = tries - 1): Promise<SignedUpdate> {
  try {
    const { data } = await http
      .send({ method: 'get', url, headers: { Authorization: '' } })
      // Whatever status it comes with: a readable record ends the tries.
      .catch((error: { response?: { data: unknown } }) => error.response ?? Promise.reject(error as Error));
    if (data === null || typeof data !== 'object') throw new Error('The update is no JSON record.');
    return data as SignedUpdate;
  } catch (error) {
    if (left === 0) throw error;
    await new Promise(resolve => setTimeout(resolve, pause));
    return download(url, left - 1);
  }
}

async function fetchNews(version: string, address: string): Promise<string | undefined> {
  if (!isSupported(version)) return 'unsupported version';
  const isNews = async () => {
    const stored = await readStored().catch(() => null);
    return !stored?.version || dataVersion(version) > dataVersion(stored.version);
  };
  if (!(await isNews())) return 'old version';
  if (!buildConfig.public_key) throw new Error(wrongSignature); // a build without a key can't take any
  const { data, sign } = await download(address);
  if (!isSignedBy(data, sign, buildConfig.public_key)) throw new Error(wrongSignature);
  // A newer one may have arrived during the download.
  if (!(await isNews())) return 'old version';
  await StorageManager.setItem(storageKey, JSON.stringify({ data, version }));
  return undefined;
}

/** By announcement: on its way, or with a wrong signature, which another download would not mend. */
const known = new Map<string, Promise<string | undefined>>();

/**
 * Fetches, checks and keeps a configuration that the site has announced. The site does so with each of its answers:
 * one announcement is one download.
 */
export function onNewPushLive(version: string, address: string): Promise<string | undefined> {
  const announcement = `${version} ${address}`;
  const before = known.get(announcement);
  if (before) return before;
  const started = fetchNews(version, address);
  known.set(announcement, started);
  const forget = () => known.delete(announcement);
  started.then(forget, (error: Error) => error.message === wrongSignature || forget());
  return started;
}

/** The kept configuration over the built-in one. For customers' code. */
export async function getLastPushLive() {
  const stored = await readStored();
  if (!stored) return null;
  const pushed = JSON.parse(stored.data) as PushedData;
  const { colors, font } = pushed.config.styles;
  const styles = {
    colors: { ...staticConfig.styles.colors, ...colors },
    font: { ...staticConfig.styles.font, ...font },
  };
  return {
    version: stored.version,
    data: { ...pushed, config: { ...staticConfig, ...pushed.config, styles } },
  };
}
