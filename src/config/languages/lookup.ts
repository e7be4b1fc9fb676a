import type { i18n, I18nFormatModule } from 'i18next';

type Texts = Readonly<Record<string, string | undefined>> | undefined;

// The phones' script engine has no plural rules of its own, and the site sends two forms at most.
const singularForNone = new Set(['am', 'bn', 'fa', 'fr', 'gu', 'hi', 'hy', 'kn', 'pt', 'zu']);
const singularByLastDigit = new Set(['be', 'bs', 'hr', 'ru', 'sr', 'uk']);

/** Whether the language counts this many with the singular: "21 комментарий", "0 commentaire". */
export function isSingular(language: string, count: number): boolean {
  const [base = ''] = language.split('-');
  if (singularByLastDigit.has(base)) return count % 10 === 1 && count % 100 !== 11;
  return count === 1 || (singularForNone.has(base) && count >= 0 && count < 2);
}

let engine: i18n | undefined;

/** A text of the language's "common" goes before an English text of the wanted namespace. */
export const lookup = {
  type: 'i18nFormat',
  init(started: i18n) {
    engine = started;
  },
  addLookupKeys() {}, // the engine would add plural forms of its own
  getResource(language: string, namespace: string, key: string, { count }: { count?: unknown }) {
    const isPlural = typeof count === 'number' && !isSingular(language, count);
    for (const name of [namespace, 'common']) {
      const texts = engine?.getResourceBundle(language, name) as Texts;
      const text = (isPlural ? texts?.[`${key}_plural`] : undefined) ?? texts?.[key];
      if (text !== undefined) return text;
    }
    return undefined;
  },
} satisfies I18nFormatModule & Record<string, unknown>;
