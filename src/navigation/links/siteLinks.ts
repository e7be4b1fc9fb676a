/*
 * Finds the site's addresses in texts and asks the site what they lead to. getUrlsFromContent
 * makes a finder that leaves out known links, resolveUrls turns the answer into an action, and
 * fetchDeepLinks runs both for each response of a stream. The result comes either paired with its
 * response or as actions of its own, led by a loading action.
 */
import type { Map } from 'immutable';
import { concat, defer, from, map, mergeMap, type Observable, of } from 'rxjs';

import { getHostUrl } from '@/common/links';
import type { DeepLinkRecord } from '@/records/common';
import type { AnyAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Dependencies } from '@/store/epic';
import { orFailure } from '@/store/orFailure';
import type { RootState } from '@/store/state';

import {
  bulkRecourcesByUrlFail,
  bulkRecourcesByUrlSuccess,
  bulkResourcesByUrlLoading,
} from './siteLinkActions';

type Api = ReturnType<Dependencies['getApi']>;
type Config = RootState['config'];
type LinksByUrl = Map<string, DeepLinkRecord>;
type UrlFinder<Item> = (items: readonly Item[], config: Config, byUrl: LinksByUrl) => string[];

const letters = String.raw`A-Z0-9+&@#/%=~_|$`;
const inside = String.raw`${letters}?!:,.\-`;
const addresses = new RegExp(
  String.raw`(?:(?:https?|ftp|file)://|www\.|ftp\.)(?:\([${inside}]*\)|[${inside}])*(?:\([${inside}]*\)|[${letters}])`,
  'gi',
);
/**
 * Matched anywhere in the address, and with regard to case.
 */
const neverScreens = ['.jpg', '.png', '.gif', '/activity/', '/activity-feed/'];

/** Addresses of the site in the items that haven't been resolved yet, each once. */
export const getUrlsFromContent =
  <Item>(toText: (item: Item) => string): UrlFinder<Item> =>
  (items, config, byUrl) => {
    const host = getHostUrl(config.server_url);
    // With the `g` flag `match` gives whole addresses, or null for a text without one.
    const found = items.flatMap(item => toText(item).match(addresses) ?? []);
    const isWanted = (url: string) =>
      url.includes(host) && !neverScreens.some(part => url.includes(part)) && !byUrl.has(url);
    return [...new Set(found.filter(isWanted))];
  };

/** Asks the site what the addresses lead to; without any the answer is empty and no request goes out. */
export const resolveUrls = (api: Api, urls: readonly string[]): Observable<AnyAction> =>
  defer(() => (urls.length > 0 ? asObservable(api.bulkResources(urls)) : of([]))).pipe(
    map(bulkRecourcesByUrlSuccess),
    orFailure(bulkRecourcesByUrlFail),
  );

/** For lists: resolves the site's links in what a page has brought, in one request. */
export function fetchDeepLinks<Response, Item>(
  responses: Observable<Response>,
  findUrls: UrlFinder<Item>,
  isPaired: false,
  toItems: (response: Response) => readonly Item[],
): (api: Api, config: Config, byUrl: LinksByUrl) => Observable<AnyAction>;
/**
 * The paired form keeps each response beside its action, so that the receiver can handle both in
 * one step. It sends no loading action.
 */
export function fetchDeepLinks<Item>(
  responses: Observable<readonly Item[]>,
  findUrls: UrlFinder<Item>,
): (
  api: Api,
  config: Config,
  byUrl: LinksByUrl,
) => Observable<{ response: readonly Item[]; deepLinkAction: AnyAction }>;
export function fetchDeepLinks<Response, Item>(
  responses: Observable<Response>,
  findUrls: UrlFinder<Item>,
  isPaired = true,
  toItems: (response: Response) => readonly Item[] = response => response as readonly Item[],
) {
  // `byUrl` is the map from the time of this call; links resolved later are asked about again.
  // mergeMap lets requests overlap, so results can arrive in another order than the responses.
  return (api: Api, config: Config, byUrl: LinksByUrl) =>
    responses.pipe(
      mergeMap(response => {
        const result = resolveUrls(api, findUrls(toItems(response), config, byUrl));
        if (isPaired) return result.pipe(map(deepLinkAction => ({ response, deepLinkAction })));
        // The loading action must come first: the result lowers the flag again, even when there
        // were no addresses and the answer is empty.
        return concat(from([bulkResourcesByUrlLoading()]), result);
      }),
    );
}
