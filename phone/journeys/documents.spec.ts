import { expect, test } from './fixture';

test('a folder that is deleted from within takes its own page along, and no other', async ({ start }) => {
  const { member } = await start();
  await member.signIn('maya');
  await member.open('DocumentsScreen');
  await member.press(/^Choir,/);
  await member.press('Options');
  await member.press('Delete');
  await member.press('Confirm');
  await member.gone('Words.txt');
  await member.pause(500); // the page is drawn once more while it closes
  expect(member.route()).toBe('DocumentsScreen');
});
