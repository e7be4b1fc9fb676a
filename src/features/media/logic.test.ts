/*
 * Checks the small calculations behind the media screens with plain values, without a store or a
 * site: what can be played, names of saved files, shortened texts, sizes of pictures and tiles,
 * and the removal of a comment. Most are tables whose rows pair an input with its exact result, so
 * a changed limit or rounding shows up here.
 */
import { lonePictureHeight } from '@/kits/files/collage/attachments';
import { shortDescription } from '@/kits/files/description/shortDescription';
import type { ShownMedia } from '@/ui/modals/imageCollection';

import { gridLayout, rowsOf } from './grid/gridLayout';
import { posterSize } from './poster/sizes';
import { withoutComment } from './single/withoutComment';
import { fileNameOf, videoPageOf } from './viewer/pages';

const video = (mime_type: string, url = 'https://a.org/clip'): ShownMedia => ({
  url,
  attachment_data: { meta: { mime_type } },
});

// Types and endings count in capitals too, and a query after the ending does no harm. WebM is the
// one row where the platforms differ; without an address even a known type can't be played.
test.each<[string, ShownMedia, boolean, boolean]>([
  ['MP4', video('video/MP4'), true, true],
  ['WebM', video('video/webm'), true, false],
  ['QuickTime', video('video/quicktime'), true, true],
  ['a stream, whatever its type', video('video/quicktime', 'https://a.org/live.M3U8?x'), true, true],
  ['a file known by its ending', { url: 'https://a.org/clip', ext: 'mp4' }, true, true],
  ['no address', video('video/mp4', ''), false, false],
])('%s plays on Android and iPhones', (_, media, onAndroid, onIos) => {
  expect(videoPageOf(media, 'android').isPlayable).toBe(onAndroid);
  expect(videoPageOf(media, 'ios').isPlayable).toBe(onIos);
});

const full = 'https://a.org/img.v2.jpeg';
// A name is the title and an ending. The ending of the resized files (png) wins over that of the
// full picture (jpeg), and a photo that tells neither gets .jpg. A video without a type gets no
// name at all, not even its title.
test.each<[ShownMedia, string]>([
  [{ title: 'Quay', type: 'photo', attachment_data: { full } }, 'Quay.jpeg'],
  [
    {
      title: 'Quay',
      type: 'photo',
      attachment_data: { full, meta: { sizes: { small: { file: 'a.png' }, large: { file: 'b.png' } } } },
    },
    'Quay.png',
  ],
  [{ type: 'photo', attachment_data: {} }, '.jpg'],
  [{ title: 'Tide', type: 'video', attachment_data: { meta: { mime_type: 'video/mp4' } } }, 'Tide.mp4'],
  [{ title: 'Tide', type: 'video', attachment_data: { meta: { mime_type: 'video/quicktime' } } }, 'Tide.mov'],
  [{ title: 'Tide', type: 'video' }, ''],
])('%j is kept as %p', (media, name) => expect(fileNameOf(media)).toBe(name));

// Eighty characters still pass whole, 81 are cut. A line break shortens even a brief text, within
// its second line; the space after the dots belongs to the result.
test.each([
  ['a'.repeat(80), 'a'.repeat(80)],
  ['a'.repeat(81), `${'a'.repeat(80)}... `],
  ['first\nother', 'first\nothe... '],
  ['first\nother\nthird', 'first\nothe... '],
])('%j is shortened to %j', (text, short) => expect(shortDescription(text)).toBe(short));

// With 295 to fill, 2000 by 1000 gives 295 × 1000 / 2000 = 147.5. The tall one would need 590 and
// is held to 295, the small one isn't enlarged, and a width of 0 gives no height.
test.each([
  [1000, 2000, 295],
  [2000, 1000, 147.5],
  [100, 50, 50],
  [0, 50, undefined],
])('a lone picture of %d by %d stands %p high', (width, height, expected) =>
  expect(lonePictureHeight({ width, height }, 295)).toBe(expected),
);

// Half of 375 is 187.5, rounded down so that two tiles fit; 187 × 9 / 16 = 105.1875. The last row
// may be short.
test('tiles fill the width', () => {
  expect(gridLayout(true, 375)).toEqual({ columns: 2, width: 187, height: 105.1875 });
  expect(rowsOf([1, 2, 3, 4, 5], 4)).toEqual([[1, 2, 3, 4], [5]]);
});

// The window is 320 by 180. A standing poster is bound by the height: 180 × 900 / 1600 = 101.25,
// rounded to 101.
test.each([
  ['lies', { width: 1600, height: 900 }, { width: 320, height: 180 }],
  ['stands', { width: 900, height: 1600 }, { width: 101, height: 180 }],
  ['has no size', { width: 0, height: 0 }, { width: 320, height: 1 }],
])('a poster that %s fits the window', (_, size, expected) =>
  expect(posterSize(size, 320)).toEqual(expected),
);

test('a comment leaves the tree from wherever it stands', () => {
  const tree = [{ id: 1, comments: [{ id: 2, comments: [{ id: 3 }] }] }, { id: 4 }] as never;
  // Makes nested arrays of ids, replies after their comment: the whole tree would be [[1, [2,
  // [3]]], [4]].
  const idsOf = (comments: ReturnType<typeof withoutComment>): unknown =>
    comments.map(({ id, comments: replies = [] }) => [id, ...(idsOf(replies) as unknown[])]);
  // An id given as text finds the number, and the replies go with their comment.
  expect(idsOf(withoutComment(tree, '1', 9))).toEqual([[4]]);
  expect(idsOf(withoutComment(tree, 3, 2))).toEqual([[1, [2]], [4]]);
});
