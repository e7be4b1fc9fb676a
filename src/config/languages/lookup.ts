import type { I18nFormatModule } from 'i18next';

import { beginsAtRight } from '@/common/letters';

import { isRightToLeft } from './codes';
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

/** Endings of the keys that may hold the words for so many, the best one first. */
function endingsFor(language: string, count: unknown): readonly string[] {
  if (typeof count !== 'number' || isSingular(language, count)) return [''];
  if (!language.startsWith('ar')) return ['_plural', ''];
  // Arabic has words of its own for two of a thing, and for three to ten.
  if (count === 2) return ['_two', '_plural', ''];
  const rest = count % 100;
  return rest > 2 && rest < 11 ? ['_few', '_plural', ''] : ['_plural', ''];
}

type Values = Readonly<Record<string, unknown>>;

/** A text of the language's "common" goes before an English text of the wanted namespace. */
export const lookup = {
  type: 'i18nFormat',
  init() {},
  addLookupKeys() {}, // the engine would add plural forms of its own
  getResource(language: string, namespace: string, key: string, { count }: { count?: unknown }) {
    const endings = endingsFor(language, count);
    for (const name of [namespace, 'common'])
      for (const ending of endings) {
        const text = findText(language, name, key + ending);
        if (text !== undefined) return text;
      }
    return undefined;
  },
} satisfies I18nFormatModule & Record<string, unknown>;

/** "{{courses, lower}}" is for a name in the middle of a sentence: French writes "Mes cours". */
const placeholder = /\{\{\s*(\w+)(,\s*lower)?\s*\}\}/g;

const onlyValue = /^\{\{[^{}]*\}\}$/;

/**
 * Phones and browsers take a text's direction from its first letter. One that begins with a name of the other
 * direction, as in "Ben يكتب…", gets an unseen mark before it, else its words stand in the wrong order.
 */
function inOwnDirection(filled: string, text: string, language: string): string {
  const isRtl = isRightToLeft(language);
  if ((beginsAtRight(filled) ?? isRtl) === isRtl || onlyValue.test(text)) return filled;
  return (isRtl ? '\u200f' : '\u200e') + filled;
}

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
    const filled = text.replace(placeholder, (whole, name: string, isLower?: string) => {
      const value = String(values[name] ?? whole);
      return isLower ? value.toLowerCase() : value;
    });
    return filled.includes('{{') || filled.includes('$t(')
      ? undefined
      : inOwnDirection(filled, text, language);
  }
  return undefined;
}
