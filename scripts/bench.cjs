/**
 * Speed of the production build against the local site, as one table.
 *
 *     npm run bench -- [--against FOLDER] [--runs N] [--phone]
 *
 * With a second checkout the two are measured in turns, since a machine's speed drifts, and the last column is ours
 * divided by its: below 1 is better. What is counted on the phone alone takes a minute.
 */
const path = require('node:path');

const { root, stop, readOptions, checkNode, installPackages, bringChromium } = require('./lib/project.cjs');
const { phoneRows, browserRows, measurePhone, prepareBrowser, median } = require('./bench/measure.cjs');

const shown = (row, value) =>
  typeof value === 'number' ? `${row.digits ? value.toFixed(row.digits) : Math.round(value)}` : value;

/** The figures of each run, for one checkout after the other. Who begins changes: the second may find a warmer machine. */
async function measureInTurns(folders, runs, chromium) {
  const sides = [];
  for (const folder of folders) sides.push({ ...(await prepareBrowser(folder, chromium)), runs: [] });
  try {
    for (let run = 0; run < runs; run++)
      for (const side of run % 2 ? sides.toReversed() : sides) side.runs.push(await side.run());
    for (const side of sides) side.runs.push(await side.once());
  } finally {
    for (const side of sides) side.stop();
  }
  return sides.map(side => side.runs);
}

const valuesOf = (runs, key) => runs.map(run => run[key]).filter(value => value !== undefined);

/** Of each pair of runs by itself: what slowed both down doesn't count. */
function ratioOf(here, there, key) {
  const others = valuesOf(there, key);
  const ratios = valuesOf(here, key).flatMap((value, at) => (others[at] ? value / others[at] : []));
  return ratios.length > 0 ? median(ratios).toFixed(2) : '';
}

async function main() {
  const options = readOptions(
    {
      against: { type: 'string' },
      runs: { type: 'string', default: '5' },
      phone: { type: 'boolean', default: false },
    },
    '--against FOLDER, --runs N, --phone',
  );
  const runs = Number(options.runs);
  if (!Number.isInteger(runs) || runs < 1) stop(`"${options.runs}" is no number of runs.`);
  checkNode();
  installPackages();
  const rows = options.phone ? phoneRows : [...phoneRows, ...browserRows];
  const folders = [root, ...(options.against ? [path.resolve(options.against)] : [])];
  const counted = folders.map(measurePhone);
  const timed = options.phone ? folders.map(() => []) : await measureInTurns(folders, runs, bringChromium());
  const figures = folders.map((_folder, at) => [counted[at], ...timed[at]]);

  const columns = ['', 'goal', 'here', ...(options.against ? [path.basename(folders[1]), 'ratio'] : []), ''];
  const table = rows.map(row => [
    `${row.name} (${row.unit})`,
    row.goal === undefined ? '' : `${row.goal}`,
    ...figures.map(each => shown(row, median(valuesOf(each, row.key)) ?? 'not measured')),
    ...(options.against ? [ratioOf(...figures, row.key)] : []),
    median(valuesOf(figures[0], row.key)) > row.goal ? 'MISSED' : '',
  ]);
  const widths = columns.map((name, index) =>
    Math.max(name.length, ...table.map(cells => cells[index].length)),
  );
  for (const cells of [columns, ...table])
    console.log(
      cells.map((cell, index) => (index ? cell.padStart(widths[index]) : cell.padEnd(widths[0]))).join('  '),
    );
}

void main();
