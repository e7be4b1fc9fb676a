import type { I18nFormatModule } from 'i18next';

import { findText } from './texts';

// The phones' script engine has no plural rules of its own, and the site sends two forms at most.
const singularForNone = new Set(['am', 'bn', 'fa', 'fr', 'gu', 'hi', 'hy', 'kn', 'pt', 'zu']);
const singularByLastDigit = new Set(['be', 'bs', 'hr', 'ru', 'sr', 'uk']);

/** Whether the language counts this many with the singular: "21 комментарий", "0 commentaire". */
export function isSingular(language: string, count: number): boolean {
  const [base = ''] = language.split('-');
  if (singularByLastDigit.has(base)) return count % 10 === 1 && count % 100 !== 11;
  return count === 1 || (singularForNone.has(base) && count >= 0 && count < 2);
}

type Values = Readonly<Record<string, unknown>>;

/** A text of the language's "common" goes before an English text of the wanted namespace. */
export const lookup = {
  type: 'i18nFormat',
  init() {},
  addLookupKeys() {}, // the engine would add plural forms of its own
  getResource(language: string, namespace: string, key: string, { count }: { count?: unknown }) {
    const isPlural = typeof count === 'number' && !isSingular(language, count);
    for (const name of [namespace, 'common']) {
      const plural = isPlural ? findText(language, name, `${key}_plural`) : undefined;
      const text = plural ?? findText(language, name, key);
      if (text !== undefined) return text;
    }
    return undefined;
  },
} satisfies I18nFormatModule & Record<string, unknown>;

const placeholder = /\{\{\s*(\w+)\s*\}\}/g;

/** A text with its values, without the engine's many other arts: those take long, and a screen has many texts. */
export function plainText(
  key: string,
  values: Values,
  languages: readonly string[] = [],
): string | undefined {
  const colon = key.indexOf(':');
  const namespace = colon < 0 ? 'common' : key.slice(0, colon);
  for (const language of languages) {
    const text = lookup.getResource(language, namespace, key.slice(colon + 1), values);
    if (text === undefined) continue;
    if (!text.includes('{{') && !text.includes('$t(')) return text;
    const filled = text.replace(placeholder, (whole, name: string) => String(values[name] ?? whole));
    return filled.includes('{{') || filled.includes('$t(') ? undefined : filled;
  }
  return undefined;
}
