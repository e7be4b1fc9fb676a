/**
 * @jest-environment ./site/testing/environment.ts
 */
import { getActivityById } from '../activity/selectors';
import { createMemberStore, type MemberStore } from '../activity/testing/memberStore';
import {
  deleteProfileAlbum,
  deleteProfileAlbumPhoto,
  editAlbum,
  fetchAlbumPhotos,
  fetchAllAlbums,
} from './albums/albumActions';
import { getAlbumIds, getAlbumPhotoIds } from './albums/albumSlices';
import { getAlbumsMap } from './cache/albumsCache';
import { getMediaById } from './cache/mediaCache';
import { deleteProfilePhoto, mediaDetailsRequest, mediaPageRequests } from './lists/listActions';
import { getOwnerMediaIds } from './lists/ownerLists';
import { register } from './register';
import {
  albumTreeRequest,
  deletePhotos,
  fetchHostedPhotos,
  mediaUpdateRequest,
  movePhotosRequest,
  photoActivityFetchRequest,
} from './single/mediaActions';

register();

const maya = 3;
const photosOf = ({ store }: MemberStore) => getOwnerMediaIds(store.getState(), 'profilePhotos', maya);
const photo = ({ store }: MemberStore, id: number | undefined) => {
  const record = getMediaById(store.getState())(String(id));
  if (!record) throw new Error(`No photo ${id}`);
  return record;
};

const ask = (member: MemberStore, refresh?: boolean) =>
  member.ask(
    mediaPageRequests.profilePhotos('my-photos', null, refresh, '', maya),
    'PROFILE_PHOTOS_REQUEST_SUCCESS',
  );

test('a member’s photos come page by page, and go when they are deleted', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'maya');
  await ask(member, true);
  expect(photosOf(member).size).toBe(32);
  await ask(member);
  const ids = photosOf(member);
  expect(ids.size).toBe(33);
  const kept = ids.find(id => photo(member, id).title === 'Under glass') ?? 0;
  const others = ids.filter(id => id !== kept).take(2);
  const chosen = [kept, ...others].map(String);

  const answer = await member.ask(
    deleteProfilePhoto(chosen, 'my-photos', true, maya),
    'PROFILE_PHOTOS_DELETE_FAILURE',
  );
  expect(answer.errorMessage).toBe('This photo is part of the exhibition.');
  expect(photosOf(member)).toEqual(ids.filter(id => !others.includes(id)));
  await ask(member, true);
  expect(photosOf(member).size).toBe(31);
});

test('a photo is described, and what the site refuses is taken back', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'maya');
  await ask(member, true);
  const first = photo(member, photosOf(member).first());
  const shown = () => photo(member, first.id).description;

  const saved = member.ask(mediaUpdateRequest(first, { content: 'Blue' }), 'MEDIA_UPDATE_SUCCESS');
  expect(shown()).toBe('Blue');
  await saved;
  expect(shown()).toBe('Blue');

  const tomas = await createMemberStore(site.url, 'nia');
  await ask(tomas, true);
  const refused = tomas.ask(mediaUpdateRequest(first, { content: 'Mine' }), 'MEDIA_UPDATE_FAILURE');
  expect(photo(tomas, first.id).description).toBe('Mine');
  await refused;
  expect(photo(tomas, first.id).description).toBe(first.description);
});

test('each photo has a post of its own to comment on', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'ben');
  await ask(member, true);
  const { id, activity_id: activityId = 0 } = photo(member, photosOf(member).first());
  member.store.dispatch(photoActivityFetchRequest(0, id));
  expect(member.store.getState().photos.photoActivity.fetchActivityInProgress.size).toBe(0);
  await member.ask(photoActivityFetchRequest(activityId, id), 'PHOTO_ACTIVITY_FETCH_SUCCESS');
  expect(getActivityById(member.store.getState())(String(activityId))).toMatchObject({ can_comment: true });
  await member.ask(photoActivityFetchRequest(1, id), 'PHOTO_ACTIVITY_FETCH_FAILURE');
  expect(member.store.getState().photos.photoActivity.fetchActivityError.has(id)).toBe(true);
});

test('photos outside albums can be moved into one', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'maya');
  const hosted = () => member.store.getState().hostedPhotos.personal;
  const load = fetchHostedPhotos('personal', null, true, '', maya);
  await member.ask(load, 'HOSTED_PHOTOS_FETCH_SUCCESS');
  const before = hosted().ids;
  await member.ask(albumTreeRequest({ all: 1, user_id: maya }), 'ALBUMS_TREE_SUCCESS');
  const album = member.store.getState().photos.albumTree.tree?.[0];
  const move = movePhotosRequest({ uploadIds: [before.first() ?? 0], albumId: album?.id });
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
    member.ask(mediaPageRequests.globalPhotos(scope, null, true), 'GLOBAL_PHOTOS_FETCH_SUCCESS');
  await load('all');
  await load('personal');
  expect(lists().all.count).toBeGreaterThan(lists().personal.count);
  const own = photo(member, lists().personal.ids.first());
  await member.ask(deletePhotos([own.id], own.activity_id), 'PHOTOS_DELETE_SUCCESS');
  expect(getMediaById(member.store.getState())(String(own.id))).toBeUndefined();
  expect(getActivityById(member.store.getState())(String(own.activity_id))).toBeUndefined();
});

test('albums are opened, renamed, emptied and deleted', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'maya');
  const state = () => member.store.getState();
  const load = (refresh: boolean) =>
    member.ask(
      fetchAllAlbums('userId')('my-albums', null, refresh, '', maya),
      'PROFILE_PHOTOS_ALBUM_REQUEST_SUCCESS',
    );
  await load(true);
  await load(false);
  expect(getAlbumIds(state(), 'userId', maya).size).toBe(11);

  const album = getAlbumIds(state(), 'userId', maya).first() ?? 0;
  const open = (refresh: boolean) =>
    member.ask(fetchAlbumPhotos('all', null, refresh, '', album), 'ALBUM_PHOTOS_FETCH_SUCCESS');
  await open(true);
  await open(false);
  const photos = getAlbumPhotoIds(state(), album);
  expect(photos.size).toBe(25);
  const gone = String(photos.first());
  await member.ask(deleteProfileAlbumPhoto([gone], album), 'PROFILE_ALBUM_DELETE_PHOTO_SUCCESS');
  expect(getAlbumPhotoIds(state(), album)).toEqual(photos.rest());

  await member.ask(editAlbum(album, 'Old regatta'), 'ALBUM_EDIT_SUCCESS');
  expect(getAlbumsMap(state()).get(String(album))?.title).toBe('Old regatta');
  await member.ask(deleteProfileAlbum(album), 'PROFILE_ALBUMS_DELETE_SUCCESS');
  expect(getAlbumsMap(state()).has(String(album))).toBe(false);
});
