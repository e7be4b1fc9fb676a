const { spawn, spawnSync } = require('node:child_process');
const crypto = require('node:crypto');
const fs = require('node:fs');
const path = require('node:path');
const { parseArgs } = require('node:util');

const root = path.join(__dirname, '..', '..');
const cache = path.join(root, '.cache');

/** Ends the command with a sentence for a person instead of a stack. */
function stop(sentence) {
  console.error(sentence);
  process.exit(1);
}

/** What stands behind the command. `known` lists it for people. */
function readOptions(options, known) {
  try {
    return parseArgs({ options }).values;
  } catch (error) {
    return stop(`${error.message}\nKnown: ${known}.`);
  }
}

function checkNode() {
  const [major, minor] = process.versions.node.split('.').map(Number);
  if (major > 20 || (major === 20 && minor >= 19)) return;
  stop(`This project needs Node 20.19 or newer; this is ${process.versions.node}.`);
}

/** npm leaves a list of its own when it has done everything, after `npx expo install` as well. */
function isInstalledByHand() {
  const [wanted, installed] = ['package-lock.json', 'node_modules/.package-lock.json'].map(name =>
    fs.statSync(path.join(root, name), { throwIfNoEntry: false }),
  );
  return Boolean(wanted && installed && installed.mtimeMs >= wanted.mtimeMs);
}

/** Installs the packages when the lock file has changed since the last installation. */
function installPackages() {
  const wanted = fs.readFileSync(path.join(root, 'package-lock.json'));
  const hash = crypto.createHash('sha256').update(wanted).digest('hex');
  const mark = path.join(root, 'node_modules', '.installed');
  if (fs.existsSync(mark) && fs.readFileSync(mark, 'utf8') === hash) return;
  if (!isInstalledByHand()) {
    console.log('Installing packages …');
    const done = spawnSync('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], {
      cwd: root,
      stdio: ['ignore', 'ignore', 'inherit'],
      env: { ...process.env, PLAYWRIGHT_SKIP_BROWSER_DOWNLOAD: '1' },
    });
    if (done.status !== 0)
      stop('The packages could not be installed (see above). Is the npm registry reachable?');
  }
  fs.writeFileSync(mark, hash);
}

function findChromium() {
  const named = process.env.CHROMIUM_PATH;
  if (named) return fs.existsSync(named) ? named : undefined;
  const folders = (process.env.PATH ?? '').split(path.delimiter);
  for (const name of ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']) {
    const folder = folders.find(dir => fs.existsSync(path.join(dir, name)));
    if (folder) return path.join(folder, name);
  }
  return undefined;
}

/** Chromium for the browser tests: the installed one, else Debian's where this machine lets us install it. */
function bringChromium() {
  const found = findChromium();
  if (found) return found;
  if (process.getuid?.() === 0 && fs.existsSync('/usr/bin/apt-get')) {
    console.log('Installing Chromium …');
    const quiet = { stdio: ['ignore', 'ignore', 'inherit'] };
    spawnSync('apt-get', ['update', '-qq'], quiet);
    spawnSync('apt-get', ['install', '-y', '-qq', 'chromium'], quiet);
  }
  return (
    findChromium() ??
    stop(
      'The browser tests need Chromium. Install it (Debian: apt-get install chromium) or name it in CHROMIUM_PATH.',
    )
  );
}

/** Newest change of any file that can change the browser form. */
function newestSource() {
  let newest = 0;
  const look = file => {
    const facts = fs.statSync(file);
    newest = Math.max(newest, facts.mtimeMs);
    if (facts.isDirectory()) for (const name of fs.readdirSync(file)) look(path.join(file, name));
  };
  const sources = [
    'src',
    'custom',
    'config',
    'public',
    'index.ts',
    'app.config.ts',
    'babel.config.js',
    'metro.config.js',
    'package-lock.json',
  ];
  for (const name of sources) if (fs.existsSync(path.join(root, name))) look(path.join(root, name));
  return newest;
}

/** The production build of the browser form; made anew only when a source has changed. */
function buildBrowserForm({ record = process.env.BUILD_RECORD ?? 'development' } = {}) {
  const folder = path.join(cache, 'web', path.basename(record, '.json'));
  const mark = path.join(folder, '.made');
  const newest = String(newestSource());
  if (fs.existsSync(mark) && fs.readFileSync(mark, 'utf8') === newest) return folder;
  console.log('Building the browser form …');
  const done = spawnSync(
    process.execPath,
    [path.join(root, 'node_modules/expo/bin/cli'), 'export', '--platform', 'web', '--output-dir', folder],
    {
      cwd: root,
      encoding: 'utf8',
      env: { ...process.env, EXPO_OFFLINE: '1', CI: '1', EXPO_NO_TELEMETRY: '1', BUILD_RECORD: record },
    },
  );
  if (done.status !== 0) stop(`${done.stdout}\n${done.stderr}\nThe browser form could not be built.`);
  fs.writeFileSync(mark, newest);
  return folder;
}

/** Runs a child that ends with this process, whichever way this process ends. */
function runBeside(command, args, options = {}) {
  const child = spawn(command, args, { cwd: root, stdio: 'inherit', ...options });
  const end = () => child.kill('SIGTERM');
  process.on('exit', end);
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => process.exit(0));
  return child;
}

/** Runs TypeScript directly, without a process of its own in between. */
const typescript = ['--import', 'tsx'];

module.exports = {
  root,
  cache,
  stop,
  readOptions,
  checkNode,
  installPackages,
  findChromium,
  bringChromium,
  newestSource,
  buildBrowserForm,
  runBeside,
  typescript,
};
