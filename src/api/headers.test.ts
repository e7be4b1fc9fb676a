/*
 * Checks what the app builds from plain records before anything is sent or opened: request
 * headers, site and App Store addresses, and request bodies.
 */
import { device } from '@/platform/device';

import { buildUrl, clearEmptyObjects, headersSelector } from './headers';
import { buildAppStoreUrl } from './storeAddresses';

test('every request says who asks and from which app', () => {
  const state = {
    auth: { isLoggedIn: true, token: 'token' },
    config: { app_id: '42', app_type: 'live', app_version: '1.0' },
    settings: { settings: { config: { language: 'nb' } } },
  };
  // The language goes out as the site's code for it: 'nb' in the settings becomes 'no'.
  expect(headersSelector(state, 'phone')).toEqual({
    accessToken: 'token',
    appid: '42',
    apptype: 'live',
    appversion: '1.0',
    appcodeversion: expect.stringMatching(/^\d+\.\d+\.\d+$/) as string,
    appplatform: device.os,
    'User-Agent': 'phone',
    appLang: 'no',
  });
  // A state without any of its parts must not throw; the language is then looked up as ''.
  expect(headersSelector({}, 'phone')).toMatchObject({ accessToken: undefined, appLang: '' });
});

test('a path follows its site after one slash', () => {
  expect(buildUrl('https://a.example', 'wp-json')).toBe('https://a.example/wp-json');
  expect(buildUrl('https://a.example/', 'wp-json')).toBe('https://a.example/wp-json');
});

// Without a locale its segment stays empty, hence the double slash; without an id there is no
// address.
test.each([
  [{ store_app_id: 'id7', store_app_locale: 'de' }, 'itms-apps://apps.apple.com/de/app/apple-store/id7?mt=8'],
  [{ store_app_id: 'id7' }, 'itms-apps://apps.apple.com//app/apple-store/id7?mt=8'],
  [{ store_app_locale: 'de' }, ''],
  [undefined, ''],
])("the App Store's page for %j is %s", (ios, url) => {
  expect(buildAppStoreUrl({ app_rating: { ios } })).toBe(url);
});

test('fields without a value leave a body, at every depth', () => {
  const body = {
    a: undefined,
    b: { c: undefined, d: { e: undefined } },
    f: [],
    g: null,
    h: 0,
    i: '',
    j: { k: 1 },
  };
  // Strict, since toEqual would overlook a leftover a: undefined. Records empty from the inside
  // out: d loses e and goes, then b.
  expect(clearEmptyObjects(body)).toStrictEqual({ f: [], g: null, h: 0, i: '', j: { k: 1 } });
});
