import { posts } from '../../site/features/activity/names';
import { expect, type Started, test } from './fixture';

const invitation = (siteUrl: string) => ({
  notification: { title: 'Harbour Commons', body: 'Ben invites you to Boat Shed' },
  data: { link: `${siteUrl}/groups/boat-shed/` },
});

const group = 'GroupsSingleScreen';

/** The app listens once the site knows where to send messages. */
const registered = ({ phone, member }: Started) =>
  member.until('a registration', () => phone.notes.some(({ call }) => call === 'Intercom gets the token'));

test('a push message opens what it is about: with the app open, away, and ended', async ({ start, site }) => {
  const started = await start();
  const { phone, member } = started;
  await member.signIn('maya');
  await registered(started);
  const push = invitation(site.url);
  phone.pushes.arrive(push, 'active');
  await member.until('a notification of the app’s own', () => phone.pushes.posted.length > 0);

  phone.device.go('back');
  phone.device.go('front');
  phone.pushes.press(push);
  await member.until('the group', () => member.route() === group);

  const later = await start({ push });
  await later.member.until('the group', () => later.member.route() === group);
});

test('a push about a comment shows it in the post that is still open', async ({ start, site }) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  const link = `${site.url}/activity/${posts.reactions25}/`;
  const comment = async (name: string, content: string, parent?: number) => {
    const path = `fenwix/v1/activity/${posts.reactions25}/comment`;
    const answer = await site.control.as(name).post(path, { content, parent_id: parent });
    return (answer as { comments: { id: number }[] }).comments.at(-1)?.id;
  };
  const push = {
    notification: { title: 'Harbour Commons', body: 'Ben replied to your comment' },
    data: { link },
  };
  const folded = await comment('ben', 'Which boat will you take?');
  const opened = await comment('tomas', 'Is there room for two?');
  await comment('maya', 'The little blue one', folded);
  await comment('maya', 'For three', opened);
  phone.links.arrive(link);
  await member.press('View 1 reply');
  await member.read('For three');
  await member.write('See you at the jetty');

  phone.device.go('back');
  await comment('ben', 'Mind her left oar', opened);
  phone.device.go('front');
  phone.pushes.press(push);
  await member.read('Mind her left oar');
  await member.read('View 1 reply'); // of the other comment, as before

  await test.step('also below another screen; what was begun there waits', async () => {
    await member.open('ProfileScreen', { user: { id: 4 } });
    await comment('ben', 'And bring a bailer', opened);
    phone.pushes.press(push);
    await member.read('And bring a bailer');
    await member.press('Send');
    await member.read('See you at the jetty');
  });
});

test('a notification of the app’s own opens it, also when the app has ended meanwhile', async ({
  start,
  site,
}) => {
  const started = await start();
  const { phone, member } = started;
  await member.signIn('maya');
  await registered(started);
  phone.pushes.arrive(invitation(site.url), 'active');
  const posted = await member.until('a notification', () => phone.pushes.posted[0]);
  phone.pushes.pressPosted(posted);
  await member.until('the group', () => member.route() === group);

  const later = await start({ posted });
  await later.member.until('the group', () => later.member.route() === group);
});

test('links from outside open their screen, with the app open and ended', async ({ start, site }) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  phone.links.arrive(`${site.url}/groups/boat-shed/`);
  await member.read('Boat Shed');

  await test.step('a link in a post that brings a script opens like any other', async () => {
    const posts = (await site.control.as('maya').get('fenwix/v1/activity?search=gauge')) as {
      link: string;
    }[];
    phone.links.arrive(posts[0]?.link ?? '');
    await member.until('the post', () => member.route() !== group);
    await member.settled();
    await member.pause(2000); // until then Android's page may still be loading what is its own
    await member.until('the link', () => phone.webPages.pressLink('gauge', `${site.url}/groups/boat-shed/`));
    await member.until('the group', () => member.route() === group);
  });

  const later = await start({ url: `${site.url}/courses/seven-knots/` });
  await later.member.read('Knot card to print');
  await later.member.checkRoom();
});

test('the site and Intercom know where to send messages', async ({ start, site, system }) => {
  const started = await start();
  const { phone, member } = started;
  await member.signIn('maya');
  await registered(started);
  const toIntercom = () => phone.notes.findLast(({ call }) => call === 'Intercom gets the token')?.details[0];
  await member.until('a token for Intercom', () =>
    phone.notes.some(({ call }) => call === 'Intercom gets the token'),
  );
  expect(toIntercom()).toBe(system === 'ios' ? 'a1b2c3d4e5f60718' : phone.pushes.token);

  phone.pushes.renewToken('token-2');
  phone.device.go('back');
  phone.device.go('front');
  await member.settled();
  const heard = (await site.control.log()).some(({ body }) => JSON.stringify(body)?.includes('token-2'));
  expect(heard).toBe(true);
});

test.describe('on a network of sites', () => {
  test.use({ preset: 'network' });
  for (const isCutShort of [false, true])
    test(`the next member finds no messages of the one who signed out${isCutShort ? ' as the app ended' : ''}`, async ({
      start,
      site,
    }) => {
      await site.control.row({
        table: 'notificationChoices',
        change: { member: 3, values: { global: true } },
      });
      const { phone, member } = await start();
      const signedIn = member.signIn('maya');
      await member.press('Island Commons');
      const after = (await site.control.log()).at(-1)?.n;
      await member.press('Continue');
      await signedIn;
      const { pushes } = phone;
      await member.until('her topics', () => pushes.topics.size > 0);
      await site.control.wait({ match: { path: 'fenwix-app/auth/v2/app-device', member: 'maya' }, after });
      const { token } = pushes;
      pushes.arrive(invitation(site.url), 'active');
      await member.until('a notification', () => pushes.posted.length > 0);

      await member.press('More');
      await member.press('Settings');
      const match = { path: 'fenwix-app/auth/v2/jwt/logout' };
      if (isCutShort) await site.control.fault({ match, hold: 'sign-out', times: 1 });
      await member.press('Sign out');
      if (isCutShort) {
        await member.until('the way of the sign-out to the site', () => phone.network.waiting > 0);
        phone.end();
      }
      const later = isCutShort ? await start() : { phone, member };
      const left = () => {
        const { posted, topics, badge, token: now } = later.phone.pushes;
        return [posted.length, topics.size, badge, now === token].join();
      };
      await later.member.until('a phone without her messages', () => left() === '0,0,0,false');
    });
});
