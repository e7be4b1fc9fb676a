/*
 * Runs stores against a late reducer whose first load fails and whose second succeeds, and checks
 * what the slice holds at each stage. The registered loader and the loaded reducers are shared by
 * the module, while the actions missed meanwhile are kept per store. So one load must bring each
 * open store up to date with its own words only.
 */
import { getExternalCodeSetup } from '@/hooks/registry';

import type { AnyAction } from './actions';
import { configureStore } from './configureStore';
import type { Dependencies } from './epic';
import { loadLateReducers, registerLateReducers } from './lateReducers';

const words = (state: readonly unknown[] = [], { word }: AnyAction) =>
  word ? [...state, String(word)] : state;

const open = (given: object = {}) => {
  const store = configureStore(given, getExternalCodeSetup(), {} as Dependencies);
  const say = (word: string) => store.dispatch({ type: 'SAY', word });
  const heard = () => Reflect.get(store.getState(), 'singleGroup') as unknown;
  return { say, heard };
};

test('a late slice catches up on what was said before it came, each store for itself', async () => {
  const load = jest
    .fn()
    .mockRejectedValueOnce(new Error('offline'))
    .mockResolvedValue({
      reducers: { singleGroup: words },
      persistorTransforms: {
        singleGroup: { beforeWrite: String, afterRead: (text: string) => text.split(',') },
      },
    });
  registerLateReducers(load);
  const [first, restored, silent] = [open(), open({ singleGroup: 'kept,well' }), open()];
  first.say('one');
  await expect(loadLateReducers()).rejects.toThrow('offline');
  first.say('two');
  restored.say('three');
  expect(restored.heard()).toBe('kept,well');
  await loadLateReducers();
  // `afterRead` splits 'kept,well' into two words before 'three' is replayed on top; `silent` has
  // nothing to replay and keeps the reducer's default.
  expect([first, restored, silent].map(({ heard }) => heard())).toEqual([
    ['one', 'two'],
    ['kept', 'well', 'three'],
    [],
  ]);
  first.say('four');
  // Opened after the load, this store collects nothing: 'five' goes straight to the reducer.
  const next = open();
  next.say('five');
  expect([first.heard(), next.heard()]).toEqual([['one', 'two', 'four'], ['five']]);
});
