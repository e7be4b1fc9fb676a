import JsdomEnvironment from 'jest-environment-jsdom';

import { type RunningSite, type SiteOptions, startSite } from '../server';

declare global {
  /** Starts a site of its own for this test file; it stops by itself. */
  var startSite: (options?: SiteOptions) => Promise<RunningSite>;
}

type Ended = { name: string; test?: { errors: unknown[] } };

/**
 * A browser's window with a global `startSite()`. Chosen by the comment
 * `@jest-environment ./site/testing/environment.ts` on top of a test file.
 */
export default class SiteEnvironment extends JsdomEnvironment {
  private readonly sites: RunningSite[] = [];

  override async setup(): Promise<void> {
    await super.setup();
    this.global.startSite = async (options?: SiteOptions) => {
      const site = await startSite(options);
      this.sites.push(site);
      return site;
    };
  }

  override async teardown(): Promise<void> {
    await Promise.all(this.sites.map(site => site.stop()));
    await super.teardown();
  }

  /** A fault that no request has met proves nothing, so the test that asked for it fails. */
  async handleTestEvent({ name, test }: Ended): Promise<void> {
    if (name !== 'test_done' || !test) return;
    for (const { control } of this.sites) {
      const unused = await control.unused();
      if (unused.length === 0) continue;
      await control.clear();
      test.errors.push(new Error(`No request met the fault for ${JSON.stringify(unused)}.`));
    }
  }
}
