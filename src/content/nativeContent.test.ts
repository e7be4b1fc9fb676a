/*
 * Checks the joined text to the blank.
 */
import { concatNativeContent } from './nativeContent';

// Links give "a b " and their block one blank more. The button's address "c" wins over its render
// "d"; columns have a list as data, so their render "e" is used.
test.each<[what: string, result: string, expected: string]>([
  ['no blocks', concatNativeContent(), ''],
  ['empty paragraph', concatNativeContent([{ type: 'core/paragraph' }]), ' '],
  [
    'blocks',
    concatNativeContent([
      {
        type: 'fxapp/qlinks',
        data: {
          quick_links: [
            { icon: {}, data: { title: 'A', url: 'a' } },
            { icon: {}, data: { title: 'B', url: 'b' } },
          ],
        },
      },
      { type: 'core/button', data: { url: 'c' }, render: 'd' },
      { type: 'core/columns', data: [[]], render: 'e' },
    ]),
    'a b  c e ',
  ],
])('%s', (_what, result, expected) => expect(result).toBe(expected));
