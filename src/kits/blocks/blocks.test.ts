/*
 * Checks the functions behind the drawing of blocks: lengths and styles, letter colours, duotone
 * matrices, picture sizes, HTML of texts, embedded frames and the paths that widgets ask for.
 * Nothing is rendered; the helpers are called with small records and their plain results are
 * compared. Text sizes that depend on the screen are computed from `window.innerHeight`, so they
 * don't rest on a certain height of the test environment.
 */
import type { BlockRecord } from '@/records/pages';

import { convertUnitLengthToNativeLength, getSizeWithUnit } from './blockLengths';
import {
  calculateBorderRadius,
  calculateResponsiveImageWidth,
  cleanBlockStyle,
  duotoneOf,
  getColorClasses,
} from './blockStyle';
import { isVideoEmbed } from './blockTable';
import { paragraphHtml, withoutLetterSpacing } from './blockTexts';
import { coveringPicture } from './CoverBlock';
import { widgetPath } from './data/widgetRequests';
import { frameSource } from './EmbedBlock';
import { galleryRows } from './GalleryBlock';
import { imageSize } from './ImageBlock';
import { letterColor, readableBlock, surroundingsIn } from './readableBlock';

// A row holds a value, its length and its size as a text. The two differ: 1.5rem is 24 as a
// length, 16 for each rem, but as a text it grows with the window's height. `50%` and `auto` have
// no length, and as a text they fall back to 17.
test.each([
  ['1.5rem', 24, 1.5 * window.innerHeight * 0.021],
  ['1.5em', 24, 1.5 * window.innerHeight * 0.0232],
  ['20px', 20, 20],
  ['100vh', window.innerHeight, window.innerHeight],
  ['50%', null, 17],
  ['12', null, 12],
  ['auto', null, 17],
  [0, null, 0],
  [9, 9, 9],
  [undefined, null, undefined],
])('%s is %s points as a length and %s as the size of a text', (value, length, size) => {
  expect(getSizeWithUnit(value)).toBe(length);
  expect(convertUnitLengthToNativeLength(value)).toBe(size);
});

test('styles of the editor become styles of the app', () => {
  // The line height follows from the font size, 20 * 1.47 = 29.4, and not from the 30 that was
  // given.
  expect(cleanBlockStyle({ align: 'left', gradient: 'x', fontSize: '20px', lineHeight: 30 })).toEqual({
    fontSize: 20,
    lineHeight: 20 * 1.47,
  });
  // `auto` is no number, so `zIndex` goes. Without a font size 17 is taken.
  expect(cleanBlockStyle({ opacity: '0.5', zIndex: 'auto', borderWidth: '2px' })).toEqual({
    opacity: 0.5,
    borderWidth: 2,
    fontSize: 17,
    lineHeight: 17 * 1.47,
  });
  // An empty list counts as no styles and still gets the usual text size.
  expect(cleanBlockStyle([])).toEqual({ fontSize: 17, lineHeight: 17 * 1.47 });
  expect(cleanBlockStyle({ radius: { topLeft: '4px' } })).toMatchObject({
    borderTopLeftRadius: 4,
    borderBottomRightRadius: 0,
  });
  // A percentage is taken of `base`: half of 300 is 150.
  expect(calculateBorderRadius('50%', { base: 300 })).toEqual({ borderRadius: 150 });
  // Called directly, the function returns just the corner it was given and drops the unknown key;
  // the zeros for other corners appear only in the result of `cleanBlockStyle`.
  expect(calculateBorderRadius({ topLeft: '10px', other: 3 })).toEqual({ borderTopLeftRadius: 10 });
  // A gradient can't colour letters, so `dusk` gets no class.
  expect(getColorClasses({ sand: '#f4e7cf', dusk: 'linear-gradient(red, blue)' })).toEqual({
    'has-sand-color': { color: '#f4e7cf' },
  });
});

/**
 * What a group passes on to the blocks inside it, starting from empty surroundings.
 */
const group = (style: object, type = 'core/group') => surroundingsIn({ type, style } as BlockRecord, {});
test.each([
  ['a light ground of the page, on a dark site', { backgroundColor: '#f4e7cf' }, {}, '#000000'],
  ['a dark group', {}, group({ backgroundColor: '#14324a' }), '#ffffff'],
  ['a group with a colour for its letters', {}, group({ gradient: 'x', textColor: '#f4e7cf' }), '#f4e7cf'],
  ['a cover’s shade', {}, group({}, 'core/cover'), '#ffffff'],
  ['an own colour that can be read', { color: '#ffd000' }, group({ backgroundColor: '#14324a' }), '#ffd000'],
])('letters can be read on %s', (_where, style, around, expected) => {
  const block = { type: 'core/list', style } as BlockRecord;
  // The usual colour is picked to be hard to read on the ground in question: light where black is
  // expected, dark elsewhere. A function that just returned it would fail.
  const usual = expected === '#000000' ? '#e3e9ee' : '#22343c';
  const color = letterColor(block, around, usual);
  const drawn = readableBlock(block, color, usual);
  expect(drawn.style).toMatchObject({ color: expected });
  expect(readableBlock(block, color, usual)).toBe(drawn); // another record would draw anew
});

