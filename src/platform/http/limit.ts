import { HttpError } from './errors';
import { isForm } from './transport';
import type { Http, HttpRequest, HttpResponse } from './types';

/** ms without a sign of life. Phones lose connections without hearing of it, and would wait for ever. */
const patience = 60_000;
const patienceWithFiles = 600_000; // a file on its way out tells nothing unless somebody watches it

const holdsFile = ({ body }: HttpRequest) => isForm(body) && body.form.some(field => 'file' in field);

/**
 * Ends requests that get no answer; with each sign of life the wait begins anew. Where uploads tell of their progress,
 * silence is a sign, too.
 */
export const withLimit =
  (
    send: (request: HttpRequest, onLife: () => void) => Promise<HttpResponse>,
    { uploadsTell }: { uploadsTell: boolean },
  ): Http['send'] =>
  async ({ timeout, signal, onUpload, ...request }) => {
    let limit = timeout ?? (holdsFile(request) && !(onUpload && uploadsTell) ? patienceWithFiles : patience);
    const stop = new AbortController();
    const cancel = () => stop.abort();
    let hasWaited = false;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const wait = () => {
      clearTimeout(timer);
      timer = setTimeout(() => {
        hasWaited = true;
        cancel();
      }, limit);
    };
    if (signal?.aborted) cancel();
    signal?.addEventListener('abort', cancel);
    wait();
    try {
      const watched = onUpload && {
        onUpload(progress: Parameters<typeof onUpload>[0]) {
          // On a weak line the end of a film lies in the phone's own buffer for more than a minute.
          if (progress.loaded === progress.total) limit = timeout ?? patienceWithFiles;
          wait();
          onUpload(progress);
        },
      };
      return await send({ ...request, ...watched, signal: stop.signal }, wait);
    } catch (error) {
      throw hasWaited ? new HttpError('timeout', `No answer within ${limit} ms`, request) : error;
    } finally {
      clearTimeout(timer);
      signal?.removeEventListener('abort', cancel);
    }
  };
