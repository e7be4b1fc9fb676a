/*
 * Checks the functions behind the choice fields by replaying presses, each on the result of the
 * one before, and by reading a picker's entries off a record.
 */
import { nextSelection, pickerItems, tickOption } from './choices';

// The last case runs [1], then [3, 1], then [3].
test.each([
  ['one of several, in turn', false, [2, 0, 0], [0]],
  ['several, the newest first', true, [1, 3], [3, 1]],
  ['several, one taken back', true, [1, 3, 1], [3]],
])('choosing %s', (_name, isMultiple, presses, expected) => {
  const chosen = presses.reduce<readonly number[]>((now, press) => nextSelection(now, press, isMultiple), []);
  expect(chosen).toEqual(expected);
});

// With several allowed, the second press on 0 unticks it; with one only, the second press on 2
// leaves it ticked.
test.each([
  ['several', true, [0, 2, 0], [false, false, true]],
  ['one only', false, [0, 2, 2], [false, false, true]],
])('ticking %s', (_name, allowMultiple, presses, expected) => {
  const options = ['A', 'B', 'C'].map((name, id) => ({ id, name, checked: false, value: name }));
  const ticked = presses.reduce((now, id) => tickOption(now, { id, name: '' }, allowMultiple), options);
  expect(ticked.map(({ checked }) => checked)).toEqual(expected);
  expect(ticked[1]).toMatchObject({ name: 'B', value: 'B' });
  // Ticking must copy the options, not change the caller's.
  expect(options.some(({ checked }) => checked)).toBe(false);
});

// JavaScript lists integer-like keys first, in ascending order, wherever they were written.
test('a picker lists numbers in their order, then names as they came; the empty text is the way back', () => {
  const items = pickerItems({ 14: 'Two weeks', none: '', 1: 'One day', 7: 'One week' }, 'None');
  expect(items.map(({ value, label }) => `${value} ${label}`)).toEqual([
    '1 One day',
    '7 One week',
    '14 Two weeks',
    'none None',
  ]);
});
