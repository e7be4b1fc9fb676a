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

function counts() {
  let passed = 0;
  let failed = 0;
  if (fs.existsSync(unitReport)) {
    const unit = JSON.parse(fs.readFileSync(unitReport, 'utf8'));
    passed += unit.numPassedTests;
    failed += unit.numFailedTests + unit.numRuntimeErrorTestSuites;
  }
  for (const report of [phoneReport, browserReport].filter(fs.existsSync)) {
    const { stats } = JSON.parse(fs.readFileSync(report, 'utf8'));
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
  for (const report of [unitReport, phoneReport, browserReport]) fs.rmSync(report, { force: true });

  const results = await runGroups([
    [...types, lint, format],
    [{ name: 'unit tests', command: bin('jest'), args: ['--ci', '--json', '--outputFile', unitReport] }],
    [{ name: 'phone builds', command: process.execPath, args: ['scripts/native/check.cjs'] }],
  ]);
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
    results.push(...(await runGroups([[journeys('browser tests', browserReport, [])]])));
  }
  const unsteady = /\d+ flaky\n[^]*?(?=\n +\d+ passed|$)/.exec(results.at(-1).said);
  if (unsteady) console.log(`Passed only at the second attempt: ${unsteady[0]}`);
  const { passed, failed } = counts();
  const brokenSteps = results.filter(result => !result.ok).length;
  console.log(`${passed} passed, ${Math.max(failed, brokenSteps)} failed`);
  process.exit(brokenSteps === 0 ? 0 : 1);
}

process.chdir(root);
void main();
