import fs from 'node:fs';
import { fileURLToPath } from 'node:url';

import { Disk } from '../disk';
import { expect, test } from './fixture';

test('a member signs in, locks the app, meets a crash, changes to Arabic, and signs out', async ({
  start,
  site,
  system,
}) => {
  const { phone, member } = await start();
  await member.until('the sign-in form', () => member.find('login_button'));
  // Android's build has no sign-ins through other accounts.
  expect(Boolean(member.find(/^(Continue with )?Google$/))).toBe(system === 'ios');
  await member.signIn('maya');
  phone.device.go('back');
  await member.pause(300);
  phone.device.go('front');
  await member.settled();
  await member.press('More');
  await member.press('Settings');
  await member.read('Rate the app');

  await test.step('with the app lock on, the list of running apps shows nothing of it', async () => {
    await member.press(/^Unlock with/);
    phone.device.go('running apps');
    const isCovered = () => member.see().some(({ view }) => /ExpoBlur/.test(view.name));
    await member.until('a cover', () => phone.device.isHiddenInRunningApps || isCovered());
    phone.device.go('front');
    await member.settled();
  });

  await test.step('support reads where the app fell over, and nothing that opens an account', async () => {
    // Nobody catches this one. Its words and the log before it name secrets, as errors of requests may.
    phone.engine.run(
      `console.warn({ password: 'maya-pw' }, 'https://site.test/?api_key=k3y');
       setTimeout(() => { throw new Error('No answer from https://site.test/?access_token=t0ken') });`,
      'fault.js',
    );
    const sent = await member.until('a report', () =>
      phone.notes.map(({ details }) => String(details[1])).find(text => text.includes('No answer from')),
    );
    const [event] = (JSON.parse(sent) as { events: object[] }).events;
    expect(event).toMatchObject({ unhandled: true, severity: 'error', app: { version: expect.any(String) } });
    expect(sent).toContain('"file":"fault.js"');
    expect(sent).not.toMatch(/maya-pw|k3y|t0ken/);
    phone.faults.length = 0;
    await member.press('Close');
  });

  const again = await start();
  await again.member.read('Regatta weekend');
  await again.member.press('More');
  await again.member.press('Settings');
  await again.member.press('Language');
  await again.member.press('العربية');
  await again.member.press('Change');
  await again.member.until('the restart', () => again.phone.notes.some(({ call }) => call === 'restart'));

  const arabic = await start();
  expect(arabic.phone.views.size.isRtl, 'the layout follows the chosen language').toBe(true);
  await arabic.member.press('المزيد');
  await arabic.member.press('الإعدادات');
  await arabic.member.press('تسجيل الخروج');
  await arabic.member.until('the sign-in form', () => arabic.member.find('login_button'));
  const [last] = (await site.control.log()).filter(({ member: name }) => name === 'maya').slice(-1);
  expect(last?.url).toContain('logout');
});

test('a guest signs in over the screen they are on, and goes back step by step', async ({
  start,
  system,
}) => {
  const { phone, member } = await start();
  const goBack = (button: string) => (system === 'ios' ? member.press(button) : phone.device.pressBack());
  const isOpen = () => member.see().some(({ view }) => view.props.role === 'dialog');
  await member.press('Look around first');
  await member.press('More');
  await member.press('Sign in');
  await member.until('the sheet', isOpen);
  await member.pause(500); // it slides in
  await member.press(/Create an account/);
  await member.until('the form of the sign-up', () => member.find('Enter Confirm Email'));
  await goBack('Back');
  await member.until('the sign-in', () => !member.find('Enter Confirm Email'));
  expect(isOpen()).toBe(true);
  await goBack('Close');
  await member.until('the screen below', () => !isOpen());
});

test('a conversation that was opened without a connection shows what came meanwhile, once it is back', async ({
  start,
  site,
}) => {
  const before = await start();
  await before.member.signIn('maya');
  await before.member.press('Messages');
  await before.member.read('coming to the shed');

  const { phone, member } = await start({ isOnline: false });
  await member.press('Messages');
  await member.press(/coming to the shed/);
  await member.read('Try again');
  await site.control.as('ben').post('fenwix/v1/messages', { id: 1_000_001, message: 'The kettle is on' });
  phone.network.setOnline(true);
  await member.read('The kettle is on');
  await member.gone('Try again');
});

test('after a start without a connection filters have words, and what the start lacks comes with the connection', async ({
  start,
  site,
}) => {
  const before = await start();
  await before.member.signIn('maya');
  await before.member.until('a registration', () =>
    before.phone.notes.some(({ call }) => call === 'Intercom gets the token'),
  );
  await before.member.settled();

  const { phone, member } = await start({ isOnline: false });
  await member.press('More');
  await member.press('Members');
  await member.press('All members');
  await member.read('My connections');
  await member.pause(6000); // all that a start asks has failed by now
  const after = (await site.control.log()).at(-1)?.n;
  phone.network.setOnline(true);
  const channels = async () => (await site.control.sockets()).flatMap(socket => socket.channels).join();
  await expect.poll(channels, { timeout: 15_000 }).toContain('private-fx-user');
  const asked = async () => (await site.control.log({ after })).map(({ url }) => url).join();
  await expect.poll(asked).toContain('/app-device'); // where push messages reach the phone
  await expect.poll(asked).toContain('/members/details');
});

