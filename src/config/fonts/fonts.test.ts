/*
 * Runs FontManager and the font mapping against a scripted platform, with StorageManager as the
 * cache. Most tests build branding settings, let loadFonts work on them, then look at the recorded
 * platform calls, the settings or the stored font data. Storage and platform answers are cleared
 * after each test, but FontManager's static fields, such as the height adjustments, carry over.
 */
import type { HttpRequest } from '@/platform/http/types';
import { platformTest } from '@/platform/testing/observe';
import type { SettingsRecord } from '@/records/settings';

import { staticConfig } from '../build/staticConfig';
import { StorageManager } from '../storage';
import { FontManager } from './FontManager';
import { fontFamilyMappingFunction, fontWeightMappingFunction, initializeAvailableFonts } from './mapping';
import { defaultFamilyCheck } from './typographies';

/**
 * 160 characters of the base64 alphabet: isBase64 wants more than 100, so a shorter sample would
 * be refused as no font.
 */
const font = 'AAEAAAAP'.repeat(20);
const answering = (answers: Record<string, unknown>) =>
  platformTest.answer('http', 'send', async ({ url }: HttpRequest) => {
    const data = answers[url];
    if (data instanceof Error) throw data;
    return { status: 200, headers: {}, data, url };
  });
const asked = () => platformTest.calls('http', 'send').map(call => (call.args[0] as { url: string }).url);
const registered = () =>
  platformTest.calls('fonts', 'register').map(call => (call.args[0] as { name: string }).name);

const file = (name: string) => ({ name, base64: `https://fonts.org/${name}`, ext: 'ttf' });
const settings = (families: Record<string, string>, fonts: object) =>
  ({
    branding: {
      styles: {
        typography: Object.fromEntries(
          Object.entries(families).map(([role, family]) => [role, { family, scale: 100 }]),
        ),
      },
      fonts,
    },
  }) as unknown as SettingsRecord;
const familiesOf = ({ branding }: SettingsRecord) =>
  Object.values(branding?.styles?.typography ?? {}).map(({ family }: { family: string }) => family);
/**
 * loadFonts doesn't wait for measure; a timer fires after the pending promise callbacks have run,
 * so the height adjustments are in by then.
 */
const settled = () => new Promise(resolve => setTimeout(resolve));

beforeEach(() => {
  // registerFiles files a registered name under what stands before its first underscore, so
  // 'Lora-Bold_1' is found as 'Lora-Bold'; a file name with an underscore of its own would be cut
  // short.
  platformTest.answer('fonts', 'register', async ({ name }) => [`${name}_1`]);
  platformTest.answer('fonts', 'measure', 36);
});
afterEach(async () => {
  platformTest.reset();
  await StorageManager.clear();
});

test('used families are loaded once, others become the phone’s own', async () => {
  answering({ 'https://fonts.org/Lora-Regular': font, 'https://fonts.org/Lora-Bold': font });
  const given = settings(
    { bodyText: 'Lora', appHeadings: 'Lora', appMenus: 'Missing', appTabBar: 'Empty' },
    { Lora: [file('Lora-Regular'), file('Lora-Bold')], Unused: [file('Unused')], Empty: [] },
  );
  expect(await new FontManager().loadFonts(given)).toBe(given);
  expect(familiesOf(given)).toEqual(['Lora', 'Lora', 'Default', 'Default']);
  // Two roles use Lora, yet its files register once, because loadFonts collects the used families
  // in a Map.
  expect(registered()).toEqual(['Lora-Regular', 'Lora-Bold']);
  expect(FontManager.createFontStyles('Lora', { weight: 700 }).fontFamily).toBe('Lora-Bold_1');
  expect(FontManager.fontData).toEqual({});
});

test('a file is fetched once for all starts', async () => {
  answering({ 'https://fonts.org/Lora-Regular': font, 'https://fonts.org/Karla-Regular': font });
  const lora = () => settings({ bodyText: 'Lora' }, { Lora: [file('Lora-Regular')] });
  await new FontManager().loadFonts(lora());
  await new FontManager().loadFonts(lora());
  await new FontManager().loadFonts(settings({ bodyText: 'Karla' }, { Karla: [file('Karla-Regular')] }));
  // The second load finds Lora in the cache. The third has to merge Karla with what is stored, or
  // Lora would be lost.
  expect(asked()).toEqual(['https://fonts.org/Lora-Regular', 'https://fonts.org/Karla-Regular']);
  expect(await new FontManager().retrieveFontData()).toEqual({
    'Lora-Regular': font,
    'Karla-Regular': font,
  });
});

