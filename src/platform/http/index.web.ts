import { blobOfUri, isFileUri } from '../files/blobs.web';
import { observe } from '../testing/observe';
import { sendable } from './headers.web';
import { exchange, type Kind } from './transport';
import type { Http } from './types';

const browser: Kind = {
  headers: headers => sendable(headers) ?? {},
  async file({ uri, type }) {
    const blob = isFileUri(uri) ? await blobOfUri(uri) : await (await fetch(uri)).blob();
    return type && blob.type !== type ? new Blob([blob], { type }) : blob;
  },
};

export { HttpError } from './errors';
export const http: Http = observe('http', { send: request => exchange(request, browser) }, { send: true });
