import { existsSync, readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

import { later } from './en/later';
import { loadTexts, staticTranslations } from './tables';

const { en_US: english = {} } = staticTranslations;
const folder = __dirname;
const source = path.resolve(folder, '../../..');

const filesOf = (start: string, pattern: RegExp): string[] =>
  readdirSync(start, { withFileTypes: true }).flatMap(entry => {
    const name = path.join(start, entry.name);
    return entry.isDirectory() ? filesOf(name, pattern) : pattern.test(entry.name) ? [name] : [];
  });

/** What looks like the key of a text and is somebody else's name. */
const foreign = /^(?:about|action|blob|namespace|node|pusher|quill|wp|xmlns)$/;

/** Keys that the app's code names, whoever looks them up: those of buttons stand in tables. */
const keysOf = (text: string): string[] =>
  [...text.matchAll(/['"`]([a-zA-Z]+):([a-z]\w*)['"`]/g)]
    .filter(([, namespace = '']) => !foreign.test(namespace))
    .map(([, namespace, key]) => `${namespace}.${key}`);

test('every text that the app asks for has English words', () => {
  const missing = filesOf(source, /^(?!.*\.test\.).*\.tsx?$/).flatMap(name =>
    keysOf(readFileSync(name, 'utf8'))
      .filter(key => !(key in english))
      .map(key => `${key} (${path.relative(source, name)})`),
  );
  expect(missing).toEqual([]);
});

/** What the app's start brings: everything but what is imported when it is needed. */
function startFiles(): string[] {
  const found = new Set<string>();
  const follow = (name: string) => {
    if (found.has(name)) return;
    found.add(name);
    const imports = readFileSync(name, 'utf8').matchAll(
      /^(?:import|export) (?!type ).*?from '([@.][^']+)';/gms,
    );
    for (const [, target = ''] of imports) {
      const base = target.startsWith('@/')
        ? path.join(source, target.slice(2))
        : path.join(name, '..', target);
      const file = [
        '.web.tsx',
        '.web.ts',
        '.tsx',
        '.ts',
        '/index.web.tsx',
        '/index.web.ts',
        '/index.tsx',
        '/index.ts',
      ]
        .map(ending => base + ending)
        .find(existsSync);
      if (file) follow(file);
    }
  };
  follow(path.join(source, 'app/main.tsx'));
  return [...found];
}

test('what the first screens say comes with the start', () => {
  const files = startFiles();
  expect(files.length).toBeGreaterThan(500);
  const late = files.flatMap(name =>
    keysOf(readFileSync(name, 'utf8'))
      .filter(key => Object.hasOwn(later, key))
      .map(key => `${key} (${path.relative(source, name)})`),
  );
  expect(late).toEqual([]);
});

test('no text stands in two files', () => {
  const counts = filesOf(path.join(folder, 'en'), /\.ts$/).flatMap(
    name => readFileSync(name, 'utf8').match(/^ {2}'[^']+'(?=:)/gm) ?? [],
  );
  expect(counts.length).toBe(Object.keys(english).length);
});

/** The site's names of a course's parts. A sentence may do without them; without a member's name or a date it says nothing. */
const courseWord = /^(?:item|[sp]?label|lesson|questions?|quiz|topic)$/;

// Arabic has forms of its own for two of a thing, and for three to ten.
const isForm = (key: string) => /_(two|few)$/.test(key);

test.each(['de', 'ar', 'fr'])(
  '%s: every text in the English order, with the values of the English one',
  async language => {
    const valuesOf = (text = '') => [...text.matchAll(/\{\{(\w+)/g)].map(([, name = '']) => name);
    await loadTexts(language);
    const texts = staticTranslations[language] ?? {};
    expect(Object.keys(texts).filter(key => !isForm(key))).toEqual(Object.keys(english));
    for (const [key, text] of Object.entries(texts)) {
      const base = key.replace(/_(two|few|plural)$/, '');
      const given = valuesOf(`${english[base]} ${english[`${base}_plural`]} {{count}}`);
      expect([key, valuesOf(text).filter(name => !given.includes(name))]).toEqual([key, []]);
      const needed = valuesOf(english[key]).filter(name => name !== 'count' && !courseWord.test(name));
      expect([key, needed.filter(name => !valuesOf(text).includes(name))]).toEqual([key, []]);
    }
  },
);
