/** The quick part for the working hour: types, lint, format, and the unit tests that the changes can reach. */
const { checkNode, installPackages } = require('./lib/project.cjs');
const { bin, runGroups, types, lint, format } = require('./lib/steps.cjs');

async function main() {
  checkNode();
  installPackages();
  const tests = {
    name: 'tests of what changed',
    command: bin('jest'),
    args: ['--onlyChanged', '--passWithNoTests'],
  };
  const results = await runGroups([[...types, lint, format, tests]]);
  process.exit(results.every(result => result.ok) ? 0 : 1);
}

void main();