test.each<[what: string, answer: unknown]>([
  ['no connection or an error status', new Error('503')],
  ['a hotel’s sign-in page', `<html>${'Welcome '.repeat(30)}</html>`],
  ['a record', { code: 'no_font' }],
])('%s is no font: the others go on, and the next start tries again', async (_what, answer) => {
  // The HTML page is longer than 100 characters, so it is the angle brackets, not the length, that
  // isBase64 refuses.
  answering({ 'https://fonts.org/A': answer, 'https://fonts.org/B': font });
  const given = settings({ bodyText: 'Lora' }, { Lora: [file('A'), file('B')] });
  await new FontManager().loadFonts(given);
  expect(registered()).toEqual(['B']);
  expect(familiesOf(given)).toEqual(['Lora']);
  expect(await new FontManager().retrieveFontData()).toEqual({ B: font });
});

test('a good file that doesn’t register stays stored', async () => {
  answering({ 'https://fonts.org/A': font });
  platformTest.fail('fonts', 'register', 'bad_font');
  await new FontManager().loadFonts(settings({ bodyText: 'Lora' }, { Lora: [file('A')] }));
  // The download is noted in fresh before register throws, so it is cached all the same.
  expect(await new FontManager().retrieveFontData()).toEqual({ A: font });
});

test('headers and buttons grow with their fonts and with the member’s text size', async () => {
  const sized = (scale: number) => {
    const given = settings({ bodyText: 'Default', appHeaderTitle: 'Default' }, {});
    for (const entry of Object.values(given.branding?.styles?.typography ?? {})) entry.scale = scale;
    return given;
  };
  await new FontManager().loadFonts(sized(120));
  await settled();
  // The header grows by (1 * 120 / 100) * 36 - 36 = 7.2. Other roles take 0.3 of that, 2.16, and a
  // factor of -0.5 makes it -1.08.
  expect(FontManager.applyFontHeightAdjustment(56)).toBeCloseTo(63.2);
  expect(FontManager.applyFontHeightAdjustment(30, 'bodyText')).toBeCloseTo(32.16);
  expect(FontManager.applyFontHeightAdjustment(30, 'bodyText', -0.5)).toBeCloseTo(28.92);
  platformTest.fail('fonts', 'scale', 'unknown');
  await new FontManager().loadFonts(sized(100));
  await settled();
  // The failed scale leaves the old 7.2 in place; a successful load at 100 would have brought it
  // to 0.
  expect(FontManager.applyFontHeightAdjustment(56)).toBeCloseTo(63.2);
});

test('a site without fonts of its own changes nothing', async () => {
  const given = settings({ bodyText: 'Lora' }, {});
  // With an empty fonts record Lora would become 'Default'; without the field loadFonts returns
  // before it touches the typography.
  delete given.branding?.fonts;
  await new FontManager().loadFonts(given);
  expect(familiesOf(given)).toEqual(['Lora']);
});

test('only fonts that the phone has are named', async () => {
  expect(fontFamilyMappingFunction('Georgia')).toBeUndefined();
  const styles = { ...staticConfig.styles, typography: { bodyText: { family: 'Georgia' } } };
  // The order matters: Georgia maps to itself only after this call.
  expect(await initializeAvailableFonts({ styles })).toEqual(['Georgia']);
  expect(fontFamilyMappingFunction('Georgia')).toBe('Georgia');
  expect(defaultFamilyCheck('Default')).toBeUndefined();
  platformTest.answer('device', 'os', 'ios');
  expect(fontFamilyMappingFunction('Lora')).toBe('System');
});

test.each([
  [700, '700'],
  ['bold', 'bold'],
  ['heavy', 'normal'],
  [null, 'normal'],
  [0, 'normal'],
])('weight %p is %s', (weight, text) => expect(fontWeightMappingFunction(weight)).toBe(text));
