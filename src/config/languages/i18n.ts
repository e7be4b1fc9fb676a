import i18next, { type Resource, type TOptions } from 'i18next';
import { initReactI18next } from 'react-i18next';

import { errorTypes, type StartupErrorRecord } from '@/common/errors';
import type { Translate } from '@/common/text';

import { toI18nFormat, toStorageFormat } from './codes';
import { getLanguageManager } from './LanguageManager';
import { staticTranslations } from './translations/tables';
import type { TranslationTable, TranslationTables } from './types';

/** The one engine, which screens share through the translation context. */
export const i18n = i18next;

const unsafeNames = new Set(['__proto__', 'constructor', 'prototype']);

const pluralMark = '_plural';
const pluralForms = ['zero', 'two', 'few', 'many', 'other'];

/** The site knows one form beside the singular; the engine asks for the form of the language's own rule. */
function withPlurals(texts: Record<string, string>) {
  for (const [key, text] of Object.entries(texts)) {
    if (!key.endsWith(pluralMark)) continue;
    const singular = key.slice(0, -pluralMark.length);
    texts[`${singular}_one`] ??= texts[singular] ?? text;
    for (const form of pluralForms) texts[`${singular}_${form}`] ??= text;
  }
  return texts;
}

/** "common.retry" to common, retry. Only the first two pieces of a key count. */
function toNamespaces(table: TranslationTable) {
  const namespaces: Record<string, Record<string, string>> = {};
  for (const [name, text] of Object.entries(table)) {
    const [namespace = '', key] = name.split('.');
    if (key === undefined || unsafeNames.has(namespace) || unsafeNames.has(key)) continue;
    (namespaces[namespace] ??= {})[key] = text;
  }
  Object.values(namespaces).forEach(withPlurals);
  return namespaces;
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
  await i18n.use(initReactI18next).init({
    lng: toI18nFormat(language),
    fallbackLng: 'en-US',
    resources: toResources(tables),
    ns: ['common'],
    defaultNS: 'common',
    fallbackNS: 'common',
    interpolation: { escapeValue: false },
    returnNull: false,
    initAsync: false,
    debug: isDebugging,
  });
}

export const initTranslations = (language: string, tables: TranslationTables = {}) =>
  initI18n(language, false, tables);

/** With the built-in texts, in the member's language. */
export async function initLanguage(callback?: () => void): Promise<void> {
  await initI18n(await getLanguageManager().initializeLanguage());
  callback?.();
}

export const changeLanguage = async (code: string): Promise<void> => {
  await i18n.changeLanguage(toI18nFormat(code));
};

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
