const { spawn } = require('node:child_process');
const fs = require('node:fs');
const os = require('node:os');
const path = require('node:path');

const { root } = require('../lib/project.cjs');

const expo = path.join(root, 'node_modules/expo/bin/cli');
const autolinking = path.join(root, 'node_modules/expo/bin/autolinking');

/** Runs a tool of the project for one build record; gives its output, or fails with what it said. */
function run(record, cwd, args) {
  return new Promise((resolve, reject) => {
    const child = spawn(process.execPath, args, {
      cwd,
      env: { ...process.env, BUILD_RECORD: record, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', CI: '1' },
      stdio: ['ignore', 'pipe', 'pipe'],
    });
    let output = '';
    let errors = '';
    child.stdout.on('data', text => (output += text));
    child.stderr.on('data', text => (errors += text));
    child.on('close', code =>
      code === 0
        ? resolve(output)
        : reject(new Error(`${path.basename(args[0])} failed:\n${output}\n${errors}`)),
    );
  });
}

const newFolder = () => fs.mkdtempSync(path.join(os.tmpdir(), 'member-app-'));

/** What the native projects are made from. The script is not among it. */
const sources = [
  'package.json',
  'app.config.ts',
  'react-native.config.js',
  'config',
  'src/assets',
  'modules',
];

/** Makes both native projects of a build record in a folder of their own, so that the checkout stays clean. */
async function makeNativeProjects(record) {
  const folder = newFolder();
  for (const name of sources) fs.cpSync(path.join(root, name), path.join(folder, name), { recursive: true });
  fs.symlinkSync(path.join(root, 'node_modules'), path.join(folder, 'node_modules'));
  await run(record, folder, [expo, 'prebuild', '--no-install']);
  return folder;
}

/** Names of the packages whose native half goes into the app. */
async function linkedPackages(record, folder, system) {
  const args = [autolinking, 'react-native-config', '--json', '--platform', system];
  return Object.keys(JSON.parse(await run(record, folder, args)).dependencies);
}

module.exports = { expo, run, makeNativeProjects, linkedPackages };
