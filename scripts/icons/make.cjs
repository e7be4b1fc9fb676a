/**
 * Writes the app's glyphs from a free icon set (MIT), fetched from the package registry for the moment:
 *
 *     node scripts/icons/make.cjs
 *
 * `glyphs.json` says which drawing of the set each name takes; a "/" at its end strikes the drawing through.
 */
const { execFileSync } = require('node:child_process');
const fs = require('node:fs');
const os = require('node:os');
const path = require('node:path');

const set = '@phosphor-icons/core@2.1.1';
const out = path.join(__dirname, '../../src/ui/icons/glyphs');
const names = require('./glyphs.json');

/** Drawn on the way to the first posts; the others load when one of them is first asked for. */
const early = new Set(
  `brand-apple brand-facebook brand-google brand-linkedin brand-microsoft brand-twitter activity angle-down angle-left angle-right angle-up arrow-right bell bookmark camera check circle clock code cog
  comment-square comment-square-slash comments edit ellipsis-h envelope exclamation eye eye-slash filter-alt flag globe
  grid-large heart home image inbox info link lock pencil play plus power-on reply search share sign-out star
  thumbs-down thumbs-up thumbtack times trash user user-friends users video wifi-slash`.split(/\s+/),
);

/** The set fills these by setting them into a box; the app has boxes of its own, so it takes the bold drawing. */
const boxed = new Set(
  `check code dots-three dots-three-vertical gif greater-than link-simple list list-bullets list-checks list-numbers
  minus plus pulse rss text-align-justify text-align-left text-b text-italic text-t waveform x`.split(/\s+/),
);

const slash = 'M53.92,34.62A8,8,0,0,0,42.08,45.38l160,176a8,8,0,0,0,11.84-10.76Z';

function fetchSet() {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'icons-'));
  const file = execFileSync('npm', ['pack', set, '--silent'], { cwd: folder, encoding: 'utf8' }).trim();
  execFileSync('tar', ['xzf', file], { cwd: folder });
  return path.join(folder, 'package');
}

function read(folder, wanted, drawing) {
  const isStruck = drawing.endsWith('/');
  const name = drawing.replace('/', '');
  const style = wanted === 'fill' && boxed.has(name) ? 'bold' : wanted;
  const file = path.join(folder, 'assets', style, `${name}${style === 'regular' ? '' : `-${style}`}.svg`);
  const paths = [...fs.readFileSync(file, 'utf8').matchAll(/<path d="([^"]+)"/g)].map(match => match[1]);
  if (paths.length === 0) throw new Error(`${drawing} holds no path.`);
  return paths.join('') + (isStruck ? slash : '');
}

const folder = fetchSet();
const table = isEarly =>
  Object.entries(names)
    .filter(([name]) => early.has(name) === isEarly)
    .map(
      ([name, drawing]) =>
        `  '${name}': ['${read(folder, 'regular', drawing)}', '${read(folder, 'fill', drawing)}'],`,
    )
    .join('\n');

const write = (file, comment, isEarly) =>
  fs.writeFileSync(
    path.join(out, file),
    `// Made by scripts/icons/make.cjs: [lined, filled] drawings of 256 by 256.\nimport type { GlyphTable } from './types';\n\n/** ${comment} */\nexport const glyphs: GlyphTable = {\n${table(isEarly)}\n};\n`,
  );

write('early.ts', 'Those on the way to the first posts.', true);
write('others.ts', 'Loaded when the first of them is asked for.', false);
fs.writeFileSync(
  path.join(out, 'names.ts'),
  `// Made by scripts/icons/make.cjs.
const names =
  '${Object.keys(names).join(' ')}';

type Words<Text extends string, Found = never> = Text extends \`\${infer Word} \${infer Others}\`
  ? Words<Others, Found | Word>
  : Found | Text;

export type GlyphName = Words<typeof names>;

export const glyphNames = names.split(' ') as readonly GlyphName[];
`,
);
fs.copyFileSync(path.join(folder, 'LICENSE'), path.join(out, 'LICENSE'));
fs.rmSync(path.dirname(folder), { recursive: true });
console.log(`${Object.keys(names).length} glyphs written.`);
