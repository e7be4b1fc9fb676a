/*
 * Pins the numbers of the tile layout and of both ways to fit a picture. The layout cases pass
 * false for the large screen, so the device running them doesn't matter.
 */
import { fitIntoColumn, fitIntoWindow } from './pictureFit';
import { layoutOf } from './tiles';

// Seven pictures give four tiles and five videos three: what goes beyond is not laid out.
test.each([
  { count: 0, isVideo: false, tiles: [] },
  { count: 1, isVideo: false, tiles: ['100% 220'] },
  { count: 2, isVideo: false, tiles: ['50% 220', '50% 220'] },
  { count: 3, isVideo: false, tiles: ['100% 220', '50% 110', '50% 110'] },
  { count: 7, isVideo: false, tiles: ['100% 220', '33.333333% 90', '33.333333% 90', '33.333333% 90'] },
  { count: 5, isVideo: true, tiles: ['100% 220', '50% 110', '50% 110'] },
])('$count pictures or videos ($isVideo)', ({ count, isVideo, tiles }) => {
  expect(layoutOf(count, isVideo, false).map(({ width, height }) => `${String(width)} ${height}`)).toEqual(
    tiles,
  );
});

test('a picture of known size stands whole in a post and cropped in a comment', () => {
  // The window is relatively taller than the picture, so the width decides: 390 * 0.75 = 292.5,
  // which is then divided by 1.11 in a post or by 2 in a comment.
  const [picture, phone] = [
    { width: 1600, height: 1200 },
    { width: 390, height: 800 },
  ];
  expect(fitIntoWindow(picture, false, phone)).toMatchObject({ height: 292.5 / 1.11, resizeMode: 'contain' });
  expect(fitIntoWindow(picture, true, phone)).toMatchObject({ height: 292.5 / 2, resizeMode: 'cover' });
  // An upright one is as high as the window at most.
  expect(fitIntoWindow({ width: 400, height: 4000 }, false, phone)).toMatchObject({ height: 800 / 1.11 });
});

// With four tiles the width loses 2 points, 350 to 348. The upright one is cut to 310 high, hence
// 155 wide. The small one isn't enlarged, as both sides exceed 44.
test.each([
  { picture: '1600x1200', tiles: 4, size: [348, 262.5] },
  { picture: '600x1200', tiles: 1, size: [155, 310] },
  { picture: '100x50', tiles: 1, size: [100, 50] },
])('a measured picture of $picture fits into the column', ({ picture, tiles, size }) => {
  const [width = 0, height = 0] = picture.split('x').map(Number);
  const found = fitIntoColumn({ width, height }, 350, tiles);
  expect([found.width, found.height]).toEqual(size);
});