test('of two colours light places get the one, dark places the other', () => {
  const matrix = duotoneOf({ duotone: { highlights: '#ff8000', shadows: '#003366' } }) ?? [];
  const paint = (brightness: number) =>
    [0, 5, 10].map(row => {
      // A row has factors for red, green, blue and alpha, then an offset. For a grey the three
      // colour factors add up, so brightness 1 must give the highlight and 0, where the offset
      // alone is left, the shadow.
      const [r = 0, g = 0, b = 0, , start = 0] = matrix.slice(row, row + 5);
      return Math.round(((r + g + b) * brightness + start) * 255);
    });
  expect([paint(1), paint(0)]).toEqual([
    [255, 128, 0],
    [0, 51, 102],
  ]);
  expect(duotoneOf('#ff8000')).toBeUndefined();
});

test('pictures find their size', () => {
  const space = { base: 345, isFull: false };
  expect(imageSize({ width: '200px', height: '100px' }, space)).toEqual({ width: 200, height: 100 });
  // Wider than the 345 there are, so both sides shrink: 250 * 345 / 500 = 172.5.
  expect(imageSize({ width: '500px', height: '250px' }, space)).toEqual({ width: 345, height: 172.5 });
  expect(imageSize({ width: '300px', height: 'auto' }, space)).toEqual({ width: 300, height: undefined });
  const middle = { x: '50%', y: '50%' };
  // The larger ratio wins, 500 / 800 = 0.625, so the width becomes 750. Of the 405 points too
  // many, 50% lie to the left: -202.5.
  expect(coveringPicture({ width: 345, height: 500 }, { width: 1200, height: 800 }, middle)).toEqual({
    width: 750,
    height: 500,
    marginTop: 0,
    marginLeft: -202.5,
  });
  // Seven pictures in three columns leave the last one alone in its row, where it gets the whole
  // width.
  expect([0, 3, 6].map(index => calculateResponsiveImageWidth(7, index, 3, 345))).toEqual([105, 105, 345]);
  const item = { attribute: { url: 'a', sizes: { width: 0 } } };
  // Two of 165 leave 15 for the space between them; the third stands alone and fills its row.
  const rows = galleryRows([item, item, item], 2, 345, false);
  expect(rows.map(row => row.map(({ width, height }) => [width, height]))).toEqual([
    [
      [165, 165],
      [165, 165],
    ],
    [[345, 345]],
  ]);
});

test('spacings between letters go, the words around them stay', () => {
  // Only spacings in rem are taken out, so this one in px stays.
  expect(withoutLetterSpacing('<h2 style="letter-spacing:2px">Premium courses</h2>')).toBe(
    '<h2 style="letter-spacing:2px">Premium courses</h2>',
  );
  expect(withoutLetterSpacing('<p style="letter-spacing:0.1rem;color:red">Lorem</p>')).toBe(
    '<p style="color:red">Lorem</p>',
  );
  expect(paragraphHtml('the end</p>')).toBe('<p>the end</p>');
  expect(paragraphHtml('<p id="a" class="b" onclick="c()">All</p>')).toBe('<p class="b">All</p>');
});

// Entities in the address are decoded and one without a protocol gets https. A script address, or
// a text without a frame, gives undefined.
test.each([
  ['<iframe width="1" src="https://a.org/b?c=1&amp;d=2"></iframe>', 'https://a.org/b?c=1&d=2'],
  ["<p>x</p><iframe src='//a.org/b'></iframe>", 'https://a.org/b'],
  ['<iframe src="javascript:alert(1)"></iframe>', undefined],
  ['<blockquote>words</blockquote>', undefined],
])('%s frames %s', (render, src) => expect(frameSource(render)).toBe(src));

test.each([
  ['https://www.youtube.com/watch?v=abcdefghijk', true],
  ['https://www.youtube.com/playlist?list=1', false],
  ['https://vimeo.com/76979871', true],
  ['https://example.org/a.mp4?b', true],
  ['https://example.org/article', false],
])('%s plays as a video: %s', (src, isVideo) => expect(isVideoEmbed(src)).toBe(isVideo));

// Lists become one `name[]` pair for each value. The user's id, 4, appears in the query for
// courses but not in the one for posts.
test.each<[BlockRecord['type'], string, Record<string, unknown>, string]>([
  [
    'fxapp/posts',
    '/wp/v2/posts',
    { categories: [3, 5], search: '' },
    '?categories[]=3&categories[]=5&_embed=true',
  ],
  [
    'fxapp/mp-courses',
    '/mp/v1/courses',
    { include: [3, 9, 12] },
    '?include[]=3&include[]=9&include[]=12&user_id=4&per_page=3',
  ],
  ['fxapp/groups', '/fenwix/v1/groups', {}, ''],
])('%s asks for its content', (type, route, request_params, query) =>
  expect(widgetPath({ type, data: { data_source: { route, request_params } } }, 4)).toBe(route + query),
);
