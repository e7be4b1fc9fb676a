import { observe } from '../testing/observe';
import { exchange, type Kind } from './transport';
import type { Http } from './types';

/** Browsers set these by themselves or not at all. */
const forbidden = new Set(['user-agent', 'referer', 'connection', 'keep-alive']);

const browser: Kind = {
  headers: headers =>
    Object.fromEntries(
      Object.entries(headers)
        .filter(([name]) => !forbidden.has(name.toLowerCase()))
        .map(([name, value]) => [name.toLowerCase() === 'cookie' ? 'fxapp-cookie' : name, String(value)]),
    ),
  async file({ uri, type }) {
    const blob = await (await fetch(uri)).blob();
    return type && blob.type !== type ? new Blob([blob], { type }) : blob;
  },
};

export { HttpError } from './errors';
export const http: Http = observe('http', { send: request => exchange(request, browser) }, { send: true });
