import { expect, test } from './fixture';

const course = 'Songs of the Quay';

test('on a phone without any room members write, send and stay signed in', async ({ start, site }) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  phone.disk.isFull = true;
  const told = member.hear('Your phone is full'); // iPhones show it for a moment
  await member.press('Messages');
  await member.press(/coming to the shed/);
  await told;
  await member.write('The glue has dried');
  await member.pause(4000); // what is begun is kept every few seconds
  await member.press('Send');
  const match = { method: 'POST', path: 'fenwix/v1/messages' };
  const [message] = await site.control.wait({ match });
  expect(JSON.stringify(message?.body)).toContain('The glue has dried');
  await member.read('The glue has dried');

  const { member: later } = await start();
  await later.read('Regatta weekend');
  await later.press('Messages');
  await later.read('The glue has dried');
});

test('a course that found no room is fetched whole once there is some', async ({ start, site }) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  await member.open('MyLibraryScreen');
  await member.press(course);
  await site.control.fault({ match: { path: 'fenwix-app/learndash/v1/lessons/*' }, delay: 500 });
  await member.press('Download');
  await site.control.wait({ match: { path: 'fenwix-app/learndash/v1/lessons/*' } });
  phone.disk.isFull = true;
  await member.read('Your phone is full');
  await member.press('OK');
  phone.device.go('back');
  phone.disk.isFull = false;
  phone.device.go('front');
  await member.until('the download’s end', () => member.find('Downloaded'), 30_000);

  const { member: later } = await start({ isOnline: false });
  await later.read('Regatta weekend');
  await later.open('DownloadedCoursesScreen');
  await later.press(course);
  for (const lesson of ['Heave', 'The Long Rope', 'Last Ferry', 'Lights of the Bakery']) {
    await later.press(lesson);
    await later.read('Complete lesson');
    later.back();
    await later.settled();
  }
});
