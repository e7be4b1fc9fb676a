/**
 * @jest-environment ./site/testing/environment.ts
 */

import { activityPostExit, newActivityRequest } from '@/kits/posts/actions';
import { logoutSuccess } from '@/kits/session/sessionActions';
import { createMemberStore, type MemberStore } from '@/testing/memberStore';
import { pickedFile as pick } from '@/testing/pickedFile';

import { holdUploads } from './heldUploads';
import { previewDataRequest } from './previewActions';
import {
  documentRemoved,
  documentUploadRequested,
  featuredImageUploadCancelled,
  featuredImageUploadRequested,
  mediaRemoved,
  mediaUploadRequested,
  videoRemoved,
  videoThumbDeleteRequested,
  videoThumbReplaceRequested,
  videoUploadRequested,
} from './uploadActions';

/**
 * The awaited result of startSite, so the type follows whatever that function resolves to.
 */
type Site = Awaited<ReturnType<typeof startSite>>;
/**
 * One site serves all the tests here, while the member's store is made anew for each.
 */
let site: Site;
let ben: MemberStore;

const state = () => ben.store.getState();
const api = 'fenwix/v1';
const refusal = { status: 500, code: 'rest_broken', message: 'Out of order' };
/**
 * The log is asked for every path and then narrowed by address. The slashes on both sides of the
 * kind matter: "media" finds media/upload, but not a longer word that merely contains it.
 */
const sent = async (method: string, kind: string) =>
  (await site.control.log({ match: { method, path: '*' } })).filter(({ url }) => url.includes(`/${kind}/`));
/**
 * Catches a single upload of this kind, and the next one passes. The hold bears the name of the
 * kind, so release('media') lets go what hold('media') caught. With a body, only a request that
 * carries those fields is caught.
 */
const hold = (kind: string, body?: object) =>
  site.control.fault({
    match: { method: 'POST', path: `${api}/${kind}/upload`, body },
    times: 1,
    hold: kind,
  });
const release = (name: string) => site.control.release({ name });
/** Until the site holds the request. */
async function isHeld() {
  // Polls until no fault is left unused, which means that the awaited request has reached the
  // site. A fault that no request ever meets would keep this waiting until the test times out.
  while ((await site.control.unused()).length > 0) await new Promise(resolve => setTimeout(resolve, 10));
}
/** Long enough for an answer that should not come. */
const aWhile = () => new Promise(resolve => setTimeout(resolve, 150));

const clip = Buffer.from('0000ftypisom');

/**
 * Only makes the action and leaves the dispatching to the test. The group is 7 unless told
 * otherwise, which lets a hold single out one photo by its group.
 */
const photo = async (name: string, group = 7) =>
  mediaUploadRequested(await pick(name), 'image/png', name, 'uri', 'activity', group, {
    width: 4,
    height: 3,
  });

/** The test's window doesn't know the size of a form: it gets reports of so many bytes in a thousand. */
function reportWhileSending(loaded: readonly number[]) {
  // The real send is kept and still called, so the request does go out. The reports follow in the
  // same turn, before any answer can arrive. The caller has to restore the spy, or later uploads
  // would get these figures too.
  const { send } = XMLHttpRequest.prototype;
  return jest.spyOn(XMLHttpRequest.prototype, 'send').mockImplementation(function (
    this: XMLHttpRequest,
    body,
  ) {
    send.call(this, body);
    for (const bytes of loaded)
      this.upload.dispatchEvent(
        new ProgressEvent('progress', { lengthComputable: true, loaded: bytes, total: 1000 }),
      );
  });
}

beforeAll(async () => {
  site = await startSite();
});
// The reset comes before the new store. Expectations such as "the first DELETE" or "no DELETE at
// all" count on a log without the requests of an earlier test.
beforeEach(async () => {
  await site.control.reset();
  ben = await createMemberStore(site.url, 'ben');
});

