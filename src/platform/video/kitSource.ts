import { encodedUri, pathOfUri } from '../files/paths';
import type { MediaSource } from './types';

/** The address and headers of a source as the phones' players take them. */
export const kitSource = ({ uri, headers }: MediaSource) => ({
  uri: /^file:/i.test(uri) ? encodedUri(pathOfUri(uri)) : uri,
  headers: headers && { ...headers },
});
