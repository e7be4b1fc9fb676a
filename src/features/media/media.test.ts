/**
 * @jest-environment ./site/testing/environment.ts
 */

import { waitFor } from '@testing-library/react';

import { mediaUploadRequested } from '@/kits/composer/uploads/uploadActions';
import { getActivityById } from '@/kits/posts/selectors';
import { createMemberStore, type MemberStore } from '@/testing/memberStore';
import { pickedFile } from '@/testing/pickedFile';
import { toastsStateSelector } from '@/ui/toasts/toastTable';

import {
  createAlbumRequest,
  createGroupAlbumRequest,
  deleteProfileAlbum,
  deleteProfileAlbumPhoto,
  editAlbum,
  fetchAlbumPhotos,
  fetchAllAlbums,
  uploadProfileAlbumPhotoRequest,
} from './albums/albumActions';
import { getAlbumIds, getAlbumPhotoIds } from './albums/albumSlices';
import { getAlbumsMap } from './cache/albumsCache';
import { getMediaById } from './cache/mediaCache';
import {
  deleteProfilePhoto,
  mediaDetailsRequest,
  mediaPageRequest,
  uploadMediaProfilePhotoRequest,
} from './lists/listActions';
import { getOwnerMediaIds } from './lists/ownerLists';
import { register } from './register';
import {
  albumTreeRequest,
  deletePhotos,
  fetchHostedPhotos,
  mediaUpdateRequest,
  movePhotosRequest,
  newPhotosRequest,
  photoActivityFetchRequest,
} from './single/mediaActions';
import {
  addPhotoComment,
  loadPhotoActivity,
  photoActivityDeleteRequest,
  photoActivityFavoriteRequest,
} from './single/photoPostActions';

// Called once, before any test creates its store.
register();

/**
 * The id of the member whose photos the tests list; it is passed as the owner whoever is signed
 * in.
 */
const maya = 3;
const photosOf = ({ store }: MemberStore) => getOwnerMediaIds(store.getState(), 'profilePhotos', maya);
/**
 * Throws on a missing record, so that a test stops at the id that failed instead of comparing
 * undefined. The id may be undefined because first() and get() of a list may find nothing.
 */
const photo = ({ store }: MemberStore, id: number | undefined) => {
  const record = getMediaById(store.getState())(String(id));
  if (!record) throw new Error(`No photo ${id}`);
  return record;
};

/**
 * Waits for the list's success action. With refresh the first page is asked for, without it the
 * next one.
 */
const ask = (member: MemberStore, refresh?: boolean) =>
  member.ask(
    mediaPageRequest('profilePhotos', 'my-photos', null, refresh, '', maya),
    'PROFILE_PHOTOS_REQUEST_SUCCESS',
  );

// The member has 33 photos: a full page of 32 (perPage.ofOwner) and one more on the second page.
test('a member’s photos come page by page, and go when they are deleted', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'maya');
  await ask(member, true);
  expect(photosOf(member).size).toBe(32);
  await ask(member);
  const ids = photosOf(member);
  expect(ids.size).toBe(33);
  // The site refuses to delete the photo with this title, so the choice below mixes one refusal
  // with two that go.
  const kept = ids.find(id => photo(member, id).title === 'Under glass') ?? 0;
  const others = ids.filter(id => id !== kept).take(2);
  // Sent as text while the list holds numbers; the reducer has to match them all the same.
  const chosen = [kept, ...others].map(String);

  // The failure is awaited although two photos go: deleteMedia emits its success before it, so the
  // list is already shorter once this resolves.
  const answer = await member.ask(
    deleteProfilePhoto(chosen, 'my-photos', true, maya),
    'PROFILE_PHOTOS_DELETE_FAILURE',
  );
  expect(answer.errorMessage).toBe('This photo is part of the exhibition.');
  expect(photosOf(member)).toEqual(ids.filter(id => !others.includes(id)));
  // Asks the site anew, to show that the photos are gone there and not just in the store: 33 less
  // 2 leaves 31, which fit on one page.
  await ask(member, true);
  expect(photosOf(member).size).toBe(31);
});

