import { PlatformError } from '../errors';
import { files } from '../files';
import { fileStore } from '../files/blobs.web';
import { homeFetch } from '../http/homeFetch.web';
import { observe } from '../testing/observe';
import { startDownload, type Wire } from './run';
import type { Downloads } from './types';

const wire: Wire = ({ url, headers, file, append, onProgress }) => {
  const abort = new AbortController();
  const run = async () => {
    const response = await homeFetch(url, headers, abort.signal);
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
    const given = Object.fromEntries(response.headers);
    delete given['content-length']; // browsers have compared it, and hide whether it is that of a packed file
    return { status: response.status, headers: given };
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
