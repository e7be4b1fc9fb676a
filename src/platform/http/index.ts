import { withLimit } from './limit';
import { exchange, type Kind } from './transport';
import type { Http } from './types';

const phone: Kind = {
  headers: headers => ({ ...headers }),
  file: file => file,
};

export { HttpError } from './errors';
export const http: Http = {
  send: withLimit((request, onLife) => exchange(request, phone, onLife), { uploadsTell: true }),
};
