import i18next, { type Resource, type TOptions } from 'i18next';
import { initReactI18next } from 'react-i18next';

import { loadDateLocale } from '@/common/dateLocales';
import { errorTypes, type StartupErrorRecord } from '@/common/errors';
import type { Translate } from '@/common/text';

import { toI18nFormat, toStorageFormat } from './codes';
import { getLanguageManager } from './LanguageManager';
import { lookup } from './lookup';
import { loadTexts, staticTranslations } from './translations/tables';
import type { TranslationTable, TranslationTables } from './types';

/** The one engine, which screens share through the translation context. */
export const i18n = i18next.use(initReactI18next).use(lookup);

const unsafeNames = new Set(['__proto__', 'constructor', 'prototype']);

type Namespaces = Record<string, Record<string, string>>;

/** "common.retry" to common, retry. Only the first two pieces of a key count. */
function split(table: TranslationTable): Namespaces {
  const namespaces: Namespaces = {};
  for (const [name, text] of Object.entries(table)) {
    const [namespace = '', key] = name.split('.');
    if (key === undefined || unsafeNames.has(namespace) || unsafeNames.has(key)) continue;
    (namespaces[namespace] ??= {})[key] = text;
  }
  return namespaces;
}

/** The app's own texts serve several languages and several starts. */
const known = new WeakMap<TranslationTable, Namespaces>();

/** The engine gets copies: it writes the site's texts into them. */
function toNamespaces(table: TranslationTable): Namespaces {
  const namespaces = known.get(table) ?? split(table);
  known.set(table, namespaces);
  return Object.fromEntries(Object.entries(namespaces).map(([name, texts]) => [name, { ...texts }]));
}

const toResources = (tables: TranslationTables): Resource =>
  Object.fromEntries(
    Object.entries(tables).map(([code, table]) => [toI18nFormat(code), toNamespaces(table)]),
  );

export async function initI18n(
  language = 'en-US',
  isDebugging = false,
  tables: TranslationTables = staticTranslations,
): Promise<void> {
  await i18n.init({
    lng: toI18nFormat(language),
    fallbackLng: 'en-US',
    resources: toResources(tables),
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

export async function changeLanguage(code: string): Promise<void> {
  const [texts] = await Promise.all([loadTexts(code), loadDateLocale(code)]);
  const language = toI18nFormat(code);
  for (const [namespace, entries] of Object.entries(toNamespaces(texts)))
    i18n.addResourceBundle(language, namespace, entries, true, false); // what the site says stays
  await i18n.changeLanguage(language);
}

/** Puts the site's texts in place of the built-in ones. */
export async function changeTranslations(tables: TranslationTables): Promise<true> {
  try {
    const manager = getLanguageManager();
    const current = toStorageFormat(i18n.language);
    const language = manager.isLanguageSupported(current) ? current : manager.getDefaultLanguage();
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
export const t = ((key: string | string[], values?: TOptions) => i18n.t(key, values ?? {})) as Translate;
