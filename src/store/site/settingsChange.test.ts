/*
 * Runs shouldSettingsResetState over pairs of old and new settings, each built with just the field
 * that its row is about, then stores and reads back the member's choice for links. A row expects a
 * reset where both sides tell a value and the two differ.
 */
import { platformTest } from '@/platform/testing/observe';
import type { SettingsRecord } from '@/records/settings';

import { getLinkHandlingChoice, saveLinkHandlingChoice } from './linkHandling';
import { shouldSettingsResetState } from './settingsChange';

type Settings = Partial<SettingsRecord>;

/**
 * The switch has a name per kind of phone, and the tests run as an Android phone. With 'ios' the
 * flag that learnDashEnabled looks for is missing on both sides, so false to true counts as no
 * change.
 */
const learnDash = (isEnabled: boolean, os = 'android') =>
  ({ features: { learndash: { [`is_enabled_${os}`]: isEnabled } } }) as Settings;
const access = (can_access: boolean) => ({ access_controls: { app: { can_access } } }) as Settings;
const platform = (...fx_settings: object[]) => ({ _embedded: { fx_settings } }) as Settings;
const [isOn, isOff] = [platform({ platform: {} }), platform({ code: 'rest_no_route' })];

test.each<[what: string, before: Settings, after: Settings, resets: boolean]>([
  ['the same', isOn, isOn, false],
  ['the community switched off', isOn, isOff, true],
  ['the community known for the first time', platform(), isOff, false],
  ['courses switched on', learnDash(false), learnDash(true), true],
  ['courses switched on for the other phones', learnDash(false, 'ios'), learnDash(true, 'ios'), false],
  ['courses known for the first time', {}, learnDash(true), false],
  ['the app closed to the member', access(true), access(false), true],
])('new settings with %s', (_what, before, after, resets) =>
  expect(shouldSettingsResetState(before, after)).toBe(resets),
);

test("the member's choice for links", async () => {
  platformTest.reset();
  expect(await getLinkHandlingChoice()).toBeNull();
  await saveLinkHandlingChoice('external_browser');
  expect(await getLinkHandlingChoice()).toBe('external_browser');
});
