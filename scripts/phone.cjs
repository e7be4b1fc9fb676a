/**
 * Runs the app on the small phone: signs in, opens a screen, says what it shows, and leaves a picture of it.
 *
 *     npm run phone -- [--ios] [--screen NAME] [--params JSON] [--member NAME] [--picture FILE] [--version N]
 *         [--language ar] [--text 200]
 */
const { spawnSync } = require('node:child_process');
const path = require('node:path');

const {
  root,
  readOptions,
  checkNode,
  installPackages,
  bringChromium,
  typescript,
} = require('./lib/project.cjs');
const { buildScript } = require('./native/script.cjs');

const known = {
  ios: { type: 'boolean', default: false },
  screen: { type: 'string' },
  params: { type: 'string', default: '{}' },
  member: { type: 'string', default: 'maya' },
  picture: { type: 'string', default: '.cache/phone/screen.png' },
  version: { type: 'string' },
  language: { type: 'string', default: 'en' },
  text: { type: 'string', default: '100' }, // size of the member's letters, in percent
};

async function main() {
  const given = readOptions(
    known,
    '--ios, --screen NAME, --params JSON, --member NAME, --picture FILE, --version N, --language CODE, --text PERCENT',
  );
  checkNode();
  installPackages();
  const system = given.ios ? 'ios' : 'android';
  const options = { ...given, system, build: await buildScript('services', system) };
  const args = [...typescript, path.join(root, 'phone/main.ts'), JSON.stringify(options)];
  const env = { ...process.env, CHROMIUM_PATH: bringChromium() };
  process.exit(spawnSync(process.execPath, args, { stdio: 'inherit', env }).status ?? 1);
}

void main();
