/**
 * Puts the script of the text editor's engine into a module, because a web view page has no other way to it that works
 * without a connection. Run it after an update of the kit: node scripts/editor/make.cjs
 */
const fs = require('node:fs');
const path = require('node:path');

const folder = path.dirname(require.resolve('quill/package.json'));
const read = name =>
  fs.readFileSync(path.join(folder, 'dist', name), 'utf8').replace(/\/[/*]# sourceMappingURL.*$/m, '');
/** One letter beyond ASCII, and phones take twice the room for the whole text. */
const inAscii = script =>
  script.replace(/[^\0-\x7f]/g, letter => `\\u${letter.charCodeAt(0).toString(16).padStart(4, '0')}`);
const { version } = require('quill/package.json');

const target = path.join(__dirname, '../../src/kits/composer/editor/engine.ts');
fs.writeFileSync(
  target,
  `// Made by scripts/editor/make.cjs from the editor kit ${version} (BSD-3-Clause). Do not change by hand.
export const engineScript = ${JSON.stringify(inAscii(read('quill.js')))};
export const engineCss = ${JSON.stringify(read('quill.core.css'))};
`,
);
console.log(`${path.basename(target)}: ${fs.statSync(target).size} bytes`);
