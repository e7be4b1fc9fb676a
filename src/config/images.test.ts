/*
 * Checks how configured pictures become sources to draw, and how one of several sizes is picked.
 * Both functions are called directly with rows of input and expected output. Nothing is shared or
 * changed between the tests, so their order is free.
 */
import { staticConfig } from './build/staticConfig';
import type { ConfigImage } from './build/types';
import { getBestImageVariant, sourceFromConfigImage } from './images';

// The size goes in as height 10, then width 20. A row without an address expects undefined itself,
// not a source with an empty address.
test.each<[what: string, image: ConfigImage | null | undefined, uri: unknown]>([
  ['nothing', undefined, undefined],
  ['an empty text', '', undefined],
  ['an address', 'https://a.org/a.png', 'https://a.org/a.png'],
  ['another text', 'a.png', undefined],
  ['a record with an address', { url: 'https://a.org/a.png' }, 'https://a.org/a.png'],
  ['data', { data: 'AAAA', format: 'png' }, 'data:image/png;base64,AAAA'],
  ['data of no known format', { data: 'AAAA' }, undefined],
  ['no logo', staticConfig.login_logo, undefined],
  ['a name that isn’t shipped', { staticName: 'constructor' }, undefined],
])('%s', (_what, image, uri) =>
  expect(sourceFromConfigImage(image, 10, 20)).toEqual(uri && { uri, height: 10, width: 20 }),
);

test('the app’s own pictures by name', () =>
  expect(sourceFromConfigImage(staticConfig.splash_screen_img)).toBeDefined());

// At 72, both 48 and 96 are 24 away, and the smaller wins.
test.each<[size: number, variants: Record<string, string> | undefined, picture: string | undefined]>([
  [96, { 24: 's', 48: 'm', 96: 'l' }, 'l'],
  [120, { 24: 's', 48: 'm', 96: 'l' }, 'l'],
  [72, { 24: 's', 48: 'm', 96: 'l' }, 'm'],
  [500, { thumb: 't' }, 't'],
  [50, { full: 'f', 48: 'm' }, 'm'],
  [50, {}, undefined],
  [50, undefined, undefined],
])('the picture nearest to %d of %p', (size, variants, picture) =>
  expect(getBestImageVariant(variants, size)).toBe(picture),
);
