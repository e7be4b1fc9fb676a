/**
 * Runs the app on the small phone: signs in, opens a screen, says what it shows, and leaves a picture of it.
 *
 *     npm run phone -- [--ios] [--screen NAME] [--params JSON] [--member NAME] [--picture FILE] [--version N]
 */
const { spawnSync } = require('node:child_process');
const path = require('node:path');

const { root, checkNode, installPackages, bringChromium, typescript } = require('./lib/project.cjs');
const { buildScript } = require('./native/script.cjs');

async function main() {
  const given = process.argv.slice(2);
  checkNode();
  installPackages();
  const build = await buildScript('services', given.includes('--ios') ? 'ios' : 'android');
  const args = [...typescript, path.join(root, 'phone/main.ts'), '--build', build, ...given];
  const env = { ...process.env, CHROMIUM_PATH: bringChromium() };
  process.exit(spawnSync(process.execPath, args, { stdio: 'inherit', env }).status ?? 1);
}

void main();
