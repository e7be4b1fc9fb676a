import { join } from 'node:path';

import { type Locator, test as base } from '@playwright/test';

import { type RunningSite, type SiteOptions, startSite } from '../server';

/** Where `npm test` exports the app to. */
const web = process.env.WEB_BUILD ?? join(__dirname, '..', '..', '.cache', 'web', 'development');

/**
 * A page that scrolls takes the press away from what lies in it. A click further down scrolls first, and on a
 * busy machine the page tells of it only after the press: every click waits until its place stands still.
 */
function pressOnlyWhatStands(anyLocator: Locator) {
  const locators = Object.getPrototypeOf(anyLocator) as Pick<Locator, 'click'>;
  const click = locators.click;
  locators.click = async function (this: Locator, options) {
    await click.call(this, { ...options, trial: true });
    await click.call(this, options);
  };
}

/**
 * Browser tests with a site: one for each worker, as new before each test. `site.control` makes it misbehave
 * and acts for other members; `siteOptions` chooses another size or preset for a file.
 */
export const test = base.extend<
  { site: RunningSite; siteOptions: Pick<SiteOptions, 'preset'> },
  { startedSite: RunningSite; patientClicks: void }
>({
  siteOptions: [{}, { option: true }],
  startedSite: [
    // oxlint-disable-next-line no-empty-pattern -- Playwright reads the needed fixtures from the pattern
    async ({}, provide) => {
      const site = await startSite({ web });
      await provide(site);
      await site.stop();
    },
    { scope: 'worker' },
  ],
  site: [
    async ({ startedSite, siteOptions }, provide) => {
      await startedSite.control.reset({ preset: siteOptions.preset });
      await provide(startedSite);
      const unused = await startedSite.control.unused();
      if (unused.length > 0) throw new Error(`No request met the fault for ${JSON.stringify(unused)}.`);
    },
    { auto: true }, // tests that don't name it want it new, too
  ],
  patientClicks: [
    async ({ browser }, provide) => {
      const page = await browser.newPage();
      pressOnlyWhatStands(page.locator('html'));
      await page.close();
      await provide();
    },
    { scope: 'worker', auto: true },
  ],
  baseURL: async ({ startedSite }, provide) => provide(startedSite.url),
});

export { expect } from '@playwright/test';
