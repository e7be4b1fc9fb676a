import type { HeaderRecord } from '../types';
import { isAtHome } from './places';

/**
 * A browser takes headers along to wherever a redirect leads, and doesn't tell where that is. So only the address
 * that they were meant for gets them: what lies behind a redirect is asked for without, and once more with them when
 * it turns out to be on the same host.
 */
export async function homeFetch(url: string, headers: HeaderRecord, signal?: AbortSignal): Promise<Response> {
  const usual = { credentials: 'omit', signal } as const;
  const response = await fetch(url, { ...usual, headers: { ...headers }, redirect: 'manual' });
  if (response.type !== 'opaqueredirect') return response;
  const { Range } = headers;
  const moved = await fetch(url, { ...usual, headers: Range ? { Range } : {} });
  if (!isAtHome(moved.url, url)) return moved;
  return fetch(moved.url, { ...usual, headers: { ...headers }, redirect: 'error' });
}
