/*
 * Tests the choice of a language, the spellings of its code, the reading direction and the texts,
 * with platformTest answering for the phone. Manager, store and translation engine are shared by
 * the tests. The hook after each test resets the phone, the manager and the store, but the engine
 * keeps its language and tables until it is started again. The first tests of texts therefore rely
 * on the tables set in beforeAll, and later ones start the engine themselves.
 */
import type { TextKey } from '@/common/text';
import type { DeviceLanguage } from '@/platform/languages/types';
import { platformTest } from '@/platform/testing/observe';

import { buildConfig } from '../build/buildConfig';
import { StorageManager } from '../storage';
import { getBackendLanguageCode, toI18nFormat, toStorageFormat } from './codes';
import { changeLanguage, changeTranslations, i18n, initI18n, initLanguage, inWords, t } from './i18n';
import { getLanguageLayoutManager } from './LanguageLayoutManager';
import { getLanguageManager } from './LanguageManager';
import { isSingular } from './lookup';
import { staticTranslations } from './translations/tables';
import { beforeNext, between, listText, numberText, percentText, sizeText, withColon } from './wording';

const manager = getLanguageManager();
/**
 * Copied before offer() first replaces the property, so that the hook can put the build's
 * languages back.
 */
const offered = { ...manager.supportedLanguages };

/** The build offers these; the first one is its default. */
function offer(...codes: string[]) {
  const entries = codes.map((code, at) => [code, { name: code, code, is_default: at === 0 }]);
  // The manager works these fields out once, when it is created, so they are overwritten on the
  // shared object; readonly binds the types only.
  Object.assign(manager, { supportedLanguages: Object.fromEntries(entries), defaultLanguage: codes[0] });
}
/**
 * Sets the phone's preferred languages in order. The script is given only if the tag names one:
 * "zh-Hans-SG" yields "zh" and "Hans", "fr-CA" just "fr".
 */
const phone = (...tags: string[]) =>
  platformTest.answer(
    'languages',
    'preferred',
    tags.map((languageTag): DeviceLanguage => {
      const { language, script } = new Intl.Locale(languageTag);
      return { languageCode: language, languageTag, ...(script && { scriptCode: script }) };
    }),
  );

afterEach(async () => {
  platformTest.reset();
  Object.assign(manager, { supportedLanguages: offered, defaultLanguage: 'en' });
  // A stored language goes before the phone's, so one left behind would decide the next test.
  await StorageManager.clear();
});

describe('codes', () => {
  test.each([
    ['en_US', 'en-US'],
    ['PT-BR', 'pt-BR'],
    ['no', 'nb'],
    ['constructor', 'constructor'],
    ['', 'en-US'],
  ])('the engine calls %p %p', (code, engine) => expect(toI18nFormat(code)).toBe(engine));

  // Codes in the table come first, which is why "pt-BR" gets a small "br" and no underscore;
  // "fr-CA" only has its hyphen replaced.
  test.each([
    ['en-US', 'en_US'],
    ['pt-BR', 'pt-br'],
    ['nb', 'no'],
    ['fr-CA', 'fr_CA'],
    ['', 'en_US'],
  ])('the site calls %p %p', (engine, code) => expect(toStorageFormat(engine)).toBe(code));

  // Where two codes share an engine form, the later entry of the map wins when it is inverted:
  // "nb" gives "no", and "pt-BR" stays itself.
  test.each([
    ['nb', 'no'],
    ['pt-BR', 'pt-BR'],
    ['fr', 'fr'],
  ])('requests call %p %p', (engine, code) => expect(getBackendLanguageCode(engine)).toBe(code));
});

