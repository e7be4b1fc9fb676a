import { expect, test } from './fixture';

test('a member writes a post with a photo, a comment and a message', async ({ start, site }) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  await member.press('Share what’s on your mind…');
  await member.until('the keyboard', () => phone.webPages.hasFocus);
  await member.type('Title (required)', 'Fresh paint');
  await member.write('The jetty is painted');
  await member.press('Photo');
  await member.press('Choose from gallery');
  await member.until('the photo', () => member.find('Remove'));
  await member.press('Post');
  await member.read('The jetty is painted');

  await member.press('Comment');
  await member.write('Mind your shoes');
  await member.press('Send');
  await member.read('Mind your shoes');
  member.back();

  await member.press('Messages');
  await member.press(/coming to the shed/);
  await member.write('On my way');
  await member.press('Send');
  await member.read('On my way');

  const sent = (await site.control.log()).filter(
    ({ method, member: name }) => method === 'POST' && name === 'maya',
  );
  const said = (words: string) => sent.filter(({ body }) => JSON.stringify(body)?.includes(words)).length;
  expect([said('The jetty is painted'), said('Mind your shoes'), said('On my way')]).toEqual([1, 1, 1]);
  expect(sent.flatMap(({ files = [] }) => files)).toHaveLength(1);
});