test('photos upload side by side and keep the order in which they were picked', async () => {
  // Only group 8 is held, so the first photo waits while the second, in group 7, passes it.
  await hold('media', { group_id: '8' });
  const [first, second] = [await photo('1.png', 8), await photo('2.png')];
  ben.store.dispatch(first);
  await isHeld();
  await ben.ask(second, 'MEDIA_UPLOAD_SUCCESS');
  // The second photo has left the set and the first is still on its way, so neither waited for the
  // other.
  expect([...state().media.mediaLoading]).toEqual([first.path]);
  // An action without effect, dispatched only to wait for the next success. The waiting has to
  // begin before the release, or the answer could come unnoticed.
  const done = ben.ask({ type: 'NOTHING' }, 'MEDIA_UPLOAD_SUCCESS');
  await release('media');
  await done;
  // The results stand in the order of arrival, and each carries the place in which it was picked.
  // The second photo came first with order 1, the held one after it with order 0.
  expect([...state().media.mediaResult].map(({ path, order }) => [path, order])).toEqual([
    [second.path, 1],
    [first.path, 0],
  ]);
  const [result] = state().media.mediaResult;
  expect(result?.media).toMatchObject({
    upload_id: expect.any(Number),
    local_dimensions: { width: 4, height: 3 },
  });
  // The first entry is that of the second photo, although the held one was dispatched earlier.
  const [request] = await sent('POST', 'media');
  expect(request).toMatchObject({
    body: { component: 'activity', group_id: '7' },
    files: [{ field: 'file', name: '2.png', type: 'image/png', size: 12 }],
  });

  ben.store.dispatch(logoutSuccess());
  expect(state().media.mediaResult.size).toBe(0); // nothing is left for the next member
});

test('a photo that didn’t arrive can be sent again, in its place, or let go', async () => {
  // Two refusals for three uploads: the first two photos fail and the third meets no fault any
  // more.
  await site.control.fault({
    match: { method: 'POST', path: `${api}/media/upload` },
    times: 2,
    answer: refusal,
  });
  const [first, second, third] = [await photo('1.png'), await photo('2.png'), await photo('3.png')];
  await ben.ask(first, 'MEDIA_UPLOAD_FAILURE');
  await ben.ask(second, 'MEDIA_UPLOAD_FAILURE');
  await ben.ask(third, 'MEDIA_UPLOAD_SUCCESS');
  expect([...state().media.mediaFailed.keys()]).toEqual([first.path, second.path]);

  // What is kept for a failed path is an action that can be dispatched again as it is. Were it
  // missing, the stand-by action would upload nothing and the expected success would not come.
  const again = state().media.mediaFailed.get(first.path);
  await ben.ask(again ?? { type: 'NOTHING' }, 'MEDIA_UPLOAD_SUCCESS');
  // This photo never got a record from the site, so it is named by its path and 'uri' instead of
  // by its media.
  await ben.ask(mediaRemoved(second.path, 'uri', true), 'MEDIA_REMOVE_SUCCESS');
  expect(state().media.mediaFailed.size).toBe(0);
  // The repeated photo arrives after the third, yet keeps order 0, so sorting by order puts it
  // back in front.
  expect([...state().media.mediaResult].map(({ path, order }) => [path, order])).toEqual([
    [third.path, 2],
    [first.path, 0],
  ]);
});

