/*
 * Runs the helpers for records, lists and timers on small inputs. The table computes its results
 * while the tests are being collected, and one shared check compares them by content. Merging,
 * debouncing and ids have tests of their own, since they depend on object identity, on a clock or
 * on chance.
 */
import {
  checkPathAtMultipleLevels,
  debounce,
  deepMerge,
  fromPhp,
  getCountFromHeaders,
  getOrDefault,
  parseIntSafe,
  removeDuplicates,
  removeEmptyValues,
  runOrDefault,
  uuid,
} from './records';

/**
 * An empty text and a zero pass `??` as values; the null owner makes way for the fallback.
 */
const group = { name: '', count: 0, owner: null as { id: number } | null };
const error = { response: { data: { code: 'rest_no_route' } } };
/**
 * The record itself is looked at first, then what each step of the path leads to: in `error` the
 * code turns up after two.
 */
const isNoRoute = (record: unknown, ...path: string[]) =>
  checkPathAtMultipleLevels(record, 'rest_no_route', 'code', path);

test.each<[what: string, result: unknown, expected: unknown]>([
  ['empty text stays', getOrDefault(group)(({ name }) => name, 'x'), ''],
  ['null gives the fallback', getOrDefault(group)(({ owner }) => owner?.id, 7), 7],
  ['absent record', getOrDefault<typeof group>(undefined)(({ count }) => count, 7), 7],
  ['computation that throws', runOrDefault(() => JSON.parse('{') as string, 'x'), 'x'],
  ['total of a list', getCountFromHeaders({ 'x-wp-total': '12' }), 12],
  ['no total', getCountFromHeaders(null), 0],
  ['number in a text', parseIntSafe('12 replies'), 12],
  ['part of a number', parseIntSafe(12.9), 12],
  ['no number', parseIntSafe('many', -1), -1],
  ["PHP's empty record", fromPhp([]), {}],
  [
    'empty fields',
    removeEmptyValues({ a: '', b: null, c: 0, d: false, e: [], f: {} }),
    { c: 0, d: false, e: [], f: {} },
  ],
  [
    'empty fields, strictly',
    removeEmptyValues({ a: '', c: 0, e: [], f: {}, g: [0] }, true),
    { c: 0, g: [0] },
  ],
  ['duplicates', removeDuplicates(['b', 12, 'b', '12', 12]), ['b', 12, '12']],
  ['code on the way', isNoRoute(error, 'response', 'data'), true],
  ['path that breaks off', isNoRoute({ response: {} }, 'response', 'data', 'more'), false],
  ['no record', isNoRoute('rest_no_route'), false],
])('%s', (_what, result, expected) => expect(result).toEqual(expected));

test('merging leaves the inputs and untouched branches as they are', () => {
  const colors = { text: '#000' };
  const target = { colors, sizes: { a: 1, b: [1, 2] }, name: 'x' };
  // Parsed JSON holds `__proto__` as a field of its own, which an object literal would not, so the
  // merge really meets the name it must skip.
  const source = JSON.parse('{"sizes":{"b":[3]},"name":null,"__proto__":{"isAdmin":true}}') as object;
  const merged = deepMerge(target, source);
  expect(merged).toEqual({ colors, sizes: { a: 1, b: [3] }, name: null });
  expect(merged.colors).toBe(colors);
  expect(target.sizes.b).toEqual([1, 2]);
  expect(merged).not.toHaveProperty('isAdmin');
  // An undefined field is skipped and equal colors give back the old branch, so nothing is copied
  // and the target itself returns.
  expect(deepMerge(target, { name: undefined, colors: { text: '#000' } })).toBe(target);
});

test('a burst of calls runs once: at its end, or at its start', () => {
  jest.useFakeTimers();
  const late: string[] = [];
  const early: string[] = [];
  const runLate = debounce((text: string) => void late.push(text), 100);
  const runEarly = debounce((text: string) => void early.push(text), 100, true);
  // Calls come at 0, 60 and 120 ms, each restarting the 100 ms wait. The clock then stands at 180,
  // and the last timer is due at 220: hence the 40 ms below, after which "d" begins a new burst.
  for (const text of ['a', 'b', 'c']) {
    runLate(text);
    runEarly(text);
    jest.advanceTimersByTime(60);
  }
  expect([late, early]).toEqual([[], ['a']]);
  jest.advanceTimersByTime(40);
  runEarly('d');
  expect([late, early]).toEqual([['c'], ['a', 'd']]);
  jest.useRealTimers();
});

test('ids are random', () => {
  expect(uuid()).toMatch(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/);
  expect(uuid()).not.toBe(uuid());
});
