const { spawn } = require('node:child_process');
const path = require('node:path');

const { root } = require('./project.cjs');

const bin = name => path.join(root, 'node_modules', '.bin', name);

/** After many tests the runner tells again what failed, without all that was said in between. */
const failuresOf = said => said.slice(Math.max(0, said.lastIndexOf('Summary of all failing tests')));

/** Runs one step; prints its name and time, and what it said when it failed. */
function runStep({ name, command, args, env }) {
  return new Promise(resolve => {
    const began = Date.now();
    const child = spawn(command, args, {
      cwd: root,
      env: { ...process.env, ...env },
      stdio: ['ignore', 'pipe', 'pipe'],
    });
    let said = '';
    child.stdout.on('data', text => (said += text));
    child.stderr.on('data', text => (said += text));
    child.on('close', code => {
      const seconds = ((Date.now() - began) / 1000).toFixed(1);
      console.log(`${code === 0 ? 'ok    ' : 'FAILED'} ${name} (${seconds} s)`);
      if (code !== 0) console.log(failuresOf(said).slice(-40_000));
      resolve({ name, ok: code === 0, said });
    });
  });
}

/** Steps of one group run side by side, groups one after the other; a failed group ends the run. */
async function runGroups(groups) {
  const results = [];
  for (const group of groups) {
    results.push(...(await Promise.all(group.map(runStep))));
    if (results.some(result => !result.ok)) break;
  }
  return results;
}

const types = [
  { name: 'types, browser form', command: bin('tsc'), args: ['-p', 'tsconfig.json'] },
  { name: 'types, phone form', command: bin('tsc'), args: ['-p', 'tsconfig.phone.json'] },
];
const lint = {
  name: 'lint',
  command: bin('oxlint'),
  args: ['--type-aware', '-c', 'oxlint.config.mjs', '--deny-warnings'],
};
const format = { name: 'format', command: bin('oxfmt'), args: ['--check', '.'] };

module.exports = { bin, runStep, runGroups, types, lint, format };
