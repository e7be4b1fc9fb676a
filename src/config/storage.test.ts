/*
 * Checks what callers of StorageManager rely on: reads follow the order of the calls, a full store
 * shows as a rejection, and a stored token can't be found as plain text. The tests share one
 * store, so it is emptied after each.
 */
import { platformTest } from '@/platform/testing/observe';

import { buildConfig } from './build/buildConfig';
import { StorageManager } from './storage';

afterEach(() => StorageManager.clear());

test('a read sees the write before it, also when nobody waited', async () => {
  void StorageManager.setItem('a', 'one');
  void StorageManager.setItem('empty', '');
  // getItem asks the store while it is being called, so the removal after it comes too late to
  // make this null.
  const read = StorageManager.getItem('a');
  void StorageManager.removeItem('a');
  expect(await read).toBe('one');
  expect(await StorageManager.getItem('a')).toBeNull();
  expect(await StorageManager.getItem('empty')).toBe('');
});

test('a failing store rejects instead of throwing', async () => {
  const full = jest.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('full');
  });
  const write = StorageManager.setItem('a', 'one');
  // Restored before the await: the rejection shows that the write was tried within the call.
  full.mockRestore();
  await expect(write).rejects.toThrow('full');
});

test('what lies on the device is unreadable without the installation’s key, and belongs to this app id', () => {
  void StorageManager.setItem('token', 'secret-token');
  const keys = Object.keys(window.localStorage).filter(key => key.endsWith('token'));
  expect(keys).toEqual([expect.stringContaining(`fxapp-${buildConfig.app_id}-storage`)]);
  expect(JSON.stringify(Object.entries(window.localStorage))).not.toContain('secret-token');
  expect(JSON.stringify(platformTest.calls('storage'))).not.toContain(
    window.localStorage.getItem('development-secret/storage-key'),
  );
});
