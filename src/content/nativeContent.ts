import { fromPhp } from '@/common/records';
import type { BlockRecord } from '@/records/pages';

function linksOf({ type, data, render }: BlockRecord): string {
  const { url, quick_links = [] } = Array.isArray(data) ? {} : fromPhp(data);
  if (type === 'fxapp/qlinks') return quick_links.map(link => `${link.data?.url ?? ''} `).join('');
  return [url].flat().join(' ') || (render ?? '');
}

/** Addresses and HTML of the blocks in one text, in which the site's links are looked for. */
export const concatNativeContent = (blocks: readonly BlockRecord[] | null = []): string =>
  (blocks ?? []).map(block => `${linksOf(block)} `).join('');