test('a photo is described, and what the site refuses is taken back', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'maya');
  await ask(member, true);
  const first = photo(member, photosOf(member).first());
  const shown = () => photo(member, first.id).description;

  // Not awaited yet, on purpose: the new description must show before the site has answered, and
  // still be there afterwards.
  const saved = member.ask(mediaUpdateRequest(first, { content: 'Blue' }), 'MEDIA_UPDATE_SUCCESS');
  expect(shown()).toBe('Blue');
  await saved;
  expect(shown()).toBe('Blue');

  // Another member with a store of their own, on the same site. They see the same photos but may
  // not change them.
  const nia = await createMemberStore(site.url, 'nia');
  await ask(nia, true);
  const refused = nia.ask(mediaUpdateRequest(first, { content: 'Mine' }), 'MEDIA_UPDATE_FAILURE');
  expect(photo(nia, first.id).description).toBe('Mine');
  await refused;
  // Back to what the site had given this store, which is the text saved above by the owner.
  expect(photo(nia, first.id).description).toBe('Blue');

  const second = photo(member, photosOf(member).get(1));
  // Only the next change of the second photo is refused; the first photo's goes through.
  await site.control.fault({
    match: { method: 'PATCH', path: `fenwix/v1/media/${second.id}` },
    times: 1,
    answer: { status: 403, code: 'rest_forbidden', message: 'Not this one.' },
  });
  // Both changes are under way together: the refusal of one photo must not take back the other.
  await Promise.all([
    member.ask(mediaUpdateRequest(second, { privacy: 'onlyme' }), 'MEDIA_UPDATE_FAILURE'),
    member.ask(mediaUpdateRequest(first, { privacy: 'onlyme' }), 'MEDIA_UPDATE_SUCCESS'),
  ]);
  const privacies = [first, second].map(({ id }) => photo(member, id).privacy);
  expect(privacies).toEqual(['onlyme', second.privacy]);

  // One change right after the other: a refusal takes back its own, whatever the site makes of the other one.
  const { privacy, description } = second;
  const hide = { privacy: 'onlyme' } as const;
  const describe = { content: 'Tomatoes' };
  // In the first round the site refuses both changes, and the photo ends as it began. In the
  // second it refuses only the privacy, and the new description stays.
  for (const [refusals, left] of [
    [[hide, describe], { privacy, description }],
    [[hide], { privacy, description: 'Tomatoes' }],
  ] as const) {
    // Faults are told apart by the body they match. The refusal of the privacy comes at once and
    // that of the description 200 ms later, so the first is handled while the other change is
    // still open.
    for (const body of refusals)
      await site.control.fault({
        match: { method: 'PATCH', path: `fenwix/v1/media/${second.id}`, body },
        times: 1,
        delay: body === hide ? 0 : 200,
        answer: { status: 403, message: 'Not this one.' },
      });
    const refused = member.ask(mediaUpdateRequest(second, hide), 'MEDIA_UPDATE_FAILURE');
    // Takes the photo from the store again, where the privacy is already onlyme though the site
    // has yet to refuse it. Restoring this whole record after a second refusal would bring onlyme
    // back; hence each refusal may undo its own field only.
    member.store.dispatch(mediaUpdateRequest(photo(member, second.id), describe));
    await refused;
    // The awaited failure belongs to the first change; the loading flag tells when the second is
    // settled too.
    await waitFor(() => expect(member.store.getState().photos.updatePhoto.loading).toBe(false));
    expect(photo(member, second.id)).toMatchObject(left);
  }
});

