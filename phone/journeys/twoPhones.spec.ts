import type { Member } from '../../site/core/control';
import type { TopicRecord } from '../../src/records/forums';
import type { ProfileGroupRecord } from '../../src/records/profile';
import type { Hand } from '../hand';
import { propsOf } from '../view';
import { expect, test } from './fixture';

const path = 'fenwix/v1';
const maya = 3;
const withBen = 1_000_001;

interface Item {
  id: number;
  title: string;
  privacy: string;
}
interface Post {
  id: number;
  content: { rendered: string };
  bp_media_ids: Item[];
}
interface Conversation {
  unread_count: number;
}

const photosOf = (phone: Member) => phone.get(`${path}/media?user_id=${maya}&per_page=5`) as Promise<Item[]>;

const addPhoto = async (member: Hand, button: string) => {
  const count = () => member.see().filter(({ view }) => propsOf(view).accessibilityLabel === 'Remove').length;
  const before = count();
  await member.press(button);
  await member.press('Choose from gallery');
  await member.until('the photo', () => count() > before);
  await member.settled();
};

test('what goes into a private album or folder is as private, and nowhere once that has gone', async ({
  start,
  site,
}) => {
  const other = site.control.as('maya');
  const only = { privacy: 'onlyme' };
  const { album } = (await other.post(`${path}/media/albums`, { title: 'Diary', ...only })) as {
    album: Item;
  };
  const folder = (await other.post(`${path}/document/folder`, { title: 'Letters', ...only })) as Item;
  const { member } = await start();
  await member.signIn('maya');
  await member.open('ProfilePhotos');
  await member.press('Albums');
  await member.press(/Diary/);
  await member.press('Add');
  await member.press('Add photos');
  await member.press('New photos');
  await member.read('Only Me');
  await member.gone('New photos'); // the sheet that closes is called "Add photos", too
  await member.settled();
  await addPhoto(member, 'Add photos');
  await member.press('Share');
  await member.gone('Only Me');
  const [photo] = (await other.get(`${path}/media?album_id=${album.id}`)) as Item[];
  expect(photo?.privacy).toBe('onlyme');

  await member.open('DocumentsScreen');
  await member.press(/^Letters/);
  await member.open('CreateDocument', { folderId: folder.id });
  await member.read('Only Me');
  await member.press('Upload files');
  await member.press('Browse');
  await member.read('Plan-B.pdf');
  await member.settled();
  await other.delete(`${path}/document/folder/${folder.id}`);
  const count = async () => ((await other.get(`${path}/document?user_id=${maya}`)) as Item[]).length;
  const before = await count();
  await member.press('Add');
  await member.hear('This isn’t here any more');
  expect(await count()).toBe(before);
});

test('a post keeps the words and photos that another phone adds, and none that it takes away', async ({
  start,
  site,
}) => {
  const other = site.control.as('maya');
  const [first, second, third] = (await photosOf(other)).map(({ id }) => id);
  const { id } = (await other.post(`${path}/activity`, {
    post_title: 'Two phones',
    content: 'One post',
    bp_media_ids: [first, second],
  })) as Post;
  const { member } = await start();
  await member.signIn('maya');
  await member.open('ActivitySingleScreen', { id });
  await member.read('No comments yet');
  await member.press('Options');
  await member.press('Edit');
  await member.until('its photos', () => member.find('Remove'));
  await other.delete(`${path}/media`, { media_ids: [first] });
  await other.patch(`${path}/activity/${id}`, { bp_media_ids: [second, third], content: 'One good post' });
  await addPhoto(member, 'Photo');
  await member.press('Post');
  await member.read('No comments yet');
  const { bp_media_ids: photos, content } = (await other.get(`${path}/activity/${id}`)) as Post;
  expect(content.rendered).toContain('One good post');
  expect(photos.map(photo => photo.id)).toEqual([second, third, expect.any(Number)]);
});

test('a discussion keeps the photos that another phone adds, too', async ({ start, site }) => {
  const other = site.control.as('maya');
  const [first, second] = (await photosOf(other)).map(({ id }) => id);
  const written = { title: 'Two phones', content: 'One discussion', parent: 700_005, bbp_media: [first] };
  const { id } = (await other.post(`${path}/topics`, written)) as TopicRecord;
  const { member } = await start();
  await member.signIn('maya');
  await member.open('TopicsScreen');
  await member.press('Two phones');
  await member.press('Options, Two phones');
  await member.press('Edit');
  await member.until('its photo', () => member.find('Remove'));
  await other.patch(`${path}/topics/${id}`, { bbp_media: [first, second] });
  await addPhoto(member, 'Photo');
  await member.press('Post');
  await member.read('No replies yet');
  const { bbp_media: photos } = (await other.get(`${path}/topics/${id}`)) as TopicRecord;
  expect(photos?.map(photo => photo.id)).toEqual([first, second, expect.any(Number)]);
});

test('words for a photo that has gone can be copied', async ({ start, site, system }) => {
  const other = site.control.as('maya');
  const [newest] = await photosOf(other);
  await other.patch(`${path}/media/${newest?.id}`, { content: 'Lanterns' });
  const { phone, member } = await start();
  await member.signIn('maya');
  await member.press('More');
  await member.press('Photos');
  await member.type('Search', 'Lanterns');
  await member.settled();
  await member.press(newest?.title ?? '');
  await member.press('Comment');
  await member.write('What a sky');
  await other.delete(`${path}/media`, { media_ids: [newest?.id] });
  await member.press('Send');
  await member.read('You can copy it');
  await member.read('What a sky');
  if (system === 'ios') return; // there the sheet is swiped away
  phone.device.pressBack();
  await member.gone('What a sky');
});

