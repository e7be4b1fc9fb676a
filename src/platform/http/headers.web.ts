import type { HeaderRecord } from '../types';

/** A page can't set these; the browser sends its own, or none. */
const forbidden = new Set(['user-agent', 'referer', 'connection', 'keep-alive']);

/** The headers that a page may send, or undefined. Cookies travel under a name of their own. */
export function sendable(headers: HeaderRecord = {}): Record<string, string> | undefined {
  const entries = Object.entries(headers)
    .filter(([name]) => !forbidden.has(name.toLowerCase()))
    .map(([name, value]) => [name.toLowerCase() === 'cookie' ? 'fxapp-cookie' : name, String(value)]);
  return entries.length > 0 ? (Object.fromEntries(entries) as Record<string, string>) : undefined;
}
