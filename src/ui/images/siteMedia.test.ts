/*
 * Runs a table of addresses and senders through `siteMedia` and compares the whole result, so a
 * header too many fails a row just as a wrong address does.
 */
import { getReferer } from '@/config/build/predicates';

import { siteMedia } from './siteMedia';

const serverUrl = 'https://club.test';
const Referer = getReferer();
/**
 * Written in lower case on purpose: these must replace `accessToken` and `Referer`, and the last
 * row expects no second spelling beside them.
 */
const own = { accesstoken: 'own', referer: 'https://other.test' };
const ofSite = 'https://club.test/a.jpg';

test.each([
  ['the site itself', ofSite, { token: 'tok' }, ofSite, { Referer, accessToken: 'tok' }],
  [
    'an old address of the site',
    'http://club.test/a.jpg',
    { token: 'tok' },
    ofSite,
    { Referer, accessToken: 'tok' },
  ],
  ['another host', 'http://pictures.test/a.jpg', { token: 'tok' }, 'http://pictures.test/a.jpg', { Referer }],
  ['a guest', ofSite, {}, ofSite, { Referer }],
  ['headers of the caller, which win', ofSite, { token: 'tok', own }, ofSite, own],
])('address and headers for %s', (_, address, sender, uri, headers) =>
  expect(siteMedia(address, { serverUrl, ...sender })).toEqual({ uri, headers }),
);
