/**
 * Speed and size of the production build against the local site, as one table.
 *
 *     npm run bench -- [--against FOLDER] [--runs N] [--phone]
 *
 * With a second checkout its figures stand beside ours. What is counted on the phone alone takes a minute.
 */
const path = require('node:path');
const { parseArgs } = require('node:util');

const { root, stop, checkNode, installPackages, bringChromium } = require('./lib/project.cjs');
const { phoneRows, browserRows, measurePhone, measureBrowser } = require('./bench/measure.cjs');

function readOptions() {
  try {
    return parseArgs({
      options: {
        against: { type: 'string' },
        runs: { type: 'string', default: '5' },
        phone: { type: 'boolean', default: false },
      },
    }).values;
  } catch (error) {
    return stop(`${error.message}\nKnown: --against FOLDER, --runs N, --phone.`);
  }
}

const shown = (row, value) =>
  typeof value === 'number' ? `${row.digits ? value.toFixed(row.digits) : Math.round(value)}` : value;

async function main() {
  const options = readOptions();
  const runs = Number(options.runs);
  if (!Number.isInteger(runs) || runs < 1) stop(`"${options.runs}" is no number of runs.`);
  checkNode();
  installPackages();
  const rows = options.phone ? phoneRows : [...phoneRows, ...browserRows];
  const chromium = options.phone ? undefined : bringChromium();
  const folders = [root, ...(options.against ? [path.resolve(options.against)] : [])];
  const figures = [];
  for (const folder of folders)
    figures.push({
      ...measurePhone(folder),
      ...(chromium && (await measureBrowser(folder, { runs, chromium }))),
    });

  const columns = ['', 'goal', 'here', ...(options.against ? [path.basename(folders[1])] : [])];
  const table = rows.map(row => [
    `${row.name} (${row.unit})`,
    row.goal === undefined ? '' : `${row.goal}`,
    ...figures.map(each => shown(row, each[row.key] ?? 'not measured')),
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
