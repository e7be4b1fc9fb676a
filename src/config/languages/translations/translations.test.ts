import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

import { loadTexts, staticTranslations } from './tables';

const { en_US: english = {} } = staticTranslations;
const folder = __dirname;
const source = path.resolve(folder, '../../..');

const filesOf = (start: string, pattern: RegExp): string[] =>
  readdirSync(start, { withFileTypes: true }).flatMap(entry => {
    const name = path.join(start, entry.name);
    return entry.isDirectory() ? filesOf(name, pattern) : pattern.test(entry.name) ? [name] : [];
  });

/** Keys that the app's code names: those given to `t`, and others of a known namespace. */
function keysOf(text: string): string[] {
  const namespaces = new Set(Object.keys(english).map(key => key.split('.')[0]));
  return [...text.matchAll(/(\bt\(\s*)?['"`]([a-zA-Z]+):([a-z]\w*)['"`]/g)]
    .filter(([, isLookup, namespace]) => isLookup || namespaces.has(namespace))
    .map(([, , namespace, key]) => `${namespace}.${key}`);
}

test('every text that the app asks for has English words', () => {
  const missing = filesOf(source, /^(?!.*\.test\.).*\.tsx?$/).flatMap(name =>
    keysOf(readFileSync(name, 'utf8'))
      .filter(key => !(key in english))
      .map(key => `${key} (${path.relative(source, name)})`),
  );
  expect(missing).toEqual([]);
});

test('no text stands in two files', () => {
  const counts = filesOf(path.join(folder, 'en'), /\.ts$/).flatMap(
    name => readFileSync(name, 'utf8').match(/^ {2}'[\w.-]+'(?=:)/gm) ?? [],
  );
  expect(counts.length).toBe(Object.keys(english).length);
});

test.each(['de', 'ar', 'fr'])('%s: only known texts, with the values of the English ones', async language => {
  const valuesOf = (text = '') =>
    [...new Set(text.match(/\{\{\w+\}\}/g))].filter(each => each !== '{{count}}');
  await loadTexts(language);
  for (const [key, text] of Object.entries(staticTranslations[language] ?? {})) {
    expect(english).toHaveProperty([key]);
    expect([key, valuesOf(text).sort()]).toEqual([key, valuesOf(english[key]).sort()]);
  }
});
