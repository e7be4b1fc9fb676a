/*
 * Checks the helpers that side effects share: a stream fed by calls, records kept as JSON text,
 * and the choice of the pinned post.
 */
import { StorageManager } from '@/config/storage';

import {
  createCallbackObserver,
  getAsyncStorageItem,
  getPinnedPostFromActivities,
  saveAsyncStorageItem,
} from './epicHelpers';

test('the progress of an upload reaches everybody who listens', () => {
  const { callbackObservable, callback } = createCallbackObserver<number>();
  const heard: string[] = [];
  // Nobody listens yet, so the 1 is lost: the stream keeps nothing for those who subscribe later.
  callback(1);
  for (const name of ['a', 'b']) callbackObservable.subscribe(value => heard.push(`${name}${value}`));
  callback(2);
  expect(heard).toEqual(['a2', 'b2']);
});

test('records in the storage', async () => {
  await saveAsyncStorageItem('seconds', [5, 7]);
  await StorageManager.setItem('nothing', 'null');
  await StorageManager.setItem('damaged', '{"a":');
  expect(await getAsyncStorageItem('seconds')).toEqual([5, 7]);
  // The text `null` parses to null, which the helper turns into an empty object, just as it does
  // for a missing key. Damaged text rejects instead.
  expect(await getAsyncStorageItem('nothing')).toEqual({});
  expect(await getAsyncStorageItem('never written')).toEqual({});
  await expect(getAsyncStorageItem('damaged')).rejects.toThrow(SyntaxError);
});

test('only the first post of a page can be the pinned one', () => {
  const [pinned, other] = [{ is_pinned: true }, { is_pinned: false }];
  expect([[pinned, other], [other, pinned], []].map(getPinnedPostFromActivities)).toEqual([
    pinned,
    undefined,
    undefined,
  ]);
});
