const { execFileSync, spawn, spawnSync } = require('node:child_process');
const fs = require('node:fs');
const os = require('node:os');
const path = require('node:path');

const { root, typescript } = require('../lib/project.cjs');
const { feedRow, signIn, pressAndSee, switchTo } = require('./page.cjs');

/** Counted on the small phone, and equal on every machine. */
const phoneRows = [
  {
    key: 'modulesToForm',
    name: 'phone: the app’s own modules run before the sign-in form',
    unit: 'modules',
    goal: 500,
  },
  {
    key: 'modulesToFeed',
    name: 'phone: the app’s own modules run before the first feed row',
    unit: 'modules',
    goal: 700,
  },
  {
    key: 'postViews',
    name: 'phone: views it makes for one post in the feed, median',
    unit: 'views',
    goal: 45,
  },
  { key: 'heaviestPost', name: 'phone: views it makes for the heaviest post', unit: 'views', goal: 60 },
  { key: 'feedViews', name: 'phone: views it makes for the feed screen', unit: 'views', goal: 350 },
  { key: 'viewDepth', name: 'phone: views in each other, at the deepest', unit: 'views', goal: 40 },
];

const browserRows = [
  { key: 'tabSwitch', name: 'tab switch', unit: 'ms', goal: 400 },
  { key: 'openItem', name: 'opening an item', unit: 'ms', goal: 1000 },
  { key: 'ownMessage', name: 'seeing one’s own message', unit: 'ms', goal: 100 },
  { key: 'storeUpdate', name: 'one store update with 10,000 cached records', unit: 'ms', goal: 1, digits: 3 },
  { key: 'storing', name: 'longest pause while a change among 1,000 cached posts is stored', unit: 'ms' },
  { key: 'rowsEarly', name: 'mounted rows after 100 posts', unit: 'rows' },
  { key: 'rowsLate', name: 'mounted rows after 1,000 posts', unit: 'rows' },
  { key: 'memoryEarly', name: 'script memory after 100 posts', unit: 'MB' },
  { key: 'memoryLate', name: 'script memory after 1,000 posts', unit: 'MB' },
];

const median = values => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];

async function startSite(folder, web) {
  const port = 5200 + Math.floor(Math.random() * 2000) * 2;
  const child = spawn(
    process.execPath,
    [...typescript, 'site/main.ts', '--port', String(port), '--web', web, '--size', 'large'],
    { cwd: folder, stdio: ['ignore', 'pipe', 'inherit'] },
  );
  process.on('exit', () => child.kill());
  await new Promise((resolve, reject) => {
    child.stdout.once('data', resolve);
    child.once('exit', () => reject(new Error('The local site could not be started.')));
  });
  return { url: `http://127.0.0.1:${port}/`, stop: () => child.kill() };
}

async function openFeed(browser, url) {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 }, hasTouch: true });
  await page.goto(url);
  await signIn(page);
  return page;
}

/** Timed in the page: what the test tool takes to find a tab is longer than the switch. */
async function tabSwitch(page) {
  const times = [];
  for (let turn = 0; turn < 12; turn++) {
    times.push(
      await page
        .getByRole('tab')
        .nth(turn % 2 ? 0 : 1)
        .evaluate(switchTo),
    );
    await page.waitForTimeout(500); // the screen before goes to rest
  }
  return median(times.slice(2)); // a screen's code loads once
}

const firstComments = page =>
  page
    .locator(feedRow)
    .getByRole('button', { name: /^\d+ comments?$/ })
    .first();

/** Back in the feed, once the post has gone: a press before that would open what is still there. */
async function leavePost(page) {
  await page.goBack();
  await page.getByText('Reply', { exact: true }).first().waitFor({ state: 'hidden' });
}

/** From a press in the feed until the first comment can be answered. */
async function openItem(page) {
  const times = [];
  for (let turn = 0; turn < 3; turn++) {
    times.push(await pressAndSee(firstComments(page), 'Reply'));
    await leavePost(page);
  }
  return median(times);
}

/** A comment, from its sending until it stands in the thread. */
async function ownMessage(page) {
  await firstComments(page).click();
  const text = page.frameLocator('iframe').last().locator('.ql-editor');
  const times = [];
  for (const opening of ['First of all', 'And then', 'At last']) {
    const words = `${opening}, ${Date.now()}`; // an earlier run has said the same
    await text.click();
    await page.keyboard.type(words);
    const send = page.getByRole('button', { name: 'Send' });
    await page.waitForTimeout(300);
    times.push(await pressAndSee(send, words));
    await page.waitForTimeout(1500);
  }
  await leavePost(page);
  return median(times);
}

