import { expect, test } from './fixture';

test('a film can be left in full screen, and ends with its page', async ({ start, system }) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  await member.press('More');
  await member.press('Building Blocks');
  await member.press('Play');
  await member.until('a running film', () => phone.players.running.length === 1);
  await member.press('Full screen');
  const film = await member.until('the film', () =>
    phone.views.all().find(({ name }) => /VideoView|_ExpoVideo/.test(name)),
  );
  // Apple's full screen has no other way out than the system's own buttons.
  if (system === 'ios')
    await member.until(
      'buttons in full screen',
      () => phone.views.find(film.tag)?.props.nativeControls === true,
    );
  phone.views.tell(film, 'topFullscreenExit');
  member.back();
  await member.until('no player', () => phone.players.open.length === 0);
});

test('a moment of a video becomes its preview picture', async ({ start, site }) => {
  const { member } = await start();
  await member.signIn('maya');
  await member.open('GlobalVideos');
  await member.press('My Videos');
  await member.press(/^Fog over/);
  await member.press('Options');
  await member.press('Change preview picture');
  await member.press('A moment of your choice');
  await member.press('Take the picture');
  await member.press('Change preview picture');
  await member.hear('Preview picture changed');
  const sent = await site.control.log({ match: { method: 'POST' } });
  expect(sent.filter(({ url }) => url.endsWith('/poster'))).toHaveLength(1);
});
