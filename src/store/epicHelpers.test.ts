import { from } from 'rxjs';

import { StorageManager } from '@/config/storage';

import type { AnyAction } from './actions';
import {
  createCallbackObserver,
  createRequestObservableCancel,
  getAsyncStorageItem,
  getPinnedPostFromActivities,
  saveAsyncStorageItem,
} from './epicHelpers';

test('a newer search or the sign-out ends a running request', () => {
  const later = [
    { type: 'SEARCH', searchTerm: '' },
    { type: 'SEARCH' },
    { type: 'OTHER', searchTerm: 'h' },
    { type: 'SEARCH', searchTerm: 'h' },
    { type: 'LOGOUT_SUCCESS' },
  ] as unknown as AnyAction[];
  const ending: AnyAction[] = [];
  createRequestObservableCancel(from(later), 'SEARCH').subscribe(action => ending.push(action));
  expect(ending).toEqual(later.slice(3));
});

test('the progress of an upload reaches everybody who listens', () => {
  const { callbackObservable, callback } = createCallbackObserver<number>();
  const heard: string[] = [];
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
