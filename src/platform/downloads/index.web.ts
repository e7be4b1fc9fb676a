import { PlatformError } from '../errors';
import { files } from '../files';
import { fileStore } from '../files/blobs.web';
import { observe } from '../testing/observe';
import type { HeaderRecord } from '../types';
import { startDownload, type Wire } from './run';
import type { Downloads } from './types';

/**
 * A browser doesn't tell where a redirect leads. It is followed without any header, so that the sign-in token
 * stays with the address that it was meant for.
 */
async function request(url: string, headers: HeaderRecord, signal: AbortSignal): Promise<Response> {
  const usual = { credentials: 'omit', signal } as const;
  const response = await fetch(url, { ...usual, headers, redirect: 'manual' });
  if (response.type !== 'opaqueredirect') return response;
  const { Range } = headers;
  return fetch(url, { ...usual, headers: Range ? { Range } : {} });
}

const wire: Wire = ({ url, headers, file, append, onProgress }) => {
  const abort = new AbortController();
  const run = async () => {
    const response = await request(url, headers, abort.signal);
    const held = append ? await fileStore.get(file) : undefined;
    const type = response.headers.get('content-type') ?? '';
    const parts: BlobPart[] = held ? [held] : [];
    const total = Number(response.headers.get('content-length')) || undefined;
    let received = 0;
    try {
      const reader = response.body?.getReader();
      for (let next = await reader?.read(); next && !next.done; next = await reader?.read()) {
        parts.push(next.value);
        received += next.value.length;
        onProgress(received, total);
      }
    } finally {
      // Also what came before a break: the next try may go on from there.
      await fileStore.set(file, new Blob(parts, { type: held?.type ?? type }));
    }
    return { status: response.status, headers: Object.fromEntries(response.headers) };
  };
  return {
    done: run().catch((error: unknown) => {
      if (error instanceof PlatformError) throw error;
      throw new PlatformError('network', error instanceof Error ? error.message : undefined, error);
    }),
    cancel: () => abort.abort(),
  };
};

export const downloads: Downloads = observe(
  'downloads',
  { start: download => startDownload(download, files, wire) },
  {},
);