test('each photo has a post of its own to comment on', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'ben');
  await ask(member, true);
  const { id, activity_id: activityId = 0 } = photo(member, photosOf(member).first());
  // Without a post, marked by 0, no request begins, so nothing is noted as in progress.
  member.store.dispatch(photoActivityFetchRequest(0, id));
  expect(member.store.getState().photos.photoActivity.fetchActivityInProgress.size).toBe(0);
  await member.ask(photoActivityFetchRequest(activityId, id), 'PHOTO_ACTIVITY_FETCH_SUCCESS');
  expect(getActivityById(member.store.getState())(String(activityId))).toMatchObject({ can_comment: true });
  // Post 1 can't be had for this photo. The error is kept under the photo's id, not the post's.
  await member.ask(photoActivityFetchRequest(1, id), 'PHOTO_ACTIVITY_FETCH_FAILURE');
  expect(member.store.getState().photos.photoActivity.fetchActivityError.has(id)).toBe(true);
});

test('photos outside albums can be moved into one', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'maya');
  const hosted = () => member.store.getState().hostedPhotos.personal;
  // The same action serves twice: for the first load and for the one after the move.
  const load = fetchHostedPhotos('personal', null, true, '', maya);
  await member.ask(load, 'HOSTED_PHOTOS_FETCH_SUCCESS');
  const before = hosted().ids;
  await member.ask(albumTreeRequest({ all: 1, user_id: maya }), 'ALBUMS_TREE_SUCCESS');
  const album = member.store.getState().photos.albumTree.tree?.[0];
  const move = movePhotosRequest({ uploadIds: [before.first() ?? 0], albumId: album?.id });
  // After the move the list is reset: the paging returns to 0 while the ids stay. Only the next
  // load drops the photo that was moved, the first of them.
  await member.ask(move, 'HOSTED_PHOTOS_RESET');
  expect(hosted()).toMatchObject({ lastLoadedPage: 0, ids: before });
  await member.ask(load, 'HOSTED_PHOTOS_FETCH_SUCCESS');
  expect(hosted().ids).toEqual(before.rest());
});

test('the site lists photos by who shared them; a post goes with its only one', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'maya');
  const lists = () => member.store.getState().globalPhotos;
  await member.ask(mediaDetailsRequest('globalPhotos'), 'GLOBAL_PHOTOS_DETAILS_SUCCESS');
  expect(lists().details.filters).toMatchObject({ personal: { title: 'My Photos' } });
  const load = (scope: string) =>
    member.ask(mediaPageRequest('globalPhotos', scope, null, true), 'GLOBAL_PHOTOS_FETCH_SUCCESS');
  await load('all');
  await load('personal');
  expect(lists().all.count).toBeGreaterThan(lists().personal.count);
  const own = photo(member, lists().personal.ids.first());
  // A photo shared by somebody else, which this member may not delete.
  const other = lists().all.ids.find(id => photo(member, id).user_id !== own.user_id) ?? 0;
  await member.ask(deletePhotos([other]), 'PHOTOS_DELETE_FAILURE');
  // The refusal has to reach the member as a toast, with the same text that the store keeps.
  const told = toastsStateSelector(member.store.getState()).map(({ errorMessage }) => errorMessage);
  expect(told).toContain(member.store.getState().photos.deletePhotos.error);
  const match = { method: 'DELETE', path: 'fenwix/v1/media' };
  // The deletion is carried out but its answer is cut off, so the member sees a failure. The
  // repeat then finds the photo gone, and that counts as success.
  await site.control.fault({ match, times: 1, answer: { cut: 'before' }, done: true });
  await member.ask(deletePhotos([own.id], own.activity_id), 'PHOTOS_DELETE_FAILURE');
  await member.ask(deletePhotos([own.id], own.activity_id), 'PHOTOS_DELETE_SUCCESS'); // it is gone
  // The photo was the only one of its post, whose id went along with the request; so both leave
  // the cache.
  expect(getMediaById(member.store.getState())(String(own.id))).toBeUndefined();
  expect(getActivityById(member.store.getState())(String(own.activity_id))).toBeUndefined();
});

