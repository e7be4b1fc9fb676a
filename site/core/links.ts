import type { DeepLinkRecord, ErrorRecord } from '@/records/common';

import { Refusal } from './manners';
import { type Match, bare } from './paths';
import type { Ask, Links } from './types';

type Address = { match: Match; what: Parameters<Links>[1] };

/** The addresses of the site's pages, filled from the features. */
export const addresses: Address[] = [];

export function findAddress(path: string) {
  for (const { match, what } of addresses) {
    const params = match(bare(path));
    if (params) return { params, what };
  }
  return undefined;
}

/** A target that is gone or hidden stands in the answer as the error that its own route would give. */
export function orError<T extends object>(make: () => T): T {
  try {
    return make();
  } catch (error) {
    if (error instanceof Refusal) return error.record satisfies ErrorRecord as unknown as T;
    throw error;
  }
}

/** Nothing for other sites and for addresses that no feature knows. */
export function resolveLink(ask: Ask, address: string): DeepLinkRecord | undefined {
  const url = URL.canParse(address) ? new URL(address) : undefined;
  const home = new URL(ask.site.url);
  if (!url || (url.host !== home.host && url.host !== ask.header('host'))) return undefined;
  const found = findAddress(url.pathname);
  const query = Object.fromEntries(url.searchParams);
  const link = found?.what.resolve?.({ ...ask, params: found.params, query, embed: true });
  return link && { ...link, url: address };
}