test('an uploaded photo leaves the site with a new post, not with an edited one', async () => {
  const upload = async (name: string) => {
    const { media } = await ben.ask(await photo(name), 'MEDIA_UPLOAD_SUCCESS');
    return media as { upload_id: number };
  };
  const [kept, gone, refused] = [await upload('1.png'), await upload('2.png'), await upload('3.png')];
  // The last argument decides whether the site is asked to delete. With false the photo only
  // leaves the composer, as an edited post may still own it.
  await ben.ask(mediaRemoved(kept, 'media', false), 'MEDIA_REMOVE_SUCCESS');
  // Has to be checked here, because the next removal does send a DELETE.
  expect(await sent('DELETE', 'media')).toEqual([]);
  await ben.ask(mediaRemoved(gone, 'media', true), 'MEDIA_REMOVE_SUCCESS');
  expect((await sent('DELETE', 'media'))[0]?.url).toContain(`id=${gone.upload_id}`);
  await site.control.fault({
    match: { method: 'DELETE', path: `${api}/media/upload` },
    times: 1,
    answer: refusal,
  });
  // Even when the site refuses the deletion, the photo is gone from the composer and no longer
  // counts as being removed.
  await ben.ask(mediaRemoved(refused, 'media', true), 'MEDIA_REMOVE_FAILURE');
  expect(state().media).toMatchObject({
    mediaResult: expect.objectContaining({ size: 0 }),
    mediaRemoving: expect.objectContaining({ size: 0 }),
  });
});

test('a video tells how far it is, and stops when it is taken away', async () => {
  const path = await pick('regatta.mp4', clip);
  const still = 'data:image/png;base64,AAAA';
  const request = videoUploadRequested(path, 'video/mp4', 'regatta.mp4', still, 'uri', 'activity');
  // Three reports close together, 10.2, 10.4 and 10.6 percent, and one beyond the total. Only the
  // first becomes a figure, the whole number 10.
  const send = reportWhileSending([102, 104, 106, 2000]);
  const figures: unknown[] = [];
  // The subscriber runs on every change of the store, so it collects many repeats. The Set below
  // keeps each figure once, in the order in which it first appeared.
  const forget = ben.store.subscribe(() => figures.push(state().videos.progress.get(path)));
  await ben.ask(request, 'VIDEO_UPLOAD_SUCCESS');
  forget();
  send.mockRestore();
  expect([...new Set(figures)]).toEqual([undefined, 0, 10]); // the others came within the same moment
  const [result] = state().videos.mediaResult;
  expect(result).toMatchObject({ path, media: { upload_thumb: still } });
  expect(state().videos.progress.size).toBe(0);

  // The same request goes out once more, this time held, so that it can be taken away halfway.
  await hold('video');
  ben.store.dispatch(request);
  await isHeld();
  await ben.ask(videoRemoved(path, 'uri', true), 'VIDEO_REMOVE_SUCCESS');
  await release('video');
  // The late answer gets time to arrive, otherwise the checks below would pass before it could do
  // harm.
  await aWhile();
  expect(state().videos.mediaLoading.size).toBe(0);
  // The one result is that of the first, finished upload. The one taken away added none, and the
  // site has nothing of it to delete.
  expect(state().videos.mediaResult.size).toBe(1);
  expect(await sent('DELETE', 'video')).toEqual([]);
});

test('documents get names that the site takes; a failure is told', async () => {
  // The type is empty, yet the file is sent as application/pdf.
  const document = {
    uri: await pick('plan.pdf'),
    name: 'Fenwix Report 2024 (final).pdf',
    type: '',
    size: 1,
  };
  const answer = await ben.ask(documentUploadRequested(document, 'activity'), 'FILE_UPLOAD_SUCCESS');
  const [request] = await sent('POST', 'document');
  expect(request?.files).toMatchObject([{ name: '--Report-2024-final-.pdf', type: 'application/pdf' }]);
  await ben.ask(documentRemoved(answer.document as { id: number }, true), 'FILE_REMOVE_SUCCESS');
  expect(state().files.documentResult.size).toBe(0);
  await site.control.fault({
    match: { method: 'POST', path: `${api}/document/upload` },
    times: 1,
    answer: refusal,
  });
  await ben.ask(documentUploadRequested(document), 'FILE_UPLOAD_FAILURE');
  // The field holds the message of the refusal, not its code 'rest_broken'.
  expect(state().files).toMatchObject({
    documentErrorMessageCode: 'Out of order',
    documentLoading: expect.objectContaining({ size: 0 }),
  });
  // Failed documents are found by the very object that was sent, so an equal copy would not do as
  // a key.
  const again = state().files.documentFailed.get(document);
  await ben.ask(again ?? { type: 'NOTHING' }, 'FILE_UPLOAD_SUCCESS');
  expect(state().files.documentFailed.size).toBe(0);
});