test('albums are opened, renamed, emptied and deleted', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'maya');
  const state = () => member.store.getState();
  const load = (refresh: boolean) =>
    member.ask(
      fetchAllAlbums('userId', 'my-albums', null, refresh, '', maya),
      'PROFILE_PHOTOS_ALBUM_REQUEST_SUCCESS',
    );
  // It takes two pages to get all 11 albums.
  await load(true);
  await load(false);
  expect(getAlbumIds(state(), 'userId', maya).size).toBe(11);

  const album = getAlbumIds(state(), 'userId', maya).first() ?? 0;
  const open = (refresh: boolean) =>
    member.ask(fetchAlbumPhotos('all', null, refresh, '', album), 'ALBUM_PHOTOS_FETCH_SUCCESS');
  await open(true);
  // The cover is the first photo that the cached album holds. Loading a second page of the album
  // must not put an older photo in its place.
  const cover = () => getAlbumsMap(state()).get(String(album))?.media?.medias[0]?.id;
  const newest = cover();
  await open(false);
  expect(cover()).toBe(newest);
  const photos = getAlbumPhotoIds(state(), album);
  expect(photos.size).toBe(25);
  // Both pages are needed, as the photo looked for may stand on the second.
  await ask(member, true);
  await ask(member);
  const kept = photosOf(member).find(id => photo(member, id).title === 'Under glass');
  // One photo that the site keeps and one that it deletes: the request ends in a failure, yet the
  // album loses its first photo.
  const chosen = [kept, photos.first()].map(String);
  await member.ask(deleteProfileAlbumPhoto(chosen, album), 'PROFILE_ALBUM_DELETE_PHOTO_FAILURE');
  expect(getAlbumPhotoIds(state(), album)).toEqual(photos.rest());

  await member.ask(editAlbum(album, 'Old regatta'), 'ALBUM_EDIT_SUCCESS');
  expect(getAlbumsMap(state()).get(String(album))?.title).toBe('Old regatta');
  await member.ask(deleteProfileAlbum(album), 'PROFILE_ALBUMS_DELETE_SUCCESS');
  expect(getAlbumsMap(state()).has(String(album))).toBe(false);
});

/**
 * Gives the upload_id, by which later requests name the file when they make a photo or an album of
 * it.
 */
async function upload(member: MemberStore, name: string): Promise<number> {
  const request = mediaUploadRequested(await pickedFile(name), 'image/png', name);
  const { media } = await member.ask(request, 'MEDIA_UPLOAD_SUCCESS');
  return (media as { upload_id: number }).upload_id;
}

test('an album is made of new photos and those that were there, and takes more', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'maya');
  const state = () => member.store.getState();
  await member.ask(fetchHostedPhotos('personal', null, true, '', maya), 'HOSTED_PHOTOS_FETCH_SUCCESS');
  const own = photo(member, state().hostedPhotos.personal.ids.first());
  // New files and photos that are already there go into one array: the upload_id of the first, the
  // attachment_id of the second. The album keeps their order.
  const uploads = [await upload(member, 'jetty.png'), own.attachment_id ?? 0];
  await member.ask(
    createAlbumRequest('my-albums', true, maya, uploads, 'Jetty', 'public'),
    'CREATE_ALBUM_REQUEST_SUCCESS',
  );
  const { album } = state().albums.createAlbum;
  expect(album).toMatchObject({ title: 'Jetty', media: { total_media: 2 } });
  const id = album?.id ?? 0;
  // Titles as the cached album holds them, without loading its photos again. A new photo is titled
  // by its file name without the ending: jetty.png gives jetty.
  const held = () =>
    getAlbumsMap(state())
      .get(String(id))
      ?.media?.medias.map(({ title }) => title);
  expect(held()).toEqual(['jetty', own.title]);

  const path = await pickedFile('rope.png');
  // A photo added to an album goes to its end, unlike uploads to a member's list, which go to the
  // front.
  await member.ask(
    uploadProfileAlbumPhotoRequest('my-albums', true, maya, id, path, 'rope.png', 'image/png'),
    'PROFILE_ALBUM_PHOTO_UPLOAD_REQUEST_SUCCESS',
  );
  expect(held()).toEqual(['jetty', own.title, 'rope']);
  // The other way to add a photo: the file is uploaded beforehand and named by its id. With it the
  // album holds 4: the two it began with, rope and knot.
  const more = { uploadIds: [await upload(member, 'knot.png')], albumId: id, content: '' };
  await member.ask(newPhotosRequest(more), 'PHOTO_NEW_SUCCESS');
  await member.ask(fetchAlbumPhotos('all', null, true, '', id), 'ALBUM_PHOTOS_FETCH_SUCCESS');
  expect(getAlbumPhotoIds(state(), id).size).toBe(4);
});

