import { expect, test } from './fixture';

test('what the site refuses is told over the window in which the member asked', async ({
  start,
  site,
  system,
}) => {
  const refusal = 'This album is full.';
  await site.control.fault({
    match: { method: 'PATCH', path: 'fenwix/v1/media/:id' },
    answer: { status: 403, code: 'full', message: refusal },
  });
  const { phone, member } = await start();
  await member.signIn('maya');
  await member.press('More');
  await member.press('Photos');
  await member.press('My Photos');
  await member.press('Market morning');
  await member.press('Options');
  await member.press('Move');
  const top = (await member.until('the way back', () => member.find('Albums'))).box.y;
  expect(top).toBeGreaterThan(phone.views.size.insets.top); // the window keeps clear of the system's bar
  await member.press('Albums');
  await member.press('Night ferry');
  await member.press('Move');
  const place = (words: string) => member.texts().lastIndexOf(words); // what is drawn later lies above
  await member.until('the refusal', () =>
    system === 'android' ? phone.dialogs.toasts.includes(refusal) : place(refusal) >= 0,
  );
  if (system === 'ios') expect(place(refusal)).toBeGreaterThan(place('Cancel'));
});
