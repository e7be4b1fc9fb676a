import { room } from './holding';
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

test('on a full phone a few words outlast the app’s end; of a long text the next start has what was kept last', async () => {
  const room = (value: string) => window.sessionStorage.setItem('platform-room', value);
  const store = reopened('full', 'key');
  store.set('lock', 'off');
  room('none');
  const long = 'long '.repeat(1000);
  expect([store.set('lock', 'on'), store.set('draft', 'short'), store.set('gone', 'x')]).toEqual([
    true,
    true,
    true,
  ]);
  expect([store.set('draft', long), store.get('draft')]).toEqual([false, long]);
  store.remove('gone');
  const next = reopened('full', 'key');
  expect([next.get('lock'), next.get('draft'), next.get('gone')]).toEqual(['on', 'short', null]);
  await expect(next.write('lock', 'off')).rejects.toMatchObject({ code: 'disk_full' });
  expect(next.get('lock')).toBe('on');
  next.set('draft', long);
  room('some');
  window.dispatchEvent(new Event('pagehide'));
  expect(reopened('full', 'key').get('draft')).toBe(long);
  window.dispatchEvent(new Event('pageshow'));
  next.set('lock', 'off');
  expect(reopened('full', 'key').get('lock')).toBe('off');
});

test('what waits for room is written once there is some, and only then the phone counts as full no more', () => {
  jest.useFakeTimers();
  const heard: boolean[] = [];
  const stop = room.add(isThere => heard.push(isThere));
  const store = storage.open('waiting', 'key');
  const long = 'long '.repeat(1000);
  window.sessionStorage.setItem('platform-room', 'none');
  store.set('draft', long);
  jest.advanceTimersByTime(60_000);
  expect(heard).toEqual([false]);
  window.sessionStorage.setItem('platform-room', 'some');
  jest.advanceTimersByTime(10_000);
  expect(heard).toEqual([false, true]);
  expect(reopened('waiting', 'key').get('draft')).toBe(long);
  stop();
  jest.useRealTimers();
});
