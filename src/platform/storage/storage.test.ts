import { storage } from './index';

const raw = () => Object.entries(window.localStorage).flat().join('\n');
/** As after a new start of the app: nothing is open yet. */
const reopened = (id: string, key: string) => {
  let again = storage;
  jest.isolateModules(() => {
    again = (require('./index') as { storage: typeof storage }).storage;
  });
  return again.open(id, key);
};

test('keeps values sealed, each store for itself, and does its work at once', () => {
  const mine = storage.open('mine', 'key');
  const other = storage.open('other', 'key');
  mine.set('token', 'très secret ☕');
  mine.set('empty', '');
  other.set('token', 'other');
  expect(mine.get('token')).toBe('très secret ☕');
  expect([mine.get('empty'), mine.get('never')]).toEqual(['', null]);
  expect(raw()).not.toContain('secret');
  expect(storage.open('mine', 'key')).toBe(mine);
  expect(mine.keys().sort()).toEqual(['empty', 'token']);

  mine.clear();
  expect([mine.keys(), other.get('token')]).toEqual([[], 'other']);
});

test('outlives a start; with another key it starts empty and works', () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  storage.open('kept', 'first key').set('a', '1');
  expect(reopened('kept', 'first key').get('a')).toBe('1');
  expect(warn).not.toHaveBeenCalled();

  const store = reopened('kept', 'second key');
  expect([store.get('a'), store.keys()]).toEqual([null, []]);
  expect(warn).toHaveBeenCalledTimes(1);
  store.set('a', '2');
  expect(reopened('kept', 'second key').get('a')).toBe('2');
  warn.mockRestore();
});