describe('the member’s language', () => {
  // The phone's order decides, not the build's: "sv" isn't offered, so "fr" wins over "de". For
  // "zh-Hans-SG" the full tag fails and language with script matches. With no match at all the
  // manager tries "en", and takes the default if that isn't offered either.
  test.each([
    [['ar', 'fr', 'en'], ['fr-CA'], 'fr'],
    [['en', 'pt-br'], ['pt-BR'], 'pt-br'],
    [['en', 'zh-hans'], ['zh-Hans-SG'], 'zh-hans'],
    [['en', 'nb'], ['no'], 'nb'],
    [['en', 'no'], ['nb-NO'], 'no'],
    [['ar', 'en_US'], ['en-US'], 'en_US'],
    [['en', 'pt_BR'], ['pt-BR'], 'pt_BR'],
    [['en', 'de', 'fr'], ['sv', 'fr', 'de'], 'fr'],
    [['ar', 'fr'], ['sv'], 'ar'],
    [['ar', 'fr'], [], 'ar'],
  ])('offered %p, phone %p: %s', async (codes, tags, language) => {
    offer(...codes);
    phone(...tags);
    expect(await manager.initializeLanguage()).toBe(language);
    // Passes for a language other than the default only because the first call stored its choice.
    expect(await manager.getCurrentLanguage()).toBe(language);
  });

  test('a chosen one stays, also when the build stops offering it', async () => {
    offer('en');
    await manager.setLanguage('fr');
    expect(await manager.initializeLanguage()).toBe('fr');
  });

  test('a store that fails gives the default', async () => {
    offer('ar', 'en');
    const broken = jest.spyOn(StorageManager.storage, 'get').mockImplementation(() => {
      throw new Error('broken');
    });
    // The first call catches the failure around its whole body, the second treats it as nothing
    // stored; both end at the default.
    expect([await manager.initializeLanguage(), await manager.getCurrentLanguage()]).toEqual(['ar', 'ar']);
    broken.mockRestore();
  });
});

describe('reading direction', () => {
  const layout = getLanguageLayoutManager();

  // Only the part before the first hyphen or underscore counts, and its case matters, so "AR"
  // isn't found.
  test.each([
    ['ar_SA', true],
    ['he-IL', true],
    ['fa', true],
    ['AR', false],
    ['en', false],
  ])('%s right to left: %p', (code, isRTL) => expect(layout.isLanguageRTL(code)).toBe(isRTL));

  test('is asked of the phone and remembered', async () => {
    expect(await layout.getLangLayoutState()).toEqual({});
    expect(await layout.reset(true)).toBe(true);
    expect(platformTest.calls('languages', 'setDirection')[0]?.args).toEqual([true]);
    expect(await layout.getLangLayoutState()).toEqual({ previousIsRTL: false, currentIsRTL: true });
    // The text "null" is valid JSON, so nothing is thrown; the result has to be replaced by an
    // empty record separately.
    await StorageManager.setItem(`${buildConfig.package_name}:langLayout`, 'null');
    expect(await layout.getLangLayoutState()).toEqual({});
  });
});

