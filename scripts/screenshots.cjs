/**
 * Takes the picture of the README from the running app: four screens side by side.
 *
 *     npm run screenshots
 */
const path = require('node:path');

const { signIn } = require('./bench/page.cjs');
const { root, checkNode, installPackages, bringChromium, buildBrowserForm } = require('./lib/project.cjs');

const size = { width: 390, height: 780 };
const picture = path.join(root, 'docs/screens.jpg');

const tab = (page, name) => page.getByRole('tab', { name }).click();
/**
 * More than one button can match, and Playwright refuses to click an ambiguous locator, so this
 * takes the last in page order. The tab helper has no such choice and needs a name that matches
 * one tab.
 */
const press = (page, name) => page.getByRole('button', { name }).last().click();

/** The way from the feed to each screen, up to something that it shows. */
const ways = [
  async () => undefined,
  async page => {
    await tab(page, 'Groups');
    await page.getByRole('button', { name: /^Harbour Life,/ }).waitFor();
  },
  async page => {
    await tab(page, 'Messages');
    await press(page, 'coming to the shed');
    await page.getByRole('heading', { name: 'Ben Okafor' }).waitFor();
  },
  async page => {
    await tab(page, 'More');
    await page.getByText('My Library', { exact: true }).click();
    await press(page, /^Seven Knots/);
    await page.getByRole('button', { name: 'The Reef Knot' }).waitFor();
  },
];

/**
 * newPage on the browser gives each shot its own context, so the sign-in and steps of one way do
 * not reach the next. At scale factor 2 the 390 × 780 view becomes 780 × 1560 pixels, returned as
 * an img tag that needs no file.
 */
async function photograph(browser, url, way) {
  const page = await browser.newPage({
    viewport: size,
    hasTouch: true,
    locale: 'en-US',
    deviceScaleFactor: 2,
  });
  await page.goto(url);
  await signIn(page);
  await way(page);
  await page.waitForTimeout(2000); // ms; screens slide in, and their pictures load
  const shot = await page.screenshot();
  await page.close();
  return `<img src="data:image/png;base64,${shot.toString('base64')}">`;
}

async function main() {
  checkNode();
  installPackages();
  // From here on require can load TypeScript, which server.ts needs. It must follow
  // installPackages, since tsx is itself a package.
  require('tsx/cjs');
  const site = await require('../site/server.ts').startSite({ web: buildBrowserForm() });
  const browser = await require('@playwright/test').chromium.launch({ executablePath: bringChromium() });
  try {
    const shots = [];
    // One after another, so the order of the ways is the order from left to right.
    for (const way of ways) shots.push(await photograph(browser, site.url, way));
    const page = await browser.newPage();
    // max-content keeps the row on one line: four images of 280, three gaps of 20 and the padding
    // make it 1220 wide.
    await page.setContent(`<style>
      div { display: flex; gap: 20px; width: max-content; padding: 20px; background: #e8eef5 }
      img { width: 280px; border-radius: 18px; box-shadow: 0 2px 10px #0003 }
    </style><div>${shots.join('')}</div>`);
    await page.locator('div').screenshot({ path: picture, quality: 85 });
    console.log(picture);
  } finally {
    await browser.close();
    await site.stop();
  }
}

void main();
