import type { TokenRecord } from '@/records/auth';

/** The site's answer to a sign-in, as the session's actions carry it. */
export interface SignInAnswer {
  data?: unknown;
}

/**
 * Endpoints answer with the tokens themselves, with a record of them, or with the access token alone. The plugin
 * for providers' accounts also refuses with the status of success.
 */
export function toTokenRecord(body: unknown): TokenRecord {
  const { token, ...rest } = body as { token?: unknown; response?: unknown };
  if (rest.response === 'error') throw body as Error;
  if (token !== null && typeof token === 'object') return token as TokenRecord;
  const record = rest as TokenRecord;
  return typeof token === 'string' ? { ...record, access_token: record.access_token ?? token } : record;
}

interface Payload {
  exp?: number; // seconds since 1970
}

/** Reads what a token says of itself; its signature is the site's business. */
export function decodeToken(token: string | null | undefined): Payload {
  const [, payload] = (token ?? '').split('.');
  if (!payload) throw new Error('No token.');
  return JSON.parse(atob(payload.replaceAll('-', '+').replaceAll('_', '/'))) as Payload;
}

export const isTokenValid = ({ exp }: Payload): boolean => Boolean(exp) && Date.now() < (exp ?? 0) * 1000;
