import { toI18nFormat } from './codes';
import type { TranslationTable, TranslationTables } from './types';

/** The tables of each language, looked through in their order. They stay as they came: a start reads few texts. */
let languages = new Map<string, readonly TranslationTable[]>();

export function setTexts(tables: TranslationTables) {
  const entries = Object.entries(tables);
  if (entries.some(([, table]) => !table)) throw new TypeError('A language has no table of texts.');
  languages = new Map(entries.map(([code, table]) => [toI18nFormat(code), [table]]));
}

/** For what the tables lack so far. */
export function addTexts(language: string, table: TranslationTable) {
  const tables = languages.get(language) ?? [];
  if (!tables.includes(table)) languages.set(language, [...tables, table]);
}

const shortened = new WeakMap<TranslationTable, TranslationTable>();
const secondDot = (name: string) => name.indexOf('.', name.indexOf('.') + 1);

/** Only the first two pieces of a name count: "shop.deep.one" serves as "shop.deep". */
function shorten(table: TranslationTable): TranslationTable {
  const known = shortened.get(table);
  if (known) return known;
  const longer = Object.keys(table).filter(name => secondDot(name) > 0);
  const result = Object.fromEntries(longer.map(name => [name.slice(0, secondDot(name)), table[name] ?? '']));
  shortened.set(table, result);
  return result;
}

const own = (table: TranslationTable, name: string) => (Object.hasOwn(table, name) ? table[name] : undefined);

export function findText(language: string, namespace: string, key: string): string | undefined {
  const name = `${namespace}.${key}`;
  const tables = languages.get(language) ?? [];
  for (const table of tables) {
    const text = own(table, name) ?? own(shorten(table), name);
    if (text !== undefined) return text;
  }
  return undefined;
}
