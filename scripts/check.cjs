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

const read = file => fs.readFileSync(path.join(root, file), 'utf8');
const fieldsIn = text => [...text.matchAll(/^ +(\w+)\??:/gm)].map(([, name]) => name);

/** New fields of the site's records that the local site never names: there the app would look as if they were missing. */
function unanswered(changed) {
  const site = fs
    .readdirSync(path.join(root, 'site'), { recursive: true })
    .filter(name => name.endsWith('.ts') && !name.endsWith('.test.ts'))
    .map(name => read(path.join('site', name)))
    .join('\n');
  const answered = new Set(site.match(/\w+/g));
  return changed
    .filter(file => file.startsWith('src/api/records/') && !/(readRecord(\.test)?|shapes)\.ts$/.test(file))
    .flatMap(file => {
      const known = new Set(fieldsIn(git('show', `HEAD:${file}`).join('\n')));
      const fresh = fieldsIn(read(file)).filter(name => !known.has(name) && !answered.has(name));
      return fresh.map(name => `${name} (${file})`);
    });
}

async function main() {
  checkNode();
  installPackages();
  spawnSync(process.execPath, ['scripts/recordShapes.cjs'], { cwd: root, stdio: 'inherit' });
  const changed = changedFiles();
  const tests = {
    name: 'tests of what changed',
    command: bin('jest'),
    args: ['--findRelatedTests', ...reachedBy(changed)],
  };
  const results = await runGroups([[...types, lint, format, tests]]);
  const missing = unanswered(changed);
  if (missing.length > 0) console.log(`FAILED local site\nNothing in site/ answers: ${missing.join(', ')}`);
  process.exit(missing.length === 0 && results.every(result => result.ok) ? 0 : 1);
}

void main();
