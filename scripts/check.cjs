/** The quick part for the working hour: types, lint, format, and the unit tests that the changes can reach. */
const { spawnSync } = require('node:child_process');
const fs = require('node:fs');
const path = require('node:path');

const { root, checkNode, installPackages } = require('./lib/project.cjs');
const { bin, runGroups, types, lint, format } = require('./lib/steps.cjs');

const languages = 'src/config/languages/translations';

/** Parts of the local site whose tests lie with a feature of another name. */
const testedIn = { gallery: 'media', live: 'messages', profiles: 'members' };

const git = (...args) =>
  spawnSync('git', args, { cwd: root, encoding: 'utf8' }).stdout.split('\n').filter(Boolean);

/** All that differs from the last commit, and still exists. */
const changedFiles = () =>
  [...git('diff', '--name-only', 'HEAD'), ...git('ls-files', '--others', '--exclude-standard')].filter(file =>
    fs.existsSync(path.join(root, file)),
  );

const testsIn = folder =>
  fs.existsSync(path.join(root, folder))
    ? fs
        .readdirSync(path.join(root, folder), { recursive: true })
        .filter(name => /\.test\.tsx?$/.test(name))
        .map(name => path.join(folder, name))
    : [];

/** Tests follow imports. What they read or ask for otherwise is named here. */
function reachedBy(changed) {
  const site = new Set(changed.map(file => /^site\/features\/([^/]+)/.exec(file)?.[1]).filter(Boolean));
  return [
    ...changed.filter(file => /\.tsx?$/.test(file) && !file.startsWith(languages)), // nearly all would follow a text
    ...[...site].flatMap(name => testsIn(`src/features/${testedIn[name] ?? name}`)),
    `${languages}/translations.test.ts`,
  ];
}

async function main() {
  checkNode();
  installPackages();
  spawnSync(process.execPath, ['scripts/recordShapes.cjs'], { cwd: root, stdio: 'inherit' });
  const tests = {
    name: 'tests of what changed',
    command: bin('jest'),
    args: ['--findRelatedTests', ...reachedBy(changedFiles())],
  };
  const results = await runGroups([[...types, lint, format, tests]]);
  process.exit(results.every(result => result.ok) ? 0 : 1);
}

void main();