test('the picture above a post is cancelled for its own group only', async () => {
  const path = await pick('wide.png');
  await site.control.fault({
    match: { path: `${api}/activity/featured-image/upload` },
    times: 1,
    hold: 'featured',
  });
  ben.store.dispatch(featuredImageUploadRequested(path, 'image/png', 'wide.png', 'uri', 3));
  await isHeld();
  // Same path, other group: the upload runs for group 3, so a cancel for group 4 must leave it
  // alone.
  ben.store.dispatch(featuredImageUploadCancelled(path, 4));
  const done = ben.ask({ type: 'NOTHING' }, 'FEATURED_IMAGE_UPLOAD_SUCCESS');
  await release('featured');
  expect(await done).toMatchObject({ path, group_id: 3, media: { upload_id: expect.any(Number) } });
});

test('a video gets another still, from the site or from the phone, and loses it', async () => {
  const video = { id: 5, type: 'video', activity_id: 9 };
  const poster = { path: `${api}/video/:id/poster` };
  // Three answers for three changes: a still from the phone, one the site already has, and the
  // deletion. They are used up by then, so the refusal set further down meets the fourth request.
  await site.control.fault({ match: poster, times: 3, answer: { body: [{ attachment_id: 2 }] } });
  await site.control.fault({ match: { path: `${api}/video/:id` }, times: 3, answer: { body: video } });
  const file = { path: await pick('still.png'), mimeType: 'image/png', name: 'still.png' };
  const request = { ...file, videoId: 5, mediatype: 'file', parentActivityId: 9 } as const;
  const changed = await ben.ask(videoThumbReplaceRequested(request), 'VIDEO_THUMB_REPLACE_SUCCESS');
  expect(changed).toMatchObject({ photo: video, parentActivityId: 9 });
  expect(state().videos).toMatchObject({ updatingPoster: false, updatingPosterSuccess: true });
  // With 'id' the still is already on the site, so only its attachment_id is sent and no file.
  const known = { ...request, mediatype: 'id', attachmentId: 2 } as const;
  await ben.ask(videoThumbReplaceRequested(known), 'VIDEO_THUMB_REPLACE_SUCCESS');
  await ben.ask(videoThumbDeleteRequested(known), 'VIDEO_THUMB_DELETE_SUCCESS');
  // A replacement sets this flag to true, and a deletion leaves it false.
  expect(state().videos.updatingPosterSuccess).toBe(false);
  const [first, ...others] = await site.control.log({ match: poster });
  expect(first?.files).toMatchObject([{ field: 'file', name: 'still.png' }]);
  expect(others.map(({ method, body }) => [method, body])).toEqual([
    ['POST', { attachment_id: 2 }],
    ['DELETE', { attachment_id: 2 }],
  ]);
  await site.control.fault({ match: poster, times: 1, answer: refusal });
  await ben.ask(videoThumbReplaceRequested(known), 'VIDEO_THUMB_REPLACE_FAILURE');
  expect(state().videos).toMatchObject({ updatingPoster: false, updatingPosterError: 'Out of order' });
});