describe('texts', () => {
  const tables = {
    en_US: { 'shop.buy': 'Buy', 'shop.sell': 'Sell', 'common.buy': 'Purchase', 'common.bye': 'Bye' },
    de: {
      'common.sell': 'Verkaufen',
      'shop.item': '{{count}} Ding',
      'shop.item_plural': '{{count}} Dinge',
      'shop.deep.one': 'first',
      'shop.deep.two': 'last',
      '__proto__.polluted': 'yes',
    },
  };
  // The engine looks through "de" first and then its fallback "en-US", the form under which the
  // "en_US" table is kept.
  beforeAll(() => initI18n('de', false, tables));

  // "shop:sell" finds the German "common" before the English "shop". A key that no table has comes
  // back without its namespace. "shop:item_plural" with 3 first tries a doubled ending, then the
  // key as written. Both "shop.deep" names shorten to one, and the later text stays.
  test.each([
    ['shop:buy', {}, 'Buy'],
    ['shop:sell', {}, 'Verkaufen'],
    ['shop:bye', {}, 'Bye'],
    ['bye', {}, 'Bye'],
    ['shop:nothing', {}, 'nothing'],
    [['shop:nothing', 'common:bye'], {}, 'Bye'],
    ['shop:item', { count: 1 }, '1 Ding'],
    ['shop:item', { count: 0 }, '0 Dinge'],
    ['shop:item_plural', { count: 3 }, '3 Dinge'],
    ['shop:deep', {}, 'last'],
  ])('%p %p: %s', (key, values, text) => expect(t(key as TextKey, values)).toBe(text));

  // "10:30" and "Party:bye" have the form of a key but are in no table; the lookup here doesn't
  // turn to "common", or "Party:bye" would become "Bye".
  test.each([
    ['shop:buy', 'Buy'],
    ['24.12.: Lantern walk', '24.12.: Lantern walk'],
    ['10:30', '10:30'],
    ['Party:bye', 'Party:bye'],
  ])('%s is drawn as %s', (given, shown) => expect(inWords(given)).toBe(shown));

  test('keys of a site can’t reach the script’s own objects', () =>
    expect(({} as Record<string, unknown>).polluted).toBeUndefined());

  // In Russian 21 ends in 1 and is singular, while 11 is the exception.
  test.each([
    ['fr', 0, true],
    ['en-US', 0, false],
    ['ru', 21, true],
    ['ru', 11, false],
    ['ar', 2, false],
  ])('%s counts %d in the singular: %p', (language, count, isOne) =>
    expect(isSingular(language, count)).toBe(isOne),
  );

  test('start in the member’s language, which the site’s texts then complete', async () => {
    offer('en', 'de');
    phone('de-AT');
    await initLanguage();
    expect(t('login:login')).toBe('Anmelden');
    const { de, en_US } = staticTranslations;
    await changeTranslations({
      en_US: { ...en_US, 'login.harbour': 'To the harbour' },
      de: { ...de, 'login.login': 'Hereinspaziert' },
    });
    expect([t('login:login'), t('login:forgot'), t('login:harbour' as TextKey)]).toEqual([
      'Hereinspaziert',
      'Passwort vergessen?',
      'To the harbour', // what a language lacks is said in English
    ]);
    // Going away and back adds the built-in German table behind the site's, so the site's wording
    // is still found first.
    await changeLanguage('ar');
    expect(t('login:login')).toBe('تسجيل الدخول');
    await changeLanguage('de');
    expect(t('login:login')).toBe('Hereinspaziert');
  });

  test.each([
    ['en', '4.3', '75%', '2.5 MB', 'A: ', 'A,', 'A, B', 'A and B'],
    ['de', '4,3', '75\u00a0%', '2,5 MB', 'A: ', 'A,', 'A, B', 'A und B'],
    ['fr', '4,3', '75\u00a0%', '2,5\u00a0Mo', 'A\u00a0: ', 'A,', 'A, B', 'A et B'],
    ['ar', '4.3', '75٪', '2.5 ميغابايت', '\u200fA: ', '\u200fA،', 'A، B', 'A وB'],
  ])('%s writes numbers, sizes and lists its own way', async (language, ...texts) => {
    // Starting again replaces the tables of earlier tests with the built-in ones; the change of
    // language then adds its own.
    await initI18n('en');
    await changeLanguage(language);
    expect([
      numberText(4.3),
      percentText(75),
      sizeText('2.5', 'MB'),
      withColon('A'),
      beforeNext('A'),
      listText(['A', 'B']),
      `A${between(t('signup:and'))}B`,
    ]).toEqual(texts);
  });

  // Without the mark, the first letter would turn the whole line round.
  test.each([
    ['ar', 'Ben', '\u200fBen يكتب…'],
    ['ar', 'ليلى', 'ليلى يكتب…'],
    ['en', 'ليلى', '\u200eليلى is typing…'],
    ['en', 'Ben', 'Ben is typing…'],
  ])('%s: a line that begins with %s runs as its language does', async (language, name, line) => {
    await initI18n('en');
    await changeLanguage(language);
    expect(t('messages:memberTyping', { name })).toBe(line);
  });

  // Codes of WordPress itself among them, and some that the engine writes otherwise.
  test.each(['nb', 'no', 'pt_BR', 'pt-br', 'zh_CN', 'en_US'])('%s outlives the site’s texts', async code => {
    // With "ar" as the default, a code lost on the way would show. "pt_BR" becomes "pt-BR" in the
    // engine and "pt-br" in the site's form, and is matched back to "pt_BR" because both sides are
    // compared in one spelling.
    offer('ar', code);
    await manager.setLanguage(code);
    await initLanguage();
    await changeTranslations(staticTranslations);
    expect(await manager.getCurrentLanguage()).toBe(code);
  });

  test('a language that isn’t offered gives way to the default', async () => {
    offer('en');
    // The engine speaks a language outside the offer, so no code is matched and the default is
    // both spoken and stored.
    await initI18n('de');
    await changeTranslations(staticTranslations);
    expect(i18n.language).toBe('en');
    expect(await manager.getCurrentLanguage()).toBe('en');
  });

  // The missing table is noticed before the old tables are replaced, and the error arrives wrapped
  // in a startup record.
  test('tables that can’t be read are a failed start', () =>
    expect(changeTranslations({ en: null } as never)).rejects.toMatchObject({
      errorPlace: 'translations',
      errorType: 'changeTranslationError',
    }));
});
