import type { TranslationTable, TranslationTables } from '../types';
import { start as arabicStart } from './ar/start';
import { start as germanStart } from './de/start';
import { activities } from './en/activities';
import { common } from './en/common';
import { header } from './en/header';
import type { later } from './en/later';
import { signIn } from './en/signIn';
import { start } from './en/start';
import { toasts } from './en/toasts';
import { start as frenchStart } from './fr/start';

const english = {
  ...start,
  ...common,
  ...signIn,
  ...activities,
  ...header,
  ...toasts,
};

type EnglishTexts = typeof english & typeof later;

declare module '@/common/text' {
  interface KnownTexts extends EnglishTexts {}
}

const tables: Record<string, TranslationTable> = {
  en: english,
  en_US: english,
  ar: arabicStart,
  de: germanStart,
  fr: frenchStart,
};

/** The texts that the app ships with; the site's own are laid over them. English serves for what others lack. */
export const staticTranslations: TranslationTables = tables;

const others: Readonly<Record<string, () => Promise<{ texts: TranslationTable }>>> = {
  ar: () => import('./ar/texts'),
  de: () => import('./de/texts'),
  fr: () => import('./fr/texts'),
};

/** For the screens behind the first ones. */
export function addLaterEnglish(texts: TranslationTable) {
  tables.en = tables.en_US = { ...english, ...texts };
}

/** Another language's texts join the tables when it is chosen; without a connection for them English serves. */
export async function loadTexts(code: string): Promise<TranslationTable | undefined> {
  const [base = ''] = code.split(/[-_]/);
  const load = Object.hasOwn(others, base) ? others[base] : undefined;
  const loaded = await load?.().catch(() => undefined);
  if (loaded) tables[base] = { ...tables[base], ...loaded.texts };
  return loaded?.texts;
}