describe('leaving the composer', () => {
  test('takes back what was uploaded and forgets what was on its way', async () => {
    const { media } = await ben.ask(await photo('1.png'), 'MEDIA_UPLOAD_SUCCESS');
    await hold('media');
    ben.store.dispatch(await photo('2.png'));
    await isHeld();
    // The finished photo is deleted on the site. The second is still held and has no id to delete
    // by.
    await ben.ask(activityPostExit(), 'MEDIA_REMOVE_SUCCESS');
    expect((await sent('DELETE', 'media'))[0]?.url).toContain(
      `id=${(media as { upload_id: number }).upload_id}`,
    );

    // This one is dispatched right before leaving, with no wait between, so the exit meets an
    // upload that has only just begun. Neither it nor the held one may show up after the release.
    ben.store.dispatch(await photo('3.png'));
    ben.store.dispatch(activityPostExit());
    await release('media');
    await aWhile();
    expect(state().media).toMatchObject({
      mediaLoading: expect.objectContaining({ size: 0 }),
      mediaResult: expect.objectContaining({ size: 0 }),
    });
  });

  test('also stops a document: its failure would stand in the next composer', async () => {
    // Held and refused at once: the failure comes only after the composer has been left.
    await site.control.fault({
      match: { method: 'POST', path: `${api}/document/upload` },
      times: 1,
      hold: 'document',
      answer: refusal,
    });
    const document = { uri: await pick('plan.pdf'), name: 'plan.pdf', type: '', size: 1 };
    ben.store.dispatch(documentUploadRequested(document, 'activity'));
    await isHeld();
    await ben.ask(activityPostExit(), 'FILE_RESET');
    await release('document');
    await aWhile();
    expect(state().files.documentFailed.size).toBe(0);
  });

  test('leaves what a composer below still shows', async () => {
    const { media } = await ben.ask(await photo('1.png'), 'MEDIA_UPLOAD_SUCCESS');
    // The callback names the uploads that another composer still uses. As long as it is
    // registered, leaving empties the state but sends no DELETE.
    const close = holdUploads(() => [(media as { upload_id: number }).upload_id]);
    await ben.ask(activityPostExit(), 'MEDIA_RESET');
    await aWhile();
    expect(await sent('DELETE', 'media')).toEqual([]);
    // Ends the claim, so that it doesn't outlast this test.
    close();
  });

  test('leaves the uploads to a post that is being sent', async () => {
    const { media } = await ben.ask(await photo('1.png'), 'MEDIA_UPLOAD_SUCCESS');
    // Not awaited yet: the post has to be under way when the composer is left. Deleting the photo
    // now would take it from that post.
    const posted = ben.ask(newActivityRequest({ content: 'Look', medias: [media!] }), 'ACTIVITY_NEW_SUCCESS');
    ben.store.dispatch(activityPostExit());
    expect((await posted).data).toMatchObject({ bp_media_ids: [expect.any(Object)] });
    expect(await sent('DELETE', 'media')).toEqual([]);
  });

  test('leaves them to a post that may have arrived', async () => {
    const { media } = await ben.ask(await photo('1.png'), 'MEDIA_UPLOAD_SUCCESS');
    const match = { method: 'POST', path: `${api}/activity` };
    // The answer is HTML, so the app reports a failure although the post may exist. Its photos
    // therefore stay on the site.
    await site.control.fault({ match, times: 1, answer: { html: true }, done: true });
    await ben.ask(newActivityRequest({ content: 'Look', medias: [media!] }), 'ACTIVITY_NEW_FAIL');
    await ben.ask(activityPostExit(), 'MEDIA_RESET');
    await aWhile();
    expect(await sent('DELETE', 'media')).toEqual([]);
  });
});

test('the latest link gets its preview; a refused one is no longer waited for', async () => {
  const url = `${new URL('/article', site.outsideUrl)}`;
  // Not awaited, so the next link overtakes it while it is still being looked up.
  ben.store.dispatch(previewDataRequest('https://example.org/older', 'activity'));
  await ben.ask(
    previewDataRequest('https://www.youtube.com/watch?v=dQw4w9WgXcQ', 'activity'),
    'PREVIEW_DATA_SUCCESS',
  );
  expect(state().preview.previewResult.first()).toMatchObject({ wp_embed: true });
  await ben.ask(previewDataRequest(`${url}-missing`, 'forums'), 'PREVIEW_DATA_FAILURE');
  // The refused link has left the set, while the overtaken one is still listed.
  expect([...state().preview.previewLoading]).toEqual(['https://example.org/older']);
});
