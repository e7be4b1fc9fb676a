/**
 * @jest-environment ./site/testing/environment.ts
 */

import type { MenuRecord, SettingsRecord } from '@/records/settings';

import type { Preset } from '../../core/types';
import type { RunningSite } from '../../server';
import { request } from '../../testing/request';

/**
 * One site serves the whole run, so what a test changes is still there for the next one until
 * control.reset() is called.
 */
let site: RunningSite;
beforeAll(async () => {
  site = await startSite();
});

/**
 * T is only asserted: a body of another shape fails later, in an expectation, and not here.
 */
const get = async <T>(route: string, appLang = 'en') =>
  (await request(`${site.url}/wp-json/${route}`, { headers: { appLang } })).body as T;
const settings = () => get<SettingsRecord>('fenwix-app/core/v1/settings/1?_embed=true');
const platform = async () => (await settings())._embedded?.fx_settings?.[0];

// The readers are functions because they may ask only after the reset; a promise made in this
// table would ask too early. An error answer is read as a body like any other, as the
// rest_no_route rows show.
test.each<[Preset, () => Promise<unknown>, unknown]>([
  ['full', async () => (await platform())?.platform?.fx_reaction_emotions, { length: 6 }],
  ['like', async () => (await platform())?.platform?.fx_reaction_mode, 'likes'],
  ['bare', () => get('fenwix/v1/groups'), { code: 'rest_no_route' }],
  ['private', () => get('fenwix/v1/activity'), { code: 'rest_not_logged_in' }],
  ['private', async () => (await settings()).access_controls?.app, { can_access: false }],
  ['locked', async () => (await settings()).iap, { lock_app: true, has_access: false }],
  ['network', () => get('fenwix-app/v1/network/sites'), { length: 3 }],
  ['noPlatform', platform, { code: 'rest_no_route' }],
])('preset "%s"', async (preset, read, expected) => {
  await site.control.reset({ preset });
  const found = await read();
  // Objects need to match only in part: { length: 6 } looks at nothing but the length, and {
  // can_access: false } leaves restrict_action open. Strings must be identical.
  if (typeof expected === 'object') expect(found).toMatchObject(expected as object);
  else expect(found).toBe(expected);
});

test('the menu speaks the language of the app and marks what is denied', async () => {
  await site.control.reset();
  const { tabbar } = await get<MenuRecord>('fenwix-app/core/v1/menu/1', 'ar');
  expect(tabbar.map(({ label }) => label)).toContain('المجموعات');
  // An entry without fx_access is not counted as denied; only an explicit false is.
  const denied = async (login: string) => {
    const { more } = (await site.control.as(login).get('fenwix-app/core/v1/menu/1')) as MenuRecord;
    return more.filter(({ fx_access }) => fx_access?.can_access === false).map(({ label }) => label);
  };
  // Two members are asked, so a mark given to everybody or to nobody would fail.
  expect(await denied('rosa')).toEqual(['Members’ Corner']);
  expect(await denied('maya')).toEqual([]);
});

test('settings and menu stay the same text until something changes', async () => {
  // Comparing the JSON text makes the order of keys and entries count as well, which toEqual would
  // not do for keys.
  const read = async () => JSON.stringify([await settings(), await get('fenwix-app/core/v1/menu/1')]);
  const before = await read();
  expect(await read()).toBe(before);
  await site.control.settings({ settings: { bookmark: { posts: false } } });
  expect((await settings()).bookmark).toEqual({ posts: false });
  expect(await read()).not.toBe(before);
});
