/*
 * Turns a start-up error record into indented JSON with its secrets masked. A value without an
 * errorPlace, null included, gives undefined.
 */
import type { StartupErrorRecord } from '@/common/errors';
import { maskSecrets } from '@/platform/mask';

interface FailedRequest {
  request?: object;
  response?: { data?: unknown; status?: number; headers?: object; url?: string };
}

/** For developers: what failed, as readable text without anybody's token. Nothing for errors of another kind. */
export function toErrorDetails(message: unknown): string | undefined {
  const { errorPlace, errorType, error } = (message ?? {}) as Partial<StartupErrorRecord>;
  if (!errorPlace) return undefined;
  const { request, response } = (error ?? {}) as FailedRequest;
  // With a response, only four of its fields are copied. Otherwise an Error is reduced to its
  // message, because its own fields would stringify to "{}".
  const shown = response
    ? {
        request,
        response: {
          data: response.data,
          status: response.status,
          headers: response.headers,
          url: response.url,
        },
      }
    : error instanceof Error
      ? error.message
      : error;
  return JSON.stringify(maskSecrets({ errorPlace, errorType, error: shown }), null, 2);
}