test('a post whose comments were closed meanwhile says so, and gives the words back', async ({
  start,
  site,
}) => {
  const other = site.control.as('maya');
  const { id } = (await other.post(`${path}/activity`, { post_title: 'Ask me', content: 'Now' })) as Post;
  const { member } = await start();
  await member.signIn('maya');
  await member.open('ActivitySingleScreen', { id });
  await member.read('No comments yet');
  await member.press('Comment');
  await member.write('Is it too late?');
  const closing = { action: 'close', turn_on_comments: false };
  await site.control.as('tomas').post(`${path}/activity/${id}/close-comments`, closing);
  await member.press('Send');
  await member.read('You can copy it');
  await member.read('Is it too late?');
});

test('ticks that another phone sets and takes away stay so in the profile, and words for an entry that has gone can be copied', async ({
  start,
  site,
}) => {
  const other = site.control.as('maya');
  const { phone, member } = await start();
  await member.signIn('maya');
  await member.open('EditXprofile');
  await member.press('Around the harbour');
  await member.press('Boats');
  const value = ['Garden', 'Repair café', 'Choir'];
  await other.post(`${path}/xprofile/update`, { fields: [{ group_id: 4, field_id: 42, value }] });
  await member.press('What I have worked as');
  await member.press('Head gardener'); // its page asks for the newest of all fields
  await member.settled();
  member.back();
  await member.press('Around the harbour');
  await member.press('Save');
  await member.gone('Boats');
  const query = 'fetch_fields=true&fetch_field_data=true';
  const groups = (await other.get(
    `${path}/xprofile/groups?${query}&user_id=${maya}`,
  )) as ProfileGroupRecord[];
  const fields = groups.flatMap(group => group.fields ?? []);
  expect(fields.find(({ id }) => id === 42)?.data?.value?.unserialized).toEqual([...value, 'Boats']);

  await member.open('EditXprofile');
  await member.press('What I have worked as');
  await member.press('Deckhand');
  await member.type('Where', 'Night ferry');
  const entries = fields.flatMap(({ repeater_data: all }) => all?.at(-1)?.id ?? []);
  await other.delete(`${path}/xprofile/repeater/5`, { fields: entries });
  await member.press('Save');
  await member.read('Night ferry');
  expect(phone.dialogs.shown.at(-1)?.title).toBe('Your text wasn’t saved');
  await member.press('Copy');
  await member.gone('Deckhand');
});

test('what comes while the phone lies aside is unread until the member is back, who then sees what has changed', async ({
  start,
  site,
}) => {
  const other = site.control.as('maya');
  const ben = site.control.as('ben');
  const { phone, member } = await start();
  const unread = async () => ((await other.get(`${path}/messages/${withBen}`)) as Conversation).unread_count;
  await member.signIn('maya');
  await member.open('MessagesCreatePostScreen', { threadId: withBen });
  await member.read('first plank is in place');
  await member.settled();
  phone.device.go('back');
  await ben.post(`${path}/messages`, { id: withBen, message: 'Bring the key' });
  await member.pause(1500);
  expect(await unread()).toBe(1);
  phone.device.go('front');
  await member.read('Bring the key');
  await expect.poll(unread).toBe(0);

  await member.open('GroupsScreen');
  await member.press('Boat Shed');
  await member.read('The key to the shed');
  phone.device.go('back');
  await ben.delete(`${path}/groups/100002/members/${maya}`);
  await member.pause(3000); // a short look elsewhere asks for nothing
  phone.device.go('front');
  await member.read('This group is private');
});

test('a feed that is taken up again drops what the member may no longer read, and waits calmly for the site', async ({
  start,
  site,
}) => {
  const ben = site.control.as('ben');
  const place = { component: 'groups', primary_item_id: 100_002 };
  await ben.post(`${path}/activity`, { post_title: 'The lock', content: 'It is new', ...place });
  const { phone, member } = await start();
  await member.signIn('maya');
  await member.read('It is new');
  phone.device.go('back');
  await ben.delete(`${path}/groups/100002/members/${maya}`);
  await site.control.fault({ match: { path: `${path}/activity` }, times: 1, answer: { cut: 'before' } });
  phone.device.go('front');
  await member.gone('It is new');
  expect(phone.dialogs.toasts).toEqual([]);
});

test('what was begun in a conversation can be copied once nobody may write there, and waits in a group’s', async ({
  start,
  site,
}) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  await member.press('Messages');
  await member.press(/first plank is in place/);
  await member.write('A long letter');
  await site.control.as('ben').post(`${path}/moderation`, { item_id: maya });
  await member.read('A long letter');
  expect(phone.dialogs.shown.at(-1)?.title).toBe('Your text wasn’t saved');
  await member.press('Close');

  await member.open('MessagesScreen');
  await member.press(/^Harbour Life/);
  await member.write('Twelve helpers');
  await member.settled();
  await site.control.as('tomas').delete(`${path}/groups/100001/members/${maya}`);
  await member.read('Twelve helpers');
  await member.press('Close');
  await site.control.as('maya').post(`${path}/groups/100001/members`, {});
  await member.press(/^Harbour Life/);
  await member.press('Send');
  await member.read('Twelve helpers');
});

test('what goes into a group’s files is for the group', async ({ start, site }) => {
  const { member } = await start();
  await member.signIn('maya');
  await member.open('GroupsScreen');
  await member.read('Harbour Life');
  await member.open('CreateFolder', { groupId: 100_001 });
  await member.read('New folder');
  await member.read('Harbour Life');
  expect(member.texts()).not.toContain('Public');
  await member.type('Name of the folder', 'Minutes');
  await member.press('Create');
  await member.gone('New folder');
  const [sent] = await site.control.log({ match: { method: 'POST', path: `${path}/document/folder` } });
  expect(sent?.body).not.toHaveProperty('privacy');
});
