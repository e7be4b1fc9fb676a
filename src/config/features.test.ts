/*
 * Checks how feature flags are chosen and kept, by loading the features module anew for each
 * simulated start while stored values outlive it.
 */
import type * as Features from './features';
import { StorageManager } from './storage';

const stored = {
  isCoreEnabled: 'false',
  isLearnDashEnabled: 'false',
  isTutorLMSEnabled: 'not JSON',
};

/** A new start of the app: the flags are read once for its life. */
function start() {
  let features!: typeof Features;
  // A private module registry makes features.ts run again with an empty flag table; a plain
  // require would return the module already loaded.
  jest.isolateModules(() => {
    features = require('./features') as typeof features;
  });
  return features;
}

afterEach(() => StorageManager.clear());

test('families follow the build record until a stored flag says otherwise', () => {
  const fresh = start();
  expect([fresh.isCoreEnabled(), fresh.isLearnDashEnabled()]).toEqual([true, true]);
  for (const [key, value] of Object.entries(stored)) void StorageManager.setItem(key, value);
  // Still true although 'false' is stored by now: the first question fixed the answer for this
  // start.
  expect(fresh.isCoreEnabled()).toBe(true);
  const next = start();
  expect([next.isCoreEnabled(), next.isLearnDashEnabled(), next.isTutorLMSEnabled()]).toEqual([
    false,
    false,
    false,
  ]);
});

test('a changed flag holds at once and after the next start', () => {
  const { FeatureManager } = start();
  void FeatureManager.setIsMemberPressEnabled(true);
  expect(FeatureManager.getIsMemberPressEnabled()).toBe(true);
  expect(start().isMemberPressEnabled()).toBe(true);
});
