/**
 * @jest-environment ./site/testing/environment.ts
 */

import { toForm } from '@/api/form';
import { getUsersMap } from '@/kits/people/users/usersCache';
import { files } from '@/platform/files';
import { createMemberStore } from '@/testing/memberStore';

import { deleteProfilePhotoRequested, profileImageRequested } from '../pictures/pictureActions';
import {
  addRepeater,
  deleteRepeater,
  profileInfoEditRequest,
  profileInfoRequest,
  reorderRepeaters,
} from './fieldActions';
import { viewRepeaterFields } from './repeatedEntries';
import { getXProfileInfo, isFetchingXProfileInfo } from './xProfile';

const maya = 3;
/**
 * The first two are ids of fields, the last is the id of a repeated group; they must match what
 * the test site holds.
 */
const [name, telephone, work] = [21, 32, 5];

test('one refused field keeps none of the others back, and repeated entries move before they go', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'maya');
  // These helpers read the store at each call, so an expectation sees the state after the latest
  // answer.
  const groups = () => getXProfileInfo(store.getState(), String(maya)) ?? [];
  const field = (id: number) =>
    groups()
      .flatMap(({ fields = [] }) => fields)
      .find(each => each.id === id);
  await ask(profileInfoRequest(String(maya)), 'MEMBER_PROFILE_INFO_REQUEST_SUCCESS');
  expect(field(name)?.data?.value?.raw).toBe('Maya Lindqvist');

  // An empty name is to be refused and the telephone number taken, both in one request.
  const changes = toForm({
    'fields[0][field_id]': name,
    'fields[0][value]': '',
    'fields[1][field_id]': telephone,
    'fields[1][value]': '+49 1234',
  });
  // The request succeeds as a whole although one field is refused; the refusal stands in
  // editSuccess under the field's id.
  await ask(profileInfoEditRequest(maya, changes), 'MEMBER_PROFILE_INFO_EDIT_REQUEST_SUCCESS');
  expect(store.getState().xProfile.editSuccess).toEqual({
    [name]: { message: expect.stringContaining('required') as string },
  });
  // The answer's groups replace the stored ones, so the refused name shows its old value again and
  // not the empty one sent.
  expect(field(name)?.data?.value?.raw).toBe('Maya Lindqvist');
  expect(field(telephone)?.data?.value?.raw).toBe('+49 1234');

  const group = () => groups().find(({ id }) => id === work) ?? {};
  // The first filled field of an entry stands for the whole entry.
  const jobs = () => viewRepeaterFields(group()).map(([first]) => first?.data?.value?.raw);
  expect(jobs()).toEqual(['Head gardener', 'Deckhand']);
  await ask(addRepeater(work, maya), 'ADD_REPEATER_SUCCESS');
  // Both entries are taken before the move, and their ids serve for the new order as well as for
  // the deletion.
  const [gardener = [], deckhand = []] = viewRepeaterFields(group());
  // Deckhand comes first now: its fields get keys such as fields[1][id] and the gardener's
  // fields[2][id], as at counts from 0. The values are those the store knows, so 'Deckhand' is
  // sent along.
  const order = toForm(
    Object.fromEntries(
      [deckhand, gardener].flatMap((entry, at) =>
        entry.map(({ id, data }) => [`fields[${at + 1}][${id}]`, String(data?.value?.raw)]),
      ),
    ),
  );
  const [title] = deckhand; // which another phone has written anew meanwhile
  // Written past the store, which therefore still holds the old title when the order is sent.
  await site.control.as('maya').post('fenwix/v1/xprofile/update', {
    fields: [{ field_id: title?.id, group_id: work, value: 'Bosun' }],
  });
  // Sent together: the answer to the move would bring the deleted entry back.
  store.dispatch(reorderRepeaters(work, maya, order));
  const gone = gardener.map(({ id }) => id);
  await ask(deleteRepeater(work, gone, maya), 'DELETE_REPEATER_SUCCESS');
  // Checks two things at once: the gardener's entry is gone, and the move hasn't put the stale
  // 'Deckhand' over the newer title.
  expect(jobs()).toEqual(['Bosun']);
  expect(isFetchingXProfileInfo(store.getState(), maya)).toBe(false);
});

test('a new picture shows everywhere, and the site’s own one after it is gone', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'maya');
  const path = `${files.cache}/face.jpg`;
  // The first bytes are those with which a JPEG begins. latin1 turns each character into one byte,
  // where UTF-8 would make two of \xff.
  await files.writeBase64(path, Buffer.from('\xff\xd8\xff\xe0 face', 'latin1').toString('base64'));
  // The picture is held twice, with the signed-in user and in the map of users, and both must
  // follow a change.
  const pictures = () => [store.getState().user.userObject, getUsersMap(store.getState()).get(String(maya))];

  const sent = profileImageRequested(files.toUri(path), 'uri');
  await ask(sent, 'PROFILE_IMAGE_UPLOAD_SUCCESS', 'PROFILE_IMAGE_UPLOAD_FAILURE');
  for (const member of pictures()) expect(member?.avatar_urls?.full).toContain('/sent/');
  await ask(deleteProfilePhotoRequested(maya), 'DELETE_PROFILE_PHOTO_SUCCESS');
  for (const member of pictures())
    expect(member?.avatar_urls).toMatchObject({
      is_default: true,
      full: expect.stringContaining('nobody') as string,
    });

  // A cover that is too small brings a warning but is taken all the same: cover_is_default becomes
  // false.
  await ask(profileImageRequested(files.toUri(path), 'uri', 'cover'), 'PROFILE_IMAGE_UPLOAD_SUCCESS');
  expect(store.getState().user).toMatchObject({
    uploadingImage: false,
    coverWarning: expect.stringContaining('small') as string,
    userObject: { cover_is_default: false },
  });
});
