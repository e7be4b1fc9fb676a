/** Everything, on a fresh machine too. */
const fs = require('node:fs');
const path = require('node:path');

const {
  root,
  cache,
  checkNode,
  installPackages,
  bringChromium,
  buildBrowserForm,
} = require('./lib/project.cjs');
const { bin, runGroups, types, lint, format } = require('./lib/steps.cjs');

const unitReport = path.join(cache, 'unit.json');
const phoneReport = path.join(cache, 'phone.json');
const browserReport = path.join(cache, 'browser.json');

/** What the journeys on the phones and in the browser have left, as far as they ran. */
const journeyReports = () =>
  [phoneReport, browserReport].filter(fs.existsSync).map(file => JSON.parse(fs.readFileSync(file, 'utf8')));

/**
 * Playwright nests suites within suites, so this calls itself until it has one flat list. The
 * defaults let a report or suite without specs or inner suites pass.
 */
const specsOf = ({ specs = [], suites = [] }) => [...specs, ...suites.flatMap(specsOf)];

/** Journeys that passed, but not at their first attempt. */
const unsteady = () =>
  journeyReports()
    .flatMap(specsOf)
    .flatMap(({ file, line, title, tests }) =>
      tests
        .filter(({ status }) => status === 'flaky')
        .map(({ projectName }) => `  ${projectName || 'browser'}: ${file}:${line} ${title}`),
    );

/**
 * Adds up whichever reports exist. A Jest suite that could not run has no failed tests of its own,
 * so it counts as one failure: two failed tests and one such suite give 3. Flaky journeys count as
 * passed, and skipped ones are in neither sum.
 */
function counts() {
  let passed = 0;
  let failed = 0;
  if (fs.existsSync(unitReport)) {
    const unit = JSON.parse(fs.readFileSync(unitReport, 'utf8'));
    passed += unit.numPassedTests;
    failed += unit.numFailedTests + unit.numRuntimeErrorTestSuites;
  }
  for (const { stats } of journeyReports()) {
    passed += stats.expected + stats.flaky;
    failed += stats.unexpected;
  }
  return { passed, failed };
}

async function main() {
  checkNode();
  installPackages();
  const chromium = bringChromium();
  fs.mkdirSync(cache, { recursive: true });
  // A report from an earlier run would otherwise be counted when its step does not run this time.
  for (const report of [unitReport, phoneReport, browserReport]) fs.rmSync(report, { force: true });

  const results = await runGroups([
    [...types, lint, format],
    [{ name: 'unit tests', command: bin('jest'), args: ['--ci', '--json', '--outputFile', unitReport] }],
    [{ name: 'phone builds', command: process.execPath, args: ['scripts/native/check.cjs'] }],
  ]);
  // If a step has failed, no journey starts; their reports then stay absent, and the counts come
  // from the unit tests alone.
  if (results.every(result => result.ok)) {
    const journeys = (name, report, args) => ({
      name,
      command: bin('playwright'),
      args: ['test', '--reporter=line,json', ...args],
      env: { CHROMIUM_PATH: chromium, PLAYWRIGHT_JSON_OUTPUT_NAME: report },
    });
    const onPhones = journeys('journeys on Android and iPhone', phoneReport, [
      '--config',
      'phone/playwright.config.ts',
    ]);
    results.push(...(await runGroups([[onPhones]])));
    buildBrowserForm();
    // The browser tests need the form built just before, and they run even when the journeys on
    // the phones have failed.
    results.push(...(await runGroups([[journeys('browser tests', browserReport, [])]])));
  }
  const again = unsteady();
  if (again.length > 0) console.log(['Passed only at a later attempt:', ...again].join('\n'));
  const { passed, failed } = counts();
  const brokenSteps = results.filter(result => !result.ok).length;
  // Lint or a build can fail without a failed test, and many failed tests make one broken step, so
  // the larger number is shown: no failed tests and two broken steps print 2.
  console.log(`${passed} passed, ${Math.max(failed, brokenSteps)} failed`);
  process.exit(brokenSteps === 0 ? 0 : 1);
}

// The steps name their scripts and configuration relative to the root, so the command works from
// another folder too.
process.chdir(root);
void main();
