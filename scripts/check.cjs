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

const read = file => fs.readFileSync(path.join(root, file), 'utf8');
const filesIn = folder =>
  fs.existsSync(path.join(root, folder))
    ? fs
        .readdirSync(path.join(root, folder), { recursive: true })
        .filter(name => /\.tsx?$/.test(name))
        .map(name => path.join(folder, name))
    : [];
const isTest = file => /\.test\.tsx?$/.test(file);
const testsIn = folder => filesIn(folder).filter(isTest);

const isShapes = file => file.startsWith('src/records/shapes'); // made from the files beside them
const isRecords = file => /^src\/records\/(?!readRecord|shapes)/.test(file);
const importOf = file => file.replace(/^src\/(.*)\.ts$/, "'@/$1'");

/** Features that read records of these files. */
function readersOf(records) {
  const imports = records.map(importOf);
  const reads = file => imports.some(each => read(file).includes(each));
  return fs
    .readdirSync(path.join(root, 'src/features'), { withFileTypes: true })
    .filter(entry => entry.isDirectory())
    .map(({ name }) => name)
    .filter(name => filesIn(`src/features/${name}`).some(reads));
}

/** Tests follow imports. What they read or ask for otherwise is named here. */
function reachedBy(changed) {
  const records = changed.filter(isRecords);
  const site = new Set(changed.map(file => /^site\/features\/([^/]+)/.exec(file)?.[1]).filter(Boolean));
  return [
    // Nearly all would follow a text, or the shapes of the records.
    ...changed.filter(
      file =>
        /\.(tsx?|cjs)$/.test(file) && !file.startsWith(languages) && !(records.length > 0 && isShapes(file)),
    ),
    ...readersOf(records).flatMap(name => testsIn(`src/features/${name}`)),
    ...(records.length > 0 ? ['src/api/endpoints.test.ts', 'src/records/readRecord.test.ts'] : []),
    ...[...site].flatMap(name => testsIn(`src/features/${testedIn[name] ?? name}`)),
    `${languages}/translations.test.ts`,
  ];
}

/** Names of fields, and those in quotes: rights and states that a record keeps side by side. */
const namesIn = lines =>
  lines
    .filter(line => !/^\W*import\b|^} from/.test(line))
    .flatMap(line => [...line.replace(/\/\/.*/, '').matchAll(/^ *(\w+)\??:|'(\w+)'/g)])
    .map(([, field, quoted]) => field ?? quoted);

/** What is new in a file, without what has only moved. */
function newNames(file) {
  const changes = git('diff', '--unified=0', 'HEAD', '--', file).slice(4);
  const linesOf = sign => changes.filter(line => line.startsWith(sign)).map(line => line.slice(1));
  const gone = new Set(namesIn(linesOf('-')));
  return namesIn(changes.length > 0 ? linesOf('+') : read(file).split('\n')).filter(name => !gone.has(name));
}

/** What the parts of the local site name that answer records of this file. */
function answered(file) {
  const files = filesIn('site').filter(name => !isTest(name));
  const folders = new Set(files.filter(name => read(name).includes(importOf(file))).map(path.dirname));
  const texts = files.filter(name => folders.has(path.dirname(name))).map(read);
  return new Set(texts.join('\n').match(/\w+/g));
}

/** New fields of the site's records that the local site never names: there the app would look as if they were missing. */
const unanswered = changed =>
  changed.filter(isRecords).flatMap(file => {
    const known = answered(file);
    return [...new Set(newNames(file))].filter(name => !known.has(name)).map(name => `${name} (${file})`);
  });

/** What the app drops of the local site's answers (`src/records/readRecord.ts`); passing tests say it, too. */
const leftOut = results => [
  ...new Set(results.flatMap(({ said }) => said.match(/\S+ is left out: .*/g) ?? [])),
];

async function main() {
  checkNode();
  installPackages();
  const made = spawnSync(process.execPath, ['scripts/recordShapes.cjs'], { cwd: root, encoding: 'utf8' });
  const changed = changedFiles();
  const tests = {
    name: 'tests of what changed',
    command: bin('jest'),
    args: ['--findRelatedTests', ...reachedBy(changed)],
  };
  const results = await runGroups([[...types, lint, format, tests]]);
  for (const field of leftOut(results)) console.log(field);
  const missing = unanswered(changed);
  if (missing.length > 0) console.log(`FAILED local site\nNothing in site/ answers: ${missing.join(', ')}`);
  if (made.status !== 0) console.log(`FAILED shapes of the records\n${made.stderr}`);
  const failed = results.filter(result => !result.ok).map(({ name }) => name);
  if (failed.length > 0) console.log(`Failed, see above: ${failed.join('; ')}`);
  const isGood = missing.length === 0 && made.status === 0 && failed.length === 0;
  process.exit(isGood ? 0 : 1);
}

module.exports = { reachedBy };

if (require.main === module) void main();
