import { installationKey } from '@/config/storage';
import { files } from '@/platform/files';
import { pathOfUri } from '@/platform/files/paths';
import { http } from '@/platform/http';
import { storage } from '@/platform/storage';

import { siteAddress } from '../images/siteMedia';

const cacheKey = 'svg-cache';

interface CacheDocument {
  svgs: Record<string, string>; // as downloaded, by address
}

/** Its own store: signing out and resetting the app leave drawings where they are. */
const store = storage.open('svg-cache', installationKey());

const isSvg = (text: unknown): text is string => typeof text === 'string' && text.includes('<svg');

/** Drawings of icons, downloaded once in the life of an installation. */
export class SVGCacheService {
  private static document: CacheDocument | undefined;

  static loadData(): CacheDocument {
    if (!SVGCacheService.document) {
      let stored: Partial<CacheDocument> | null = null;
      try {
        stored = JSON.parse(store.get(cacheKey) ?? '{}') as Partial<CacheDocument>;
      } catch {
        // A damaged document counts as an empty one.
      }
      SVGCacheService.document = { svgs: { ...stored?.svgs } };
    }
    return SVGCacheService.document;
  }

  static getSvg(uri: string): Promise<string | undefined> {
    const text = SVGCacheService.loadData().svgs[uri];
    return Promise.resolve(isSvg(text) ? text : undefined);
  }

  static async setSvg(uri: string, text: string): Promise<void> {
    const document = SVGCacheService.loadData();
    document.svgs[uri] = text;
    store.set(cacheKey, JSON.stringify(document));
  }
}

const running = new Map<string, Promise<string>>();

async function download(uri: string): Promise<string> {
  if (uri.startsWith('file:')) return files.readText(pathOfUri(uri)); // of a downloaded course
  const { data } = await http.send({ method: 'get', url: siteAddress(uri) });
  // A sign-in page or an error text must not blank the icon for good.
  if (!isSvg(data)) throw new Error('The address holds no SVG drawing.');
  SVGCacheService.setSvg(uri, data).catch(() => undefined);
  return data;
}

/** The drawing at the address, from the cache or the web; several icons share one download. */
export async function fetchCached(uri: string): Promise<string> {
  const cached = await SVGCacheService.getSvg(uri);
  if (cached) return cached;
  const request = running.get(uri) ?? download(uri).finally(() => running.delete(uri));
  running.set(uri, request);
  return request;
}

/** Every filled part in one colour. */
export const updateColorInXml = <T>(text: T, color: string | null | undefined): T =>
  typeof text === 'string' && text && color ? (text.replace(/fill="[^"]*"/g, `fill="${color}"`) as T) : text;
