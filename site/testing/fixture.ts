import { join } from 'node:path';

import { test as base } from '@playwright/test';

import { type RunningSite, type SiteOptions, startSite } from '../server';

/** Where `npm test` exports the app to. */
const web = process.env.WEB_BUILD ?? join(__dirname, '..', '..', '.cache', 'web', 'development');

/**
 * Browser tests with a site: one for each worker, as new before each test. `site.control` makes it misbehave
 * and acts for other members; `siteOptions` chooses another size or preset for a file.
 */
export const test = base.extend<
  { site: RunningSite; siteOptions: Pick<SiteOptions, 'preset'> },
  { startedSite: RunningSite }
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
  baseURL: async ({ startedSite }, provide) => provide(startedSite.url),
});

export { expect } from '@playwright/test';
