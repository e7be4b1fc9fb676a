import { expect, test } from './fixture';

const ownZone = process.env.TZ;
test.afterEach(() => {
  if (ownZone) process.env.TZ = ownZone;
  else delete process.env.TZ;
});

// Berlin had no summer time in 1965; São Paulo had one in January 1989, and has none today.
for (const [zone, kept, chosen] of [
  ['Europe/Berlin', '1965-07-15', '1965-07-20'],
  ['America/Sao_Paulo', '1965-07-15', '1989-01-20'],
  ['America/Los_Angeles', '1989-04-17', '2010-12-31'], // the last day on offer
  ['Asia/Singapore', '1989-04-17', '1921-01-01'], // the first
] as const)
  test(`in ${zone} a birthday is the day that was chosen`, async ({ start, site, system }) => {
    process.env.TZ = zone;
    const path = 'fenwix/v1/xprofile/update';
    await site.control.as('maya').post(path, { fields: [{ field_id: 23, value: `${kept} 00:00:00` }] });
    const { phone, member } = await start();
    await member.signIn('maya');
    await member.open('EditXprofile');
    if (system === 'android') await member.press(/^Birthday, /);
    const shown = await member.until('the picker', phone.dates.shown);
    expect(shown.toLocaleDateString('sv')).toBe(kept); // year, month, day
    await member.choose(new Date(`${chosen}T12:00`));
    if (system === 'android') await member.press('Confirm');
    await member.press('Save');
    await member.settled();
    const sent = (await site.control.log()).findLast(({ url }) => url.includes(path));
    expect(JSON.stringify(sent?.body)).toContain(`${chosen} 00:00:00`);
  });

test('a first birthday is chosen at noon, however late the member signs up', async ({ start, system }) => {
  process.env.TZ = 'Europe/Berlin';
  const { phone, member } = await start();
  await member.press(/Create an account/);
  await member.press(/^Birthday.*Select a date/);
  await member.choose(new Date(1965, 6, 20));
  expect(phone.dates.shown()?.getHours()).toBe(12);
  await member.press(system === 'ios' ? 'Done' : 'Confirm');
  if (system === 'android') await member.read('20 July 1965');
  else expect(phone.dates.shown()?.toLocaleDateString('sv')).toBe('1965-07-20');
});