test('a group’s album is refused to those who may make none', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'maya');
  await site.control.fault({
    match: { method: 'POST', path: 'fenwix/v1/media/albums' },
    times: 1,
    answer: { status: 403, code: 'rest_forbidden', message: 'Only organisers make albums here.' },
  });
  const answer = await member.ask(
    createGroupAlbumRequest('my-albums', true, 7, [], 'Ours', 'public'),
    'GROUP_PHOTOS_ALBUM_REQUEST_FAILURE',
  );
  expect(answer.errorMessage).toBe('Only organisers make albums here.');
  // Nothing is left of the attempt: neither an album nor a loading flag that would stay on.
  expect(member.store.getState().albums.createAlbum).toEqual({ loading: false, success: false });
});

test('photos with a title stand before the others', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'maya');
  await ask(member, true);
  const before = photosOf(member);
  const uploads = [await upload(member, 'one.png'), await upload(member, 'two.png')];
  // Waits for the success of the list, not of the upload: uploadPhotos emits it second, so by then
  // the new ids are in front.
  await member.ask(
    uploadMediaProfilePhotoRequest('my-photos', true, maya, uploads, 'public', 'Two knots'),
    'PROFILE_PHOTOS_REQUEST_SUCCESS',
  );
  // Past the two new photos the list is exactly what it was.
  expect(photosOf(member).skip(2)).toEqual(before);
  expect(photo(member, photosOf(member).first()).title).toBe('Two knots');
});

test('a customer’s screen can comment on a photo, like it and take the comment back', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'ben');
  await ask(member, true);
  const { id, activity_id: post = 0 } = photo(member, photosOf(member).first());
  // The answer brings the comments of the post with the new one last, which is why the next line
  // takes the end of the array.
  const answer = await member.ask(addPhotoComment(post, 'Lovely light'), 'PHOTO_ACTIVITY_LOAD_SUCCESSFUL');
  const [comment] = (answer.response as { id: number }[]).slice(-1);
  const loaded = await member.ask(loadPhotoActivity(post, id), 'PHOTO_ACTIVITY_LOAD_SUCCESSFUL');
  // The photo's id comes back with the comments. One entry means that the photo had no comments
  // before.
  expect(loaded).toMatchObject({ photoId: id, response: [{ id: comment?.id }] });
  await member.ask(photoActivityFavoriteRequest(post, id), 'PHOTO_ACTIVITY_FAVORITE_SUCCESS');
  // Taking a comment back ends in a load as well. The separate load after it shows that the
  // comment is gone from the site.
  await member.ask(photoActivityDeleteRequest(comment?.id ?? 0, post), 'PHOTO_ACTIVITY_LOAD_SUCCESSFUL');
  const after = await member.ask(loadPhotoActivity(post, id), 'PHOTO_ACTIVITY_LOAD_SUCCESSFUL');
  expect(after.response).toEqual([]);
});
