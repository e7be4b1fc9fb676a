import { expect, test } from './fixture';

test('a moderator acts as whom the bar names, and the phone stays their own', async ({ start, site }) => {
  const unread = { from: 3, component: 'activity', text: 'waves', link: '/', isNew: true };
  const change = { ...unread, member: 2, date: '2026-01-01T10:00:00' };
  await site.control.row({ table: 'notifications', change });
  const { phone, member } = await start();
  await member.signIn('tomas');
  const own = await member.until('a number on the icon', () => phone.pushes.badge);
  phone.links.arrive(`${site.url}/members/maya/`);
  await member.read('Connections');
  await member.settled();
  await member.press('More');
  await member.press('View as this member');
  await member.read('Viewing as Maya Lindqvist');
  await member.settled();
  expect(phone.pushes.badge).toBe(own);

  await member.press('Share what’s on your mind…');
  await member.until('the keyboard', () => phone.webPages.hasFocus);
  await member.type('Title (required)', 'Fresh paint');
  await member.write('The jetty is painted');
  await member.settled();
  const asked = (await site.control.log()).findLast(({ headers }) => headers.accesstoken);
  // The same session, ended in a browser.
  const ended = await fetch(`${site.url}/wp-json/fenwix-app/auth/v1/jwt/switch`, {
    method: 'POST',
    headers: { accessToken: asked?.headers.accesstoken ?? '', 'content-type': 'application/json' },
    body: JSON.stringify({ action: 'restore' }),
  });
  expect(ended.status).toBe(200);
  await member.pressOften('Post');
  await member.gone('Viewing as');
  expect(await site.control.log({ match: { method: 'POST', path: 'fenwix/v1/activity' } })).toEqual([]);

  await member.settled();
  await member.press('Share what’s on your mind…');
  await member.type('Title (required)', 'Thank you');
  await member.write('Mine again');
  await member.press('Post');
  const posted = { method: 'POST', path: 'fenwix/v1/activity' };
  expect(await site.control.wait({ match: posted })).toMatchObject([{ member: 'tomas' }]);
});

test('what was begun in another name stays there with its photo', async ({ start, site }) => {
  const { phone, member } = await start();
  await member.signIn('tomas');
  const view = async () => {
    phone.links.arrive(`${site.url}/members/ben/`);
    await member.read('Connections');
    await member.settled();
    await member.press('More');
    await member.press('View as this member');
    await member.read('Viewing as Ben Okafor');
    await member.settled();
    await member.press('Share what’s on your mind…');
    await member.settled();
  };
  await view();
  await member.type('Title (required)', 'Fresh paint');
  await member.write('The jetty is painted');
  await member.press('Photo');
  await member.press('Choose from gallery');
  await member.settled();
  phone.keyboard.close();
  await member.press(/^Viewing as/);
  await member.press('Switch back');
  await member.gone('Viewing as');
  await member.settled();
  await view();
  await member.press('Post');
  const match = { method: 'POST', path: 'fenwix/v1/activity' };
  const [post] = await site.control.wait({ match });
  expect(post).toMatchObject({ member: 'ben', body: { bp_media_ids: [expect.any(Number)] } });
  expect(await site.control.log({ match: { method: 'DELETE' } })).toEqual([]);
});
