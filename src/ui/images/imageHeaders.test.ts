/*
 * Checks which headers go with a request for a picture, by the address and by who asks. The token
 * may go only to the site's own host over https.
 */
import { getReferer } from '@/config/build/predicates';

import { imageHeaders } from './imageHeaders';

const serverUrl = 'https://club.test';
const Referer = getReferer();
/**
 * Written in lower case on purpose: they still have to replace Referer and accessToken, not stand
 * beside them.
 */
const own = { accesstoken: 'own', referer: 'https://other.test' };

test.each([
  ['the site itself', 'https://club.test/a.jpg', { token: 'tok' }, { Referer, accessToken: 'tok' }],
  ['the site in the clear', 'http://club.test/a.jpg', { token: 'tok' }, { Referer }],
  ['another host', 'https://pictures.test/a.jpg', { token: 'tok' }, { Referer }],
  ['a guest', 'https://club.test/a.jpg', {}, { Referer }],
  ['headers of the caller, which win', 'https://club.test/a.jpg', { token: 'tok', own }, own],
])('headers for %s', (_, uri, sender, headers) =>
  expect(imageHeaders(uri, { serverUrl, ...sender })).toEqual(headers),
);
