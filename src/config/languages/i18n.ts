import i18next, { type TOptions } from 'i18next';
import { initReactI18next } from 'react-i18next';

import { loadDateLocale } from '@/common/dateLocales';
import { errorTypes, type StartupErrorRecord } from '@/common/errors';
import type { TextKey, TextKeys, Translate } from '@/common/text';
import { sayUsualButton } from '@/platform/dialogs/usualButton';

import { toI18nFormat, toStorageFormat } from './codes';
import { getLanguageManager } from './LanguageManager';
import { lookup, plainText } from './lookup';
import { addTexts, findText, setTexts } from './texts';
import { addLaterEnglish, loadTexts, staticTranslations } from './translations/tables';
import type { TranslationTables } from './types';

/** The one engine, which screens share through the translation context. */
export const i18n = i18next.use(initReactI18next).use(lookup);

export async function initI18n(
  language = 'en-US',
  isDebugging = false,
  tables: TranslationTables = staticTranslations,
): Promise<void> {
  setTexts(tables);
  await i18n.init({
    lng: toI18nFormat(language),
    fallbackLng: 'en-US',
    resources: {}, // the texts have a place of their own
    ns: ['common'],
    defaultNS: 'common',
    interpolation: { escapeValue: false },
    returnNull: false,
    initAsync: false,
    debug: isDebugging,
  });
  await loadDateLocale(language);
}

export const initTranslations = (language: string, tables: TranslationTables = {}) =>
  initI18n(language, false, tables);

/** With the built-in texts, in the member's language. */
export async function initLanguage(callback?: () => void): Promise<void> {
  const language = await getLanguageManager().initializeLanguage();
  await loadTexts(language);
  await initI18n(language);
  callback?.();
}

/** Before the first screen that says more than the ones at the start. */
export async function loadLaterTexts(): Promise<void> {
  const { later } = await import('./translations/en/later');
  addLaterEnglish(later);
  for (const language of ['en', 'en-US']) addTexts(language, later);
}

export async function changeLanguage(code: string): Promise<void> {
  const [texts] = await Promise.all([loadTexts(code), loadDateLocale(code)]);
  const language = toI18nFormat(code);
  if (texts) addTexts(language, texts); // what the site says stays
  await i18n.changeLanguage(language);
}

/** Puts the site's texts in place of the built-in ones. */
export async function changeTranslations(tables: TranslationTables): Promise<true> {
  try {
    const manager = getLanguageManager();
    const language = manager.findSupported(toStorageFormat(i18n.language)) ?? manager.getDefaultLanguage();
    await initTranslations(language, tables);
    void changeLanguage(language);
    void manager.setLanguage(language);
    return true;
  } catch (error) {
    const failure: StartupErrorRecord = {
      errorPlace: 'translations',
      errorType: errorTypes.changeTranslationError,
      error,
    };
    throw failure;
  }
}

/** Looks a text up by "namespace:key". */
export const t: Translate = (key: TextKey | TextKeys, values: TOptions = {}) =>
  (typeof key === 'string' ? plainText(key, values, i18n.languages) : undefined) ??
  i18n.t([key].flat(), values);

/** Whether the tables know it: a group may be called "24.12.: Lantern walk". */
export function isTextKey(text: string): text is TextKey {
  const [, table, name] = /^(\w+):([\w-]+)$/.exec(text) ?? [];
  return Boolean(
    table && name && i18n.languages.some(language => findText(language, table, name) !== undefined),
  );
}

/** For what may be the app's or the site's: the words of a key, anything else as it is. */
export const inWords = (text: string, values?: TOptions): string =>
  isTextKey(text) ? t(text, values ?? {}) : text;

sayUsualButton(() => (i18n.isInitialized ? t('common:ok') : 'OK'));