/** Scrolls on until the feed has shown so many posts. */
async function scrollTo(page, posts) {
  const ended = await page.evaluate(
    async ({ selector, wanted }) => {
      const seen = new Set();
      const scrolls = element =>
        element.scrollHeight > element.clientHeight &&
        /auto|scroll/.test(getComputedStyle(element).overflowY);
      // With its first row alone the feed doesn't scroll yet.
      const findList = () => {
        let list = document.querySelector(selector)?.parentElement;
        while (list && !scrolls(list)) list = list.parentElement;
        return list;
      };
      for (let still = 0; seen.size < wanted && still < 100; still++) {
        const before = seen.size;
        findList()?.scrollBy(0, 600);
        await new Promise(resolve => setTimeout(resolve, 40));
        for (const row of document.querySelectorAll(selector)) seen.add(row.textContent);
        if (seen.size > before) still = 0;
      }
      return seen.size;
    },
    { selector: feedRow, wanted: posts },
  );
  if (ended < posts) return {};
  const session = await page.context().newCDPSession(page);
  await session.send('HeapProfiler.collectGarbage');
  const { usedSize } = await session.send('Runtime.getHeapUsage');
  return { rows: await page.locator(feedRow).count(), memory: usedSize / 1_000_000 };
}

/** The state is written in a calm moment after a change: how long does the app stand still then? */
async function storing(page) {
  await page.evaluate(() => {
    window.pauses = [];
    new PerformanceObserver(list => {
      for (const { duration } of list.getEntries()) window.pauses.push(duration);
    }).observe({ entryTypes: ['longtask'] });
  });
  await page.getByRole('button', { name: 'Like', exact: true }).last().click();
  await page.waitForTimeout(3000);
  return page.evaluate(() => Math.max(0, ...window.pauses));
}

function storeUpdate(folder) {
  if (!fs.existsSync(path.join(folder, 'scripts/bench/storeUpdate.bench.ts'))) return undefined;
  const report = path.join(os.tmpdir(), `store-update-${process.pid}.json`);
  const jest = path.join(folder, 'node_modules/.bin/jest');
  const args = ['--testMatch', '<rootDir>/scripts/bench/*.bench.ts', '--silent'];
  // A missed goal fails the test, and belongs into the table all the same.
  spawnSync(jest, args, { cwd: folder, stdio: 'ignore', env: { ...process.env, BENCH_REPORT: report } });
  const { milliseconds } = JSON.parse(fs.readFileSync(report, 'utf8'));
  fs.rmSync(report);
  return milliseconds;
}

/** Checkouts from before the small phone have no such figures. Both are counted by the same rules: our own. */
function measurePhone(folder) {
  if (!fs.existsSync(path.join(folder, 'phone/measure.ts'))) return {};
  const run = (cwd, args) => execFileSync(process.execPath, args, { cwd, encoding: 'utf8' }).trim();
  const build = run(folder, ['scripts/native/script.cjs', 'plain', 'android']);
  return JSON.parse(run(root, [...typescript, 'phone/measure.ts', build]));
}

/** The app of one checkout, built and served, ready to be measured as often as wanted. */
async function prepareBrowser(folder, executablePath) {
  const build = `process.stdout.write('\\n' + require('./scripts/lib/project.cjs').buildBrowserForm())`;
  const web = execFileSync(process.execPath, ['-e', build], { cwd: folder, encoding: 'utf8' })
    .split('\n')
    .pop();
  const site = await startSite(folder, web);
  const { chromium } = require('@playwright/test');

  const inBrowser = async work => {
    const browser = await chromium.launch({ executablePath, args: ['--no-sandbox'] });
    try {
      return await work(await openFeed(browser, site.url));
    } finally {
      await browser.close();
    }
  };
  return {
    /** What differs from one time to the next. */
    run: () =>
      inBrowser(async page => {
        const switched = await tabSwitch(page);
        await page.getByRole('tab').first().click();
        const opened = await openItem(page);
        const said = await ownMessage(page);
        return {
          storeUpdate: storeUpdate(folder),
          tabSwitch: switched,
          openItem: opened,
          ownMessage: said,
        };
      }),
    /** What takes long, and is much the same each time. */
    once: () =>
      inBrowser(async page => {
        const early = await scrollTo(page, 100);
        const late = await scrollTo(page, 1000);
        return {
          storing: await storing(page),
          rowsEarly: early.rows,
          rowsLate: late.rows,
          memoryEarly: early.memory,
          memoryLate: late.memory,
        };
      }),
    stop: site.stop,
  };
}

module.exports = { phoneRows, browserRows, measurePhone, prepareBrowser, median };