test('a reply whose answer the connection took along stands there once', async ({ start, site }) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  await member.press('Messages');
  await member.press(/coming to the shed/);
  const match = { method: 'POST', path: 'fenwix/v1/messages' };
  await site.control.fault({ match, times: 1, answer: { cut: 'before' }, done: true });
  // The site's live word of it gets lost as well.
  await site.control.fault({ match: { path: 'fenwix/v1/pusher/auth' }, answer: { status: 503 } });
  await site.control.drop();
  await member.write('Aye aye');
  await member.press('Send');
  await member.read('Not delivered');
  phone.network.setOnline(false);
  await site.control.clear({});
  phone.network.setOnline(true);
  await member.gone('Not delivered');
  expect(member.texts().filter(text => text === 'Aye aye')).toHaveLength(1);
  await member.press('Back');
  await member.read('Aye aye');
  await member.gone('Not delivered');
});

test('of what the phone has kept, a damaged record costs itself alone', async ({ start }) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  await phone.close();
  const title = '"post_title":"Regatta weekend: who does what"';
  for (const store of phone.disk.stores.values())
    for (const [key, text] of store)
      if (key.startsWith('v5/activitiesCache/'))
        store.set(key, String(text).replace(title, '"post_title":{}'));
  const { phone: later, member: reader } = await start({ isOnline: false });
  await reader.read('Anyone else smelling fresh varnish');
  expect(later.faults.splice(0)).not.toEqual([]); // from the one drawing before it was found
});

test('other accounts are asked for, whoever is signed in with their provider on the phone', async ({
  start,
  site,
  system,
}) => {
  test.skip(system === 'android', 'its build has no sign-ins through other accounts');
  const answer = await fetch(`${site.url}/wp-json/fenwix-app/core/v1/settings/1?_embed=true`);
  const { _embedded } = (await answer.json()) as {
    _embedded: { fx_settings: [{ platform: { social_login: object } }] };
  };
  _embedded.fx_settings[0].platform.social_login = { is_enabled: true, enabled_providers: ['microsoft'] };
  await site.control.settings({ settings: { _embedded } });
  const { phone, member } = await start();
  await member.press(/Microsoft$/);
  const [address, options] = await member.until(
    'the provider’s page',
    () => phone.notes.find(({ call }) => call === 'browser for a sign-in')?.details,
  );
  expect(address).toContain('prompt=select_account');
  expect(options).toMatchObject({ preferEphemeralSession: true });
});

test('the feed opens whatever a site has written for the colour of its pages', async ({ start, site }) => {
  for (const bodyFrontBg of ['rgba(250.5,250,250,1)', 'White', '']) {
    await site.control.settings({ settings: { branding: { styles: { colors: { bodyFrontBg } } } } });
    const { phone, member } = await start({ disk: new Disk() });
    await member.signIn('maya');
    phone.disk.remove();
  }
});

test('a font of the site is written once, and again when it is gone or another', async ({ start, site }) => {
  const offer = async (font: string) => {
    const answer = { body: btoa(font) };
    await site.control.fault({ match: { path: '/harbour-font' }, times: 1, answer });
  };
  const fileOfStart = async () => {
    const { phone, member } = await start();
    await member.until('the sign-in form', () => member.find('login_button'));
    const loaded = phone.notes.findLast(({ call }) => call === 'font loaded');
    await phone.close();
    return { disk: phone.disk, file: fileURLToPath(String(loaded?.details[1])) };
  };
  const styles = { typography: { bodyText: { family: 'Harbour', scale: 100 } } };
  const fonts = { Harbour: [{ name: 'Harbour-Regular', ext: 'ttf', base64: `${site.url}/harbour-font` }] };
  await site.control.settings({ settings: { branding: { styles, fonts } } });
  const [first, second] = ['round'.repeat(30), 'sharp'.repeat(30)];
  await offer(first);
  const { disk, file } = await fileOfStart();
  const written = fs.statSync(file).mtimeMs;
  expect(fs.statSync((await fileOfStart()).file).mtimeMs).toBe(written);

  fs.rmSync(file); // as the system does when room is short
  expect(fs.readFileSync((await fileOfStart()).file, 'utf8')).toBe(first);

  for (const store of disk.stores.values())
    for (const key of store.keys()) if (key.endsWith(':fontdata')) store.delete(key);
  await offer(second);
  expect(fs.readFileSync((await fileOfStart()).file, 'utf8')).toBe(second);
});
